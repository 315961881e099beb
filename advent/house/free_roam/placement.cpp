/*
 * Converts between world places and parts of the house, and shifts a dropped thing so that what it
 * draws lies inside its room and then the house. A place is where the root stands, while drawn is
 * the rectangle seen from there, so a shift worked out for one applies to the other.
 */
#include "advent/house/free_roam/placement.h"

namespace TC::World::Game::AdventCalendar::AdventDecoratePlacement {

using namespace Engine;

// A house without extent gives 0 instead of a division by zero. Between 2 and 10, a value of 4
// gives 0.25, and 12 is clamped to 1.
static float Part(float value, float min, float max) { return max == min ? 0 : Clamp01((value - min) / (max - min)); }

Vec2 Normalize(const Box& house, Vec2 world) {
    return {Part(world.x, house.min.x, house.max.x), Part(world.y, house.min.y, house.max.y)};
}

Vec2 Denormalize(const Box& house, Vec2 normalized) { return house.min + (house.max - house.min) * normalized; }

int RoomAt(const std::vector<Box>& rooms, Vec2 point) {
    for (std::size_t i = 0; i < rooms.size(); ++i) {
        // Where rooms overlap, the first in the list wins.
        if (rooms[i].Contains(point)) return int(i);
    }
    return -1;
}

bool LandsInARoom(const std::vector<Box>& rooms, const Box& drawn) {
    return rooms.empty() || RoomAt(rooms, drawn.Center()) >= 0;
}

// What is longer than its container lies in the middle of it.
static float Shift(float min, float max, float containerMin, float containerMax) {
    // A thing from 0 to 6 in a container from 0 to 4 gets a shift of -1 and lies from -1 to 5,
    // around the same middle of 2.
    if (max - min > containerMax - containerMin) return (containerMin + containerMax - min - max) / 2;
    return min < containerMin ? containerMin - min : max > containerMax ? containerMax - max : 0;
}

Vec2 ClampInside(const Box& container, const Box& drawn, Vec2 place) {
    return place + Vec2(Shift(drawn.min.x, drawn.max.x, container.min.x, container.max.x),
                        Shift(drawn.min.y, drawn.max.y, container.min.y, container.max.y));
}

Vec2 ClampIntoRoom(const Box& house, const std::vector<Box>& rooms, const Box& drawn, Vec2 place) {
    const int room = RoomAt(rooms, drawn.Center());
    const Vec2 inRoom = room < 0 ? place : ClampInside(rooms[std::size_t(room)], drawn, place);
    const Vec2 aside = inRoom - place;
    // The rectangle has to follow the shift into the room before it is measured against the house.
    // The house comes last, so it prevails over a room that reaches beyond it.
    return ClampInside(house, {drawn.min + aside, drawn.max + aside}, inRoom);
}

}  // namespace TC::World::Game::AdventCalendar::AdventDecoratePlacement
