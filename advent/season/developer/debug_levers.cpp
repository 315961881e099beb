/*
 * Puts a developer's chosen progress in place when the component is created. The settings come
 * from the game data, and finished days and collected items are raised as events instead of being
 * written into the profile here. A flag shared by all instances keeps that from happening twice in
 * a run. The component also listens for a cleared season, to warn that the progress is gone.
 */
#include "advent/season/developer/debug_levers.h"

#include "advent/season/developer/debug_progress.h"
#include "advent/season/log.h"
#include "engine/base/at_start.h"
#include "engine/text/joined.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

static const Registered<AdventDebugLevers> registered;

static bool hasWritten;  // once in each run of the app: what is played afterwards stays
static const AtStart reset([] { hasWritten = false; });

void AdventDebugLevers::Describe(Fields& field) {
    FIELDS(field, _unlockService, _eventDoWindowOpened, _eventDoItemCollected, _eventDoDayCompleted);
}

void AdventDebugLevers::OnCreated() {
    if (!AdventLog::DebugToolsAllowed || !_unlockService || !_unlockService->GameData()) return;
    // Subscribed before the settings are checked, so the warning comes even when there are none.
    _unlockService->SeasonCleared.Add(this, &AdventDebugLevers::WarnOfNewSeason);
    const AdventGameData& data = *_unlockService->GameData();
    const AdventDebugSettings* settings = data.DebugSettings();
    if (!settings || !data.Profile() || !data.Config()) return;

    if (settings->ResetAdventProfileOnPlay()) data.Profile()->ClearAdventData();
    // Tests and sets the flag in one step. It is set even if neither setting below is on.
    if (std::exchange(hasWritten, true)) return;
    if (settings->CompleteDaysBeforeFinaleOnPlay()) CompleteDays(*data.Config());
    if (settings->CollectAllItemsOnPlay()) {
        for (const std::string& id : AdventDebugProgress::PlaceableIds(data.Config()->AllItems())) {
            _eventDoItemCollected->Raise(id);
        }
    }
}

// For each day the window is opened first, then the reward collected, then the day completed. Days
// that DaysThrough doesn't return get no events at all, and MissingDays names them for the
// warning: with 1, 2 and 4 returned, day 3 would be named.
void AdventDebugLevers::CompleteDays(const AdventCalendarConfig& config) {
    constexpr int last = AdventDebugProgress::LAST_DAY_BEFORE_FINALE;
    const auto days = AdventDebugProgress::DaysThrough(config.Days(), last);
    for (const auto& [day, reward] : days) {
        _eventDoWindowOpened->Raise(day);
        _eventDoItemCollected->Raise(reward);
        _eventDoDayCompleted->Raise(day);
    }
    for (const int day : AdventDebugProgress::MissingDays(days, last)) {
        Log::Warning(this, "[Advent] Debug: day {0} has no reward, so it stays open", day);
    }
}

void AdventDebugLevers::WarnOfNewSeason(std::string seasonKey) {
    Log::Warning(this, "[Advent] Debug: the season {0} has begun, and wiped the progress that was written here",
                 seasonKey);
}

}  // namespace TC::World::Game::AdventCalendar
