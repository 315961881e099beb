/*
 * Lets the values of the settings asset through only where AdventLog::DebugToolsAllowed is set,
 * and gives resting values elsewhere. On/off settings pass through Lever, and the others make the
 * same test themselves. UnlockDebug gathers those that bear on unlocking and adds the lever of
 * AdventDebugUnlockAll, which has a permission of its own.
 */
#include "advent/season/developer/debug_settings.h"

#include <algorithm>

#include "advent/season/developer/debug_unlock_all.h"
#include "advent/season/log.h"
#include "engine/scene/registered.h"

namespace TC::World::Game::AdventCalendar {

static const Engine::Registered<AdventDebugSettings> registered;

void AdventDayActivityOverride::Describe(Engine::Fields& field) { FIELDS(field, day, activity); }

void AdventDebugSettings::Describe(Engine::Fields& field) {
    FIELDS(field, _overrideUnlockedDay, _forcedUnlockedDay, _ignoreRemoteConfig, _ignoreServerClock,
           _simulateNeverAnchored, _forceHouseUnlocked, _skipTransitions, _resetAdventProfileOnPlay,
           _completeDaysBeforeFinaleOnPlay, _collectAllItemsOnPlay, _editorSelectedDay, _editorHouseEntryMode,
           _hideActivityDisplays, _letterboxStyle, _overrideDayActivities, _dayActivityOverrides);
}

bool AdventDebugSettings::Lever(bool isPulled) { return AdventLog::DebugToolsAllowed && isPulled; }

// Empty means that no day is forced, which is not the same as forcing day 1.
std::optional<int> AdventDebugSettings::ForcedUnlockedDay() const {
    return Lever(_overrideUnlockedDay) ? std::optional(_forcedUnlockedDay) : std::nullopt;
}

AdventUnlockDebug AdventDebugSettings::UnlockDebug() const {
    // Filled by position, so the order here must follow the fields of AdventUnlockDebug.
    return {ForcedUnlockedDay(), AdventDebugUnlockAll::IsOn(), IgnoreRemoteConfig(),
            IgnoreServerClock(), SimulateNeverAnchored(),      ForceHouseUnlocked()};
}

AdventLetterboxStyleOverride AdventDebugSettings::LetterboxStyle() const {
    return AdventLog::DebugToolsAllowed ? _letterboxStyle : AdventLetterboxStyleOverride::UseShared;
}

AdventActivity* AdventDebugSettings::ActivityOverrideFor(int day) const {
    if (!Lever(_overrideDayActivities)) return nullptr;
    // The first row for a day wins. A day without a row gives null, just as the lever at rest
    // does.
    const auto row = std::ranges::find(_dayActivityOverrides, day, &AdventDayActivityOverride::day);
    return row == _dayActivityOverrides.end() ? nullptr : row->activity.Get();
}

int AdventDebugSettings::EditorSelectedDay() const { return AdventLog::DebugToolsAllowed ? _editorSelectedDay : 1; }
AdventHouseEntryMode AdventDebugSettings::EditorHouseEntryMode() const {
    return AdventLog::DebugToolsAllowed ? _editorHouseEntryMode : AdventHouseEntryMode::Region;
}

}  // namespace TC::World::Game::AdventCalendar
