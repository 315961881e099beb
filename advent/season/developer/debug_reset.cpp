/*
 * Wipes the advent's saved progress together with its session values, and hands back what was
 * there before, which LogLine puts into words. Without permission Clear returns an empty optional
 * and leaves everything as it was.
 */
#include "advent/season/developer/debug_reset.h"

#include "advent/season/developer/debug_unlock_all.h"
#include "engine/text/format.h"

namespace TC::World::Game::AdventCalendar {

using Engine::Format;

std::optional<AdventDebugReset::Cleared> AdventDebugReset::Clear(AdventGameData& gameData, bool allowed) {
    if (!allowed) return {};
    auto& profile = *gameData.Profile();
    // Must be read before ClearAdventData, since the counts come from the very profile that is
    // wiped.
    const Cleared cleared{
        int(profile.openedWindows().size()), profile.completedDayCount(), int(profile.collectedItemIds().size()),
        int(profile.houseMoves().size()),    profile.houseUnlocked(),     AdventDebugUnlockAll::IsOn()};
    // Toggle flips the lever, so it may be called only while the lever is on: otherwise it would
    // open all windows.
    if (cleared.PadlockOff) AdventDebugUnlockAll::Toggle(true);
    profile.ClearAdventData();
    gameData.ResetSession();
    return cleared;
}

std::string AdventDebugReset::LogLine(const Cleared& cleared, int unlockedDay) {
    return Format(
        "[Advent] Debug: advent progress reset, saved and in memory: cleared {0} opened, {1} completed, {2} collected, "
        "{3} moved in the house, {4}, the season key, anchor and high-water mark; session values reset{5}; windows "
        "restored to day {6}",
        cleared.Opened, cleared.Completed, cleared.Collected, cleared.Moved,
        cleared.HouseUnlocked ? "the house unlock" : "no house unlock", cleared.PadlockOff ? "; padlock off" : "",
        unlockedDay);
}

}  // namespace TC::World::Game::AdventCalendar
