#pragma once
#include <functional>
#include <vector>

#include "engine/draw/sorting_group.h"
#include "engine/math/box.h"
#include "engine/scene/template.h"

// A picture of a day's room, as it waits for the child: it can't be touched, and nothing in it moves.
namespace TC::World::Game::AdventCalendar::AdventActivityDisplay {

struct Placement {
    Engine::Vec3 Position{}, LocalScale = Engine::Vec3::One;
};
// Null for a room that is seen from above: it has no place in a house that is seen from the front.
Engine::SceneObject* Spawn(const Engine::Template& room, Engine::SceneObject& parent, std::string name,
                           const Placement& place = {});

void PoseAtStart(const Engine::SceneObject& room);  // the hands of its clocks

// Takes away everything that does more than being seen, and tells what kinds of components that were.
std::vector<std::string> MakeInert(Engine::SceneObject& room);
bool Keeps(const Engine::Component& component);
std::vector<std::string> Strip(Engine::SceneObject& room, const std::function<bool(const Engine::Component&)>& keeps);

// Where an object, with all below it, draws something.
std::vector<Engine::Box> Pictures(const Engine::SceneObject* root);

bool LeaveOutSharedTree(const Engine::SceneObject& room, int day);  // tells whether there was one
Engine::SortingGroup& SetSortingOrder(Engine::SceneObject& room, int order);

}  // namespace TC::World::Game::AdventCalendar::AdventActivityDisplay
