/*
 * Groups the typed keys of the advent's remote values in one data asset, which can refer to a
 * second asset of the same type for developers. ActiveOf leads from a set to the one that counts
 * at that moment, and the getters then give its keys for reading. Developer mode is asked on each
 * call, so a set that was picked earlier does not follow a later switch.
 */
#pragma once
#include <array>

#include "remoteconfig/keys/remote_config_key.h"

namespace TC::World::Game::AdventCalendar {

// The remote values of the advent, and the developers' twins of them.
class AdventRemoteKeySet : public Engine::DataAsset {
public:
    using BoolKey = RemoteConfig::RemoteConfigBoolKey;
    using IntKey = RemoteConfig::RemoteConfigIntKey;
    using StringKey = RemoteConfig::RemoteConfigStringKey;

    const BoolKey* Enabled() const { return _enabled.Get(); }
    const StringKey* SeasonId() const { return _seasonId.Get(); }
    const StringKey* StartDate() const { return _startDate.Get(); }
    const IntKey* MaxUnlockedDay() const { return _maxUnlockedDay.Get(); }
    const IntKey* MinUnlockedDay() const { return _minUnlockedDay.Get(); }
    const StringKey* DisabledDays() const { return _disabledDays.Get(); }
    const BoolKey* ForceHouseUnlocked() const { return _forceHouseUnlocked.Get(); }
    const StringKey* Timezone() const { return _timezone.Get(); }
    const AdventRemoteKeySet* Development() const { return _development.Get(); }
    std::array<const RemoteConfig::RemoteConfigKey*, 8> All() const;

    // Those to read now: the developers' ones in developer mode.
    const AdventRemoteKeySet* Active() const;
    // A null set stays null, which AdventRemoteRead::Values answers with the defaults.
    static const AdventRemoteKeySet* ActiveOf(const AdventRemoteKeySet* set) { return set ? set->Active() : nullptr; }

    void Describe(Engine::Fields& field) override;

private:
    Engine::Ref<BoolKey> _enabled;
    Engine::Ref<StringKey> _seasonId, _startDate;
    Engine::Ref<IntKey> _maxUnlockedDay, _minUnlockedDay;
    Engine::Ref<StringKey> _disabledDays;
    Engine::Ref<BoolKey> _forceHouseUnlocked;
    Engine::Ref<StringKey> _timezone;
    // Active offers this twin as the alternative and does not go on to a twin's own twin.
    Engine::Ref<AdventRemoteKeySet> _development;
};

}  // namespace TC::World::Game::AdventCalendar
