#pragma once
#include <string>
#include <utility>
#include <vector>

#include "advent/house_entry_mode.h"
#include "engine/math/box.h"

namespace TC::World::Game::AdventCalendar {

// The camera room that a day's region asks for.
struct AdventHouseRoomSpec {
    int Day = 0;
    std::string Id;
    Engine::Box Area;
    bool operator==(const AdventHouseRoomSpec&) const = default;
};

namespace AdventHouseGrid {

std::string RoomId(int day);  // "day-07"
// In the order of the days. Throws when two regions belong to one day.
std::vector<AdventHouseRoomSpec> RoomSpecs(std::vector<std::pair<int, Engine::Box>> regions);

}  // namespace AdventHouseGrid

// For those who lay out the house: days without a region, with several, and those that there aren't.
namespace AdventHouseRegionSet {

std::vector<std::string> Problems(const std::vector<int>& regionDays);

}  // namespace AdventHouseRegionSet

// How the house and the calendar hand the child on to each other.
enum class AdventHouseReturnRoute {
    HouseClosed,   // the calendar lies below: it unloads the house
    LoadCalendar,  // the house was started alone
};

namespace AdventHouseHandOff {

AdventHouseReturnRoute Return(bool isCalendarLoaded);
bool IntroPlaysPrompt(AdventHouseEntryMode mode, bool hasPrompt);
float FadeSeconds(float authored, bool skipsTransitions);

}  // namespace AdventHouseHandOff
}  // namespace TC::World::Game::AdventCalendar
