#pragma once
#include <functional>
#include <utility>
#include <vector>

#include "advent/house_entry_mode.h"
#include "engine/math/box.h"

namespace TC::World::Game::AdventCalendar {

// What a day's region of the house shows.
enum class AdventDayPicture { None, LiveRoom, FinishedScene, Display };

// Which days show their room as it waits for the child, and in which order these displays come.
namespace AdventActivityDisplayPlan {

using Days = std::vector<int>;
using Pictures = std::vector<Engine::Box>;  // where each lies in the world

inline constexpr float FADE_IN_SECONDS = 0.2f;
inline constexpr int CONCURRENT_LOADS = 3;
inline constexpr float DRAWN_ALPHA = 0.01f;  // what is fainter isn't seen

AdventDayPicture PictureFor(int day, const Days& completed, AdventHouseEntryMode mode, int playedDay,
                            bool isSeenFromAbove);
Days DisplayDays(const Days& completed, AdventHouseEntryMode mode, int playedDay,
                 const std::function<bool(int day)>& isSeenFromAbove = {});
bool LeavesOutSharedTree(int day);

// No neighbour may cover a part of the room that is played.
bool HiddenByOverlap(const Pictures& neighbour, const Pictures& playedRoom);
std::vector<std::pair<int, int>> OverlappingPairs(const Pictures& neighbour, const Pictures& playedRoom);

Days LoadOrder(std::vector<std::pair<int, Engine::Vec2>> places, Engine::Vec2 camera);  // the nearest first
float FadeInAlpha(float elapsed, float seconds);

}  // namespace AdventActivityDisplayPlan
}  // namespace TC::World::Game::AdventCalendar
