#pragma once
#include <map>
#include <memory>
#include <string_view>
#include <utility>
#include <vector>

#include "remoteconfig/values/remote_config_value.h"

namespace TC::World::RemoteConfig {

// The remote values of one moment, by name. A snapshot never changes, and its copies share what it holds.
class RemoteConfigSnapshot {
public:
    using NamedValue = std::pair<std::string, RemoteConfigValue>;

    static const RemoteConfigSnapshot Empty;

    // What one backend has delivered. Of a name that comes twice, the first value counts.
    static RemoteConfigSnapshot From(std::string_view backend, const std::vector<NamedValue>& values);
    // What several have delivered: each name's value is that of the first who has it, even if its text is empty.
    static RemoteConfigSnapshot Merge(const std::vector<RemoteConfigSnapshot>& inProfileOrder);

    const RemoteConfigValue* TryGet(std::string_view name) const;  // null when there is none
    std::vector<std::string> Names() const;                        // sorted
    int Count() const { return int(Get().values.size()); }
    bool HasServerValues() const;
    const std::string& Description() const { return Get().description; }  // "Cloud (14 remote) + Local (3 local)"

    bool operator==(const RemoteConfigSnapshot&) const = default;  // the very same one, or a copy of it

private:
    struct Content {
        std::map<std::string, RemoteConfigValue, std::less<>> values;
        std::string description;
    };
    const Content& Get() const;

    std::shared_ptr<const Content> _content;  // null in the empty one
};

inline const RemoteConfigSnapshot RemoteConfigSnapshot::Empty;

}  // namespace TC::World::RemoteConfig
