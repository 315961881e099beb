/*
 * Reads the texts below a content root into one list, sorted by path and with each path in it
 * once. The constructor reads the files, adds lists of the music and sfx texts, has rows filled in
 * and then settles which text keeps a path. In and Find hand out pointers into that list, so they
 * are good only as long as it is.
 */
#include "tools/bake/sources.h"

#include <algorithm>
#include <tuple>

#include "engine/data/json.h"
#include "tools/bake/files.h"
#include "tools/bake/lists.h"
#include "tools/bake/mistakes.h"

namespace Bake {
namespace {

// The texts of a folder as a list with its name, so that what each of them needs is written once.
Source ListOf(const std::string& folder, const std::filesystem::path& root, const std::vector<Source>& texts) {
    // The names are all that counts here: "sfx/pop.json" gives a row "pop" with an empty object.
    Engine::Json rows = Engine::Json::Object();
    for (const Source& text : texts) {
        if (text.path.starts_with(folder + "/")) rows.Set(text.Key(), Engine::Json::Object());
    }
    return {(root / folder).string(), "lists/" + folder + ".json", rows.Write(), ""};
}

}  // namespace

std::string Source::Key() const {
    // Without a slash, find gives npos and adding 1 makes it 0, so "cast.json" has the key "cast".
    const std::size_t start = path.find('/') + 1;
    return path.substr(start, path.rfind('.') - start);
}

bool Source::IsCalled(std::string_view name) const {
    return std::string_view(path).substr(path.rfind('/') + 1) == name;
}

std::vector<std::filesystem::path> FilesOf(const std::filesystem::path& root) {
    namespace fs = std::filesystem;
    constexpr auto WithLinks = fs::directory_options::follow_directory_symlink;
    std::vector<fs::path> files;
    for (const fs::directory_entry& entry : fs::recursive_directory_iterator(root, WithLinks)) {
        const std::string name = entry.path().filename().string();
        if (!entry.is_regular_file() || name.starts_with('.') || name.ends_with('~') || name.ends_with(".md")) continue;
        files.push_back(entry.path());
    }
    // The iterator promises no order; sorting gives the same one each time.
    std::ranges::sort(files);
    return files;
}

Sources::Sources(const std::filesystem::path& root, Mistakes& mistakes) {
    for (const std::filesystem::path& file : FilesOf(root)) {
        // The generic form has "/" on every platform, which Key and In rely on.
        _all.push_back({file.string(), file.lexically_relative(root).generic_string(), ReadFile(file), ""});
    }
    std::ranges::sort(_all, {}, &Source::path);
    // The lists must be there before FillIn gets the texts.
    for (const char* sounds : {"music", "sfx"}) _all.push_back(ListOf(sounds, root, _all));
    _all = FillIn(_all, mistakes);
    // What has a text of its own needs none that is filled in, but no row may take another one's place.
    std::ranges::sort(_all, {}, [](const Source& text) {
        // Within one path, a text of its own comes first because its row is empty, then the
        // filled-in ones by file.
        return std::tuple(std::string_view(text.path), !text.row.empty(), std::string_view(text.file));
    });
    // If the first of two has a row, both were filled in, and that is a mistake. A text of its own
    // before a filled-in one is fine.
    const auto areTwins = [](const Source& a, const Source& b) { return a.path == b.path && !a.row.empty(); };
    for (auto twin = _all.begin(); (twin = std::adjacent_find(twin, _all.end(), areTwins)) != _all.end(); ++twin) {
        mistakes.Add(twin[1].file, 1, "\"" + twin->Key() + "\" is also in " + twin->file);
    }
    // Keeps the first of each path, as sorted above.
    const auto spare = std::ranges::unique(_all, {}, &Source::path);
    _all.erase(spare.begin(), spare.end());
}

std::vector<const Source*> Sources::In(std::string_view folder) const {
    std::vector<const Source*> found;
    for (const Source& source : _all) {
        // The slash keeps "music" from matching a folder such as "musicbox".
        if (source.path.starts_with(folder) && source.path[folder.size()] == '/') found.push_back(&source);
    }
    return found;
}

const Source* Sources::Find(std::string_view path) const {
    const auto found = std::ranges::find(_all, path, &Source::path);
    return found == _all.end() ? nullptr : &*found;
}

}  // namespace Bake
