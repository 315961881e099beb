/*
 * Works out places in the house from boxes alone, without keeping any state. A drawn box is tested
 * by its centre to find its room, and Shift tells for one axis how far it must move to fit.
 * ClampInside joins both axes, and ClampIntoRoom applies it to the room and then to the house.
 */
#include "advent/rooms/items/decorate_placement.h"

#include "advent/rooms/items/house_item_shape.h"

namespace TC::World::Game::AdventCalendar::AdventDecoratePlacement {

using namespace Engine;

// A side without length gives 0 instead of a division by zero. Values outside are cut off: between
// 1 and 5, 3 gives 0.5 and 7 gives 1.
static float Part(float value, float min, float max) { return max == min ? 0 : Clamp01((value - min) / (max - min)); }

Vec2 Normalize(const Box& house, Vec2 world) {
    return {Part(world.x, house.min.x, house.max.x), Part(world.y, house.min.y, house.max.y)};
}

Vec2 Denormalize(const Box& house, Vec2 normalized) { return house.min + house.Size() * normalized; }

int RoomAt(const Rooms& rooms, Vec2 point) {
    for (std::size_t i = 0; i < rooms.size(); ++i) {
        // Where rooms overlap, the first in the list wins.
        if (rooms[i].Contains(point)) return int(i);
    }
    return -1;
}

bool LandsInARoom(const Rooms& rooms, const Box& drawnAtWorld) {
    // A house without a list of rooms takes a drop anywhere.
    return rooms.empty() || RoomAt(rooms, drawnAtWorld.Center()) >= 0;
}

float Shift(float min, float max, float houseMin, float houseMax) {
    // From 0 to 12 in a house from 0 to 10 gives -1, so 1 sticks out on both sides. A span from -1
    // to 3 fits and moves by 1.
    if (max - min > houseMax - houseMin) return (houseMin + houseMax - min - max) / 2;
    if (min < houseMin) return houseMin - min;
    return max > houseMax ? houseMax - max : 0;
}

Vec2 ClampInside(const Box& house, const Box& drawnAtWorld, Vec2 world) {
    return world + Vec2(Shift(drawnAtWorld.min.x, drawnAtWorld.max.x, house.min.x, house.max.x),
                        Shift(drawnAtWorld.min.y, drawnAtWorld.max.y, house.min.y, house.max.y));
}

Vec2 ClampIntoRoom(const Box& house, const Rooms& rooms, const Box& drawnAtWorld, Vec2 world) {
    const int room = RoomAt(rooms, drawnAtWorld.Center());
    const Vec2 inRoom = room < 0 ? world : ClampInside(rooms[std::size_t(room)], drawnAtWorld, world);
    const Vec2 aside = inRoom - world;
    // The drawn box has to move along with the point, or the house would be checked against the
    // old place.
    return ClampInside(house, {drawnAtWorld.min + aside, drawnAtWorld.max + aside}, inRoom);
}

Box DropArea(const Box& house, float margin) {
    // The margin counts on both sides: 0.1 makes a width of 10 into 12. A negative margin counts
    // as 0.
    return Box::Around(house.Center(), house.Size() * (1 + 2 * std::max(margin, 0.f)));
}

Box DrawnRectAt(const Box& drawnLocal, Vec2 world, Vec2 rootRestScale, Vec2 visualLocalPosition,
                Vec2 visualLocalScale) {
    // The picture's offset is scaled by the root only, its size by the root and its own scale.
    return AdventHouseItemShape::ToWorld(drawnLocal, world + rootRestScale * visualLocalPosition,
                                         rootRestScale * visualLocalScale);
}

}  // namespace TC::World::Game::AdventCalendar::AdventDecoratePlacement
