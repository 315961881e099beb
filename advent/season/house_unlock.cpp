/*
 * Decides from the number of completed days whether the house is the child's and whether that has
 * still to be recorded, and picks the season it counts for.
 */
#include "advent/season/house_unlock.h"

#include "advent/season/days/calendar_config.h"

namespace TC::World::Game::AdventCalendar::AdventHouseFinalePlan {

bool PersistsHouseUnlocked(int completedDayCount) { return completedDayCount >= AdventCalendarConfig::TOTAL_DAYS; }

// Turns false again as soon as the flag is set, so the unlock is owed once.
bool OwesHouseUnlock(int completedDayCount, bool houseUnlocked) {
    return PersistsHouseUnlocked(completedDayCount) && !houseUnlocked;
}

AdventSeason Season(const std::string& profileSeasonKey, const std::string& configSeasonId) {
    if (!profileSeasonKey.empty()) return {profileSeasonKey, AdventSeasonSource::Profile};
    if (!configSeasonId.empty()) return {configSeasonId, AdventSeasonSource::Config};
    return {};
}

}  // namespace TC::World::Game::AdventCalendar::AdventHouseFinalePlan
