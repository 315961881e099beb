/*
 * Turns a map of names and values into the text of a local backend and puts it into the content,
 * next to a profile that names this backend after the cloud.
 */
#pragma once
#include <map>
#include <string>

#include "engine/data/content.h"
#include "engine/data/json.h"

namespace TC::World::Game::AdventCalendar {

// Gives the advent's remote values from a local list, as servers would:
//     PutRemoteValues({{"enabled", "true"}, {"min_unlocked_day", "24"}});
inline void PutRemoteValues(const std::map<std::string, std::string>& values) {
    using namespace Engine;
    const auto put = [](std::string_view key, const std::string& text) {
        Content::Put("data", key, Json::Parse(text, key));
    };
    std::string rows;
    for (const auto& [name, value] : values) {
        // {"enabled", "true"} gives a row with the key
        // "remote_config/keys/seasonal_xmas_advent_enabled". The comma comes before each row but
        // the first.
        rows += Format(R"({0}{{ "_key": "remote_config/keys/seasonal_xmas_advent_{1}", "_value": "{2}" }})",
                       rows.empty() ? "" : ", ", name, value);
    }
    put("corner/values", R"({ "LocalRemoteConfigBackend": { "_values": [)" + rows + "] } }");
    put("remote_config/profile",
        R"({ "RemoteConfigProfile": { "_backends": ["remote_config/cloud", "corner/values"] } })");
}

}  // namespace TC::World::Game::AdventCalendar
