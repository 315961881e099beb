/*
 * Keeps the one store of the advent's remote values and works out the season's first day from its
 * current snapshot, with the built-in date as fallback.
 */
#include "advent/season/remote/remote_config.h"

#include "advent/season/remote/dev_mode.h"
#include "advent/season/remote/remote_keys.h"
#include "engine/base/at_start.h"
#include "remoteconfig/values/remote_config_values.h"

namespace TC::World::Game::AdventCalendar {

RemoteConfig::RemoteConfigStore AdventRemoteConfig("Advent");
static const Engine::AtStart reset([] { AdventRemoteConfig.Reset(); });

Engine::DateTime ConfiguredStartDate() {
    const auto text = RemoteConfig::RemoteConfigValues::String(
        AdventRemoteConfig.Snapshot(), AdventRemoteKeys::StartDateName(AdventDevMode::IsOn()), "");
    const auto date = AdventRemoteKeys::TryParseStartDate(text.Value);
    // A date that parses can still be refused: 2019-12-01 is readable, but its year lies below
    // 2020, so the default stands.
    return date && AdventRemoteKeys::IsPossibleStartDate(text.Value) ? *date : AdventRemoteKeys::DefaultStartDate();
}

}  // namespace TC::World::Game::AdventCalendar
