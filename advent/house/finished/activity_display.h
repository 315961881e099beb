#pragma once
#include <functional>
#include <vector>

#include "advent/season/house_entry_mode.h"
#include "engine/math/box.h"
#include "engine/scene/object.h"
#include "engine/scene/template.h"

namespace TC::World::Game::AdventCalendar {

// A picture of a day's room, as it is before anybody has played there: it can't be touched, and nothing in it moves.
namespace AdventActivityDisplay {

Engine::SceneObject& Spawn(const Engine::Template& room, Engine::SceneObject& parent, std::string name);
// Takes away everything that does more than being seen.
void MakeInert(Engine::SceneObject& root);
bool Keeps(const Engine::Component& component);
void Strip(Engine::SceneObject& root, const std::function<bool(const Engine::Component&)>& keeps);
// Where a room draws something.
std::vector<Engine::Box> Pictures(const Engine::SceneObject* root);
void SetSortingOrder(Engine::SceneObject& root, int order);

}  // namespace AdventActivityDisplay

// What each day's region of the house shows.
namespace AdventActivityDisplayPlan {

inline constexpr int CONCURRENT_LOADS = 3;
inline constexpr float FADE_IN_SECONDS = 0.2f;
inline constexpr int SORTING_ORDER = 3;     // also of finished scenes: above the rooms, below what the child moves
inline constexpr int SHARED_TREE_DAY = 15;  // its tree is the one that the last day decorates
inline constexpr std::string_view SHARED_TREE_PATH = "Slots/tree";

std::vector<int> FinishedDays(const std::vector<int>& completed, AdventHouseEntryMode mode, int playedDay);
std::vector<int> DisplayDays(const std::vector<int>& completed, AdventHouseEntryMode mode, int playedDay);
bool Overlaps(const Engine::Box& a, const Engine::Box& b);
bool HiddenByOverlap(const std::vector<Engine::Box>& neighbour, const std::vector<Engine::Box>& playedRoom);
// Days, the nearest first.
std::vector<int> LoadOrder(std::vector<std::pair<int, Engine::Vec2>> places, Engine::Vec2 camera);

}  // namespace AdventActivityDisplayPlan
}  // namespace TC::World::Game::AdventCalendar
