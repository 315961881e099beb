#pragma once
#include <vector>

#include "engine/math/box.h"

// Where something may lie in the house: with its middle in a room, and whole in there if it fits. Places are saved as
// parts of the house, 0 to 1 along both sides.
namespace TC::World::Game::AdventCalendar::AdventDecoratePlacement {

using Rooms = std::vector<Engine::Box>;

Engine::Vec2 Normalize(const Engine::Box& house, Engine::Vec2 world);
Engine::Vec2 Denormalize(const Engine::Box& house, Engine::Vec2 normalized);

int RoomAt(const Rooms& rooms, Engine::Vec2 point);  // -1: in none
bool LandsInARoom(const Rooms& rooms, const Engine::Box& drawnAtWorld);
// Where it has to lie so that all that it draws is inside. What is too large lies in the middle.
float Shift(float min, float max, float houseMin, float houseMax);
Engine::Vec2 ClampInside(const Engine::Box& house, const Engine::Box& drawnAtWorld, Engine::Vec2 world);
Engine::Vec2 ClampIntoRoom(const Engine::Box& house, const Rooms& rooms, const Engine::Box& drawnAtWorld,
                           Engine::Vec2 world);

// Where a drop still counts: the house and a part of it on each side, as wide screens show more than the house.
Engine::Box DropArea(const Engine::Box& house, float margin);

// What a picture below a root covers when that root stands somewhere.
Engine::Box DrawnRectAt(const Engine::Box& drawnLocal, Engine::Vec2 world, Engine::Vec2 rootRestScale,
                        Engine::Vec2 visualLocalPosition, Engine::Vec2 visualLocalScale);

}  // namespace TC::World::Game::AdventCalendar::AdventDecoratePlacement
