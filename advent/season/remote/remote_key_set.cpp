/*
 * Describes the key references to the engine and chooses between this set and its development twin
 * by developer mode.
 */
#include "advent/season/remote/remote_key_set.h"

#include "advent/season/remote/dev_mode.h"
#include "engine/scene/registered.h"

namespace TC::World::Game::AdventCalendar {

static const Engine::Registered<AdventRemoteKeySet> registered;

void AdventRemoteKeySet::Describe(Engine::Fields& field) {
    FIELDS(field, _enabled, _seasonId, _startDate, _maxUnlockedDay, _minUnlockedDay, _disabledDays, _forceHouseUnlocked,
           _timezone, _development);
}

// The order is that of the names in AdventRemoteKeys::All, with the start date at index 2 in both.
// The development twin is not among them.
std::array<const RemoteConfig::RemoteConfigKey*, 8> AdventRemoteKeySet::All() const {
    return {Enabled(),        SeasonId(),     StartDate(),          MaxUnlockedDay(),
            MinUnlockedDay(), DisabledDays(), ForceHouseUnlocked(), Timezone()};
}

const AdventRemoteKeySet* AdventRemoteKeySet::Active() const {
    return AdventDevModeRules::Pick(AdventDevMode::IsOn(), this, Development());
}

}  // namespace TC::World::Game::AdventCalendar
