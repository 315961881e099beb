/*
 * Turns named values into snapshots, each a shared pointer to constant content, so copies are
 * cheap and equality compares pointers. From builds the content of one backend, and Merge joins
 * several by priority. Lookups go through Get, which puts a fixed empty content in place of a null
 * pointer.
 */
#include "remoteconfig/values/remote_config_snapshot.h"

#include <algorithm>

namespace TC::World::RemoteConfig {

using enum RemoteConfigValueSource;

// "12 remote, 2 local"
template <class Values>
static std::string CountsOf(const Values& values) {
    std::string text;
    for (const auto& [source, name] : {std::pair(Remote, "remote"), std::pair(Local, "local"), {Default, "default"}}) {
        const auto count = std::ranges::count(values, source, [](const auto& named) { return named.second.Source; });
        // A source without values is left out of the text.
        if (count > 0) text += Engine::Format("{0}{1} {2}", text.empty() ? "" : ", ", count, name);
    }
    return text.empty() ? "0" : text;
}

RemoteConfigSnapshot RemoteConfigSnapshot::From(std::string_view backend, const std::vector<NamedValue>& values) {
    Content content;
    for (const auto& [name, value] : values) {
        // emplace leaves an entry that is there alone, which is why the first value of a name
        // counts.
        if (!name.empty()) content.values.emplace(name, value);
    }
    // Counted from the map, so nameless and repeated values don't show up in the numbers.
    content.description = Engine::Format("{0} ({1})", backend.empty() ? "?" : backend, CountsOf(content.values));
    RemoteConfigSnapshot snapshot;
    snapshot._content = std::make_shared<const Content>(std::move(content));
    return snapshot;
}

RemoteConfigSnapshot RemoteConfigSnapshot::Merge(const std::vector<RemoteConfigSnapshot>& inProfileOrder) {
    Content merged;
    for (const RemoteConfigSnapshot& part : inProfileOrder) {
        // Compares pointers. A backend that delivered no values isn't Empty and still adds its
        // text, such as "Cloud (0)".
        if (part == Empty) continue;
        // insert skips names that are already there, so the earlier snapshot wins.
        merged.values.insert(part.Get().values.begin(), part.Get().values.end());
        merged.description += (merged.description.empty() ? "" : " + ") + part.Description();
    }
    // From never leaves a description empty, so an empty one here means that every part was Empty.
    if (merged.description.empty()) return Empty;
    RemoteConfigSnapshot snapshot;
    snapshot._content = std::make_shared<const Content>(std::move(merged));
    return snapshot;
}

const RemoteConfigValue* RemoteConfigSnapshot::TryGet(std::string_view name) const {
    const auto found = Get().values.find(name);
    // The pointer lives as long as some snapshot shares this content.
    return found == Get().values.end() ? nullptr : &found->second;
}

std::vector<std::string> RemoteConfigSnapshot::Names() const {
    std::vector<std::string> names;
    for (const auto& [name, value] : Get().values) names.push_back(name);
    return names;
}

bool RemoteConfigSnapshot::HasServerValues() const {
    return std::ranges::any_of(Get().values, [](const auto& named) { return named.second.Source == Remote; });
}

const RemoteConfigSnapshot::Content& RemoteConfigSnapshot::Get() const {
    static const Content empty{{}, "empty"};
    return _content ? *_content : empty;
}

}  // namespace TC::World::RemoteConfig
