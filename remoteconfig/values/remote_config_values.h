#pragma once
#include <cstdint>
#include <optional>

#include "remoteconfig/values/remote_config_snapshot.h"

namespace TC::World::RemoteConfig {

// What the texts of remote values mean. A read never fails: where there is no text, or none that can be understood, it
// gives the fallback. White space around a text doesn't matter, except for a string.
struct RemoteConfigValues {
    static RemoteConfigRead<bool> Bool(const RemoteConfigSnapshot& snapshot, std::string_view name, bool fallback);
    static RemoteConfigRead<int> Int(const RemoteConfigSnapshot& snapshot, std::string_view name, int fallback);
    static RemoteConfigRead<std::string> String(const RemoteConfigSnapshot& snapshot, std::string_view name,
                                                std::string fallback);
    static float Float(const RemoteConfigSnapshot& snapshot, std::string_view name, float fallback);
    static std::int64_t Long(const RemoteConfigSnapshot& snapshot, std::string_view name, std::int64_t fallback);

    static std::optional<bool> TryParseBool(std::string_view raw);          // true, false, 1, 0
    static std::optional<int> TryParseInt(std::string_view raw);            // as TryParseLong
    static std::optional<std::int64_t> TryParseLong(std::string_view raw);  // also 12.0 and 1e3: whole numbers
    static std::optional<float> TryParseFloat(std::string_view raw);        // finite ones
    static bool Parses(RemoteConfigValueType type, std::string_view raw);
};

}  // namespace TC::World::RemoteConfig
