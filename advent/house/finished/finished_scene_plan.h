#pragma once
#include <string_view>
#include <vector>

#include "advent/house_entry_mode.h"
#include "engine/math/box.h"

// Which days show their finished scene, and between what it is drawn.
namespace TC::World::Game::AdventCalendar::AdventFinishedScenePlan {

using Days = std::vector<int>;

inline constexpr int SHARED_TREE_DAY = 15;   // its tree is the one that the last day dresses
inline constexpr int DRESSED_TREE_DAY = 24;  // so it stands there
inline constexpr std::string_view SHARED_TREE_PATH = "Slots/tree";
inline constexpr std::string_view SORTING_LAYER = "Content";
inline constexpr int ROOM_SORTING_ORDER = 0;
inline constexpr int SORTING_ORDER = 3;  // of finished scenes and displays
inline constexpr float OVERLAP_EPSILON = 0.0001f;

// Ascending. While a day is played its own room is there instead.
Days DaysToShow(const Days& completed, AdventHouseEntryMode mode, int playedDay);
bool Shows(int day, const Days& completed, AdventHouseEntryMode mode, int playedDay);
// Whether a day's scene takes the place of its room when the camera leaves that for the whole house.
bool ShowsInPlaceOfRoom(int day, const Days& completed, bool roomLeaves);

bool Overlaps(const Engine::Box& a, const Engine::Box& b);

// For those who choose other orders.
constexpr bool DrawsUnderDecorations(int order, AdventHouseEntryMode mode) {
    return order < (mode == AdventHouseEntryMode::FreeRoam ? 12 : 9);
}
constexpr bool DrawsAboveTheRooms(int order) { return ROOM_SORTING_ORDER < order && order < 90; }
static_assert(DrawsUnderDecorations(SORTING_ORDER, AdventHouseEntryMode::Region) && DrawsAboveTheRooms(SORTING_ORDER));

}  // namespace TC::World::Game::AdventCalendar::AdventFinishedScenePlan
