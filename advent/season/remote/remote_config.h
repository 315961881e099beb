#pragma once
#include "engine/math/date_time.h"
#include "remoteconfig/store/remote_config_store.h"

namespace TC::World::Game::AdventCalendar {

// The remote values of the advent as they are now. The AdventRemoteConfigHost fills it.
extern RemoteConfig::RemoteConfigStore AdventRemoteConfig;

// The date of the first day as far as it is known by now; the app's own as long as nobody has set a readable one.
Engine::DateTime ConfiguredStartDate();

}  // namespace TC::World::Game::AdventCalendar
