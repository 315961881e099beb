/*
 * Works out the world rectangle that the camera frames, from the object's position, its scale and
 * an authored size.
 */
#include "advent/rooms/activity_camera_focus.h"

#include <cmath>

using namespace Engine;

namespace TC::World::Game::AdventCalendar {

static const Registered<AdventActivityCameraFocus> registered;

void AdventActivityCameraFocus::Describe(Fields& field) {
    FIELDS(field, _size, _introFromRoom, _introHoldSeconds, _introZoomSeconds, _introEase);
}

Box AdventActivityCameraFocus::WorldRect() const {
    const Vec3 scale = Object().Scale();
    // Absolute values keep a mirrored object's size positive: scale -2 with size 5 gives 10.
    return Box::Around(Vec2(Object().Position()), {std::abs(scale.x) * _size.x, std::abs(scale.y) * _size.y});
}

}  // namespace TC::World::Game::AdventCalendar
