#pragma once
#include <string>

namespace TC::World::Game::AdventCalendar {

// Where the season was read from that the house was opened in.
enum class AdventSeasonSource { Profile = 0, Config = 1, None = 2 };

struct AdventSeason {
    std::string value;
    AdventSeasonSource source = AdventSeasonSource::None;
    bool operator==(const AdventSeason&) const = default;
};

// When all days are done, the whole house is the child's: in the finale, or later, if the app was closed before it.
namespace AdventHouseFinalePlan {

inline constexpr const char* EVENT_HOUSE_UNLOCKED = "advent_house_unlocked";
inline constexpr const char* PARAMETER_SEASON = "season";

bool PersistsHouseUnlocked(int completedDayCount);
bool OwesHouseUnlock(int completedDayCount, bool houseUnlocked);
// The child's own season, or else the one that is on now.
AdventSeason Season(const std::string& profileSeasonKey, const std::string& configSeasonId);

}  // namespace AdventHouseFinalePlan

}  // namespace TC::World::Game::AdventCalendar
