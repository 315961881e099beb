/*
 * Holds the outcome of the latest unlock for the scenes of a visit, tells listeners when one is
 * applied, and clears it along with the child's choices.
 */
#include "advent/season/game_data.h"

#include <algorithm>

#include "engine/scene/registered.h"

namespace TC::World::Game::AdventCalendar {

static const Engine::Registered<AdventGameData> registered;

void AdventGameData::Describe(Engine::Fields& field) { FIELDS(field, _config, _profile, _debugSettings, _remoteKeys); }

void AdventGameData::ApplyUnlock(const AdventUnlockResult& result) {
    _hasResolvedUnlock = true;
    _unlockedDay = result.UnlockedDay;
    _unlockSource = result.Source;
    _houseForced = result.HouseForced;
    _disabledDays = {result.DisabledDays.begin(), result.DisabledDays.end()};
    // Raised last, so that listeners read the new values throughout.
    UnlockChanged.Raise();
}

// The source isn't compared. Day 0 with nothing forced or disabled matches even before the first
// ApplyUnlock, so HasResolvedUnlock has to be asked separately.
bool AdventGameData::IsUpToDate(const AdventUnlockResult& result) const {
    return _unlockedDay == result.UnlockedDay && _houseForced == result.HouseForced &&
           std::ranges::equal(_disabledDays, result.DisabledDays);
}

// Doesn't raise UnlockChanged.
void AdventGameData::ResetSession() {
    SelectedDay = 0;
    HouseEntryMode = AdventHouseEntryMode::Region;
    LastCompletedDay = 0;
    _disabledDays.clear();
    _unlockedDay = 0;
    _unlockSource = AdventUnlockSource::Header;
    _houseForced = false;
    _hasResolvedUnlock = false;
}

}  // namespace TC::World::Game::AdventCalendar
