#include "advent/season/house_unlock.h"

#include "advent/season/days/calendar_config.h"

namespace TC::World::Game::AdventCalendar {

std::string_view AdventSeason::SourceName() const {
    switch (source) {
        case AdventSeasonSource::Profile: return "Profile";
        case AdventSeasonSource::Config: return "Config";
        case AdventSeasonSource::None: break;
    }
    return "None";
}

namespace AdventHouseFinalePlan {

bool PersistsHouseUnlocked(int completedDayCount) { return completedDayCount >= AdventCalendarConfig::TOTAL_DAYS; }

bool OwesHouseUnlock(int completedDayCount, bool houseUnlocked) {
    return PersistsHouseUnlocked(completedDayCount) && !houseUnlocked;
}

AdventSeason Season(const std::string& profileSeasonKey, const std::string& configSeasonId) {
    if (!profileSeasonKey.empty()) return {profileSeasonKey, AdventSeasonSource::Profile};
    if (!configSeasonId.empty()) return {configSeasonId, AdventSeasonSource::Config};
    return {};
}

}  // namespace AdventHouseFinalePlan

}  // namespace TC::World::Game::AdventCalendar
