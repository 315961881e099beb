#pragma once
#include <set>

#include "advent/house_entry_mode.h"
#include "advent/season/days/calendar_config.h"
#include "advent/season/developer/debug_settings.h"
#include "advent/season/progress/profile_data.h"
#include "advent/season/remote/remote_key_set.h"
#include "advent/season/unlock/unlock_result.h"

namespace TC::World::Game::AdventCalendar {

// What the scenes of the advent share during a visit: where everything else is found, which days are open, and where
// the child is going. Nothing of it is saved; `Profile` is what is.
class AdventGameData : public Engine::DataAsset {
public:
    using SOProfileAdventData = Core::Profiles::SOProfileAdventData;

    AdventCalendarConfig* Config() const { return _config.Get(); }
    SOProfileAdventData* Profile() const { return _profile.Get(); }
    AdventDebugSettings* DebugSettings() const { return _debugSettings.Get(); }
    AdventRemoteKeySet* RemoteKeys() const { return _remoteKeys.Get(); }

    bool HasResolvedUnlock() const { return _hasResolvedUnlock; }  // before, nobody knows which days are open
    int UnlockedDay() const { return _unlockedDay; }
    AdventUnlockSource UnlockSource() const { return _unlockSource; }
    bool HouseForced() const { return _houseForced; }
    const std::set<int>& DisabledDays() const { return _disabledDays; }
    bool IsDayDisabled(int day) const { return _disabledDays.contains(day); }

    void ApplyUnlock(const AdventUnlockResult& result);
    bool IsUpToDate(const AdventUnlockResult& result) const;  // the same days are open
    void ResetSession();
    Engine::Event<> UnlockChanged;  // also when the same days are open as before

    int SelectedDay = 0;  // 0: none, or the whole house
    AdventHouseEntryMode HouseEntryMode = AdventHouseEntryMode::Region;
    int LastCompletedDay = 0;

    void Describe(Engine::Fields& field) override;

private:
    Engine::Ref<AdventCalendarConfig> _config;
    Engine::Ref<SOProfileAdventData> _profile;
    Engine::Ref<AdventDebugSettings> _debugSettings;
    Engine::Ref<AdventRemoteKeySet> _remoteKeys;

    std::set<int> _disabledDays;
    int _unlockedDay = 0;
    AdventUnlockSource _unlockSource = AdventUnlockSource::Header;
    bool _houseForced = false;
    bool _hasResolvedUnlock = false;
};

}  // namespace TC::World::Game::AdventCalendar
