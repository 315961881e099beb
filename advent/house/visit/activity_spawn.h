#pragma once
#include "advent/presentation/frame/house_region.h"

// Puts a day's room, or a picture of it, into the day's region.
namespace TC::World::Game::AdventCalendar::AdventActivitySpawn {

struct Placement {
    Engine::Vec3 Position, LocalScale;
    float SpawnScale = 1;
};
Placement Place(const AdventHouseRegion& region, float worldScale, const Engine::SceneObject& parent,
                Engine::Vec3 templateScale);

}  // namespace TC::World::Game::AdventCalendar::AdventActivitySpawn
