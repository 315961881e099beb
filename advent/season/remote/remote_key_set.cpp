#include "advent/season/remote/remote_key_set.h"

#include "advent/season/remote/dev_mode.h"
#include "engine/scene/registered.h"

namespace TC::World::Game::AdventCalendar {

static const Engine::Registered<AdventRemoteKeySet> registered;

void AdventRemoteKeySet::Describe(Engine::Fields& field) {
    field("_enabled", _enabled);
    field("_seasonId", _seasonId);
    field("_startDate", _startDate);
    field("_maxUnlockedDay", _maxUnlockedDay);
    field("_minUnlockedDay", _minUnlockedDay);
    field("_disabledDays", _disabledDays);
    field("_forceHouseUnlocked", _forceHouseUnlocked);
    field("_timezone", _timezone);
    field("_development", _development);
}

std::array<const RemoteConfig::RemoteConfigKey*, 8> AdventRemoteKeySet::All() const {
    return {Enabled(),        SeasonId(),     StartDate(),          MaxUnlockedDay(),
            MinUnlockedDay(), DisabledDays(), ForceHouseUnlocked(), Timezone()};
}

const AdventRemoteKeySet* AdventRemoteKeySet::Active() const {
    return AdventDevModeRules::Pick(AdventDevMode::IsOn(), this, Development());
}

}  // namespace TC::World::Game::AdventCalendar
