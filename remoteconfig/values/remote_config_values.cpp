/*
 * Gives typed readings of the raw texts in a snapshot. The reads other than String share one path:
 * look up the name, parse the text, and return the result with its source, or else the fallback.
 * Parses checks a text with the same parsers that the reads use, so both agree on what is
 * readable.
 */
#include "remoteconfig/values/remote_config_values.h"

#include <cmath>
#include <limits>

#include "engine/text/parse.h"

namespace TC::World::RemoteConfig {

template <class T>
static RemoteConfigRead<T> Read(const RemoteConfigSnapshot& snapshot, std::string_view name, T fallback,
                                std::optional<T> (*parse)(std::string_view)) {
    const RemoteConfigValue* value = snapshot.TryGet(name);
    const std::optional<T> parsed = value ? parse(value->Raw) : std::nullopt;
    // The fallback is marked Default even when the name exists: a Remote "abc" read as an int with
    // fallback 5 gives 5 (Default).
    return parsed ? RemoteConfigRead<T>{*parsed, value->Source} : RemoteConfigRead<T>{fallback};
}

RemoteConfigRead<bool> RemoteConfigValues::Bool(const RemoteConfigSnapshot& snapshot, std::string_view name,
                                                bool fallback) {
    return Read(snapshot, name, fallback, TryParseBool);
}

RemoteConfigRead<int> RemoteConfigValues::Int(const RemoteConfigSnapshot& snapshot, std::string_view name,
                                              int fallback) {
    return Read(snapshot, name, fallback, TryParseInt);
}

RemoteConfigRead<std::string> RemoteConfigValues::String(const RemoteConfigSnapshot& snapshot, std::string_view name,
                                                         std::string fallback) {
    // No parsing here: an empty text is a value too, and only a missing name gives the fallback.
    if (const RemoteConfigValue* value = snapshot.TryGet(name)) return {value->Raw, value->Source};
    return {std::move(fallback)};
}

float RemoteConfigValues::Float(const RemoteConfigSnapshot& snapshot, std::string_view name, float fallback) {
    return Read(snapshot, name, fallback, TryParseFloat).Value;
}

std::int64_t RemoteConfigValues::Long(const RemoteConfigSnapshot& snapshot, std::string_view name,
                                      std::int64_t fallback) {
    return Read(snapshot, name, fallback, TryParseLong).Value;
}

std::optional<bool> RemoteConfigValues::TryParseBool(std::string_view raw) {
    if (const auto word = Engine::ParseBool(raw)) return word;
    // Reached when ParseBool knows no word for it. " 1 " is true, while "2" is no bool at all.
    if (Engine::Trimmed(raw) == "1") return true;
    if (Engine::Trimmed(raw) == "0") return false;
    return {};
}

std::optional<int> RemoteConfigValues::TryParseInt(std::string_view raw) {
    const auto number = TryParseLong(raw);
    // Checked before narrowing: "3000000000" fits 64 bits but not an int, so it gives nothing
    // instead of a wrapped number.
    const bool fits =
        number && *number >= std::numeric_limits<int>::min() && *number <= std::numeric_limits<int>::max();
    return fits ? std::optional(int(*number)) : std::nullopt;
}

std::optional<std::int64_t> RemoteConfigValues::TryParseLong(std::string_view raw) {
    // Tried first because a double is exact only up to 2^53: 9007199254740993 would come back as
    // 9007199254740992.
    if (const auto number = Engine::ParseLong(raw)) return number;
    constexpr double limit = 9223372036854775808.0;  // 2^63
    const auto number = Engine::ParseDouble(raw);
    // The upper bound is strict, as 2^63 itself doesn't fit while -2^63 does. "12.5" fails against
    // its floor of 12, NaN equals nothing, and infinity falls to the limits.
    const bool isWhole = number && *number == std::floor(*number) && *number >= -limit && *number < limit;
    return isWhole ? std::optional(std::int64_t(*number)) : std::nullopt;
}

std::optional<float> RemoteConfigValues::TryParseFloat(std::string_view raw) { return Engine::ParseFloat(raw); }

bool RemoteConfigValues::Parses(RemoteConfigValueType type, std::string_view raw) {
    switch (type) {
        case RemoteConfigValueType::Bool: return TryParseBool(raw).has_value();
        case RemoteConfigValueType::Int: return TryParseInt(raw).has_value();
        // Any text will do as a string.
        default: return true;
    }
}

}  // namespace TC::World::RemoteConfig
