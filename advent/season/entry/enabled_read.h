#pragma once
#include <string>

#include "remoteconfig/keys/remote_config_key.h"

namespace TC::World::Game::AdventCalendar {

// Whether the advent is switched on, and a word for the log on who says so.
struct AdventEnabledRead {
    static constexpr std::string_view ORIGIN_NO_KEY_ASSET = "no key asset";

    static bool Read(const RemoteConfig::RemoteConfigBoolKey* key, std::string& origin);
};

}  // namespace TC::World::Game::AdventCalendar
