#pragma once
#include <vector>

#include "engine/math/box.h"

// Where something may lie in the house: with its middle in a room, and whole in there if it fits. Places are saved as
// parts of the house, 0 to 1 along both sides.
namespace TC::World::Game::AdventCalendar::AdventDecoratePlacement {

Engine::Vec2 Normalize(const Engine::Box& house, Engine::Vec2 world);
Engine::Vec2 Denormalize(const Engine::Box& house, Engine::Vec2 normalized);

int RoomAt(const std::vector<Engine::Box>& rooms, Engine::Vec2 point);  // -1: in none
bool LandsInARoom(const std::vector<Engine::Box>& rooms, const Engine::Box& drawn);
Engine::Vec2 ClampInside(const Engine::Box& container, const Engine::Box& drawn, Engine::Vec2 place);
Engine::Vec2 ClampIntoRoom(const Engine::Box& house, const std::vector<Engine::Box>& rooms, const Engine::Box& drawn,
                           Engine::Vec2 place);

}  // namespace TC::World::Game::AdventCalendar::AdventDecoratePlacement
