#include "advent/rooms/items/sparkle.h"

#include <algorithm>
#include <cmath>

using namespace Engine;

namespace TC::World::Game::AdventCalendar::AdventSparkle {

bool Play(Particles* sparkle, const Box& worldRect, float seconds) {
    if (!sparkle) return false;
    SceneObject& object = sparkle->Object();
    object.SetPosition(Vec3(worldRect.Center(), object.Position().z));
    const Vec3 scale = object.Scale();
    const Vec2 size = worldRect.Size();
    sparkle->shapeAt = {};
    sparkle->shapeSize = {size.x / std::max(std::abs(scale.x), 0.0001f), size.y / std::max(std::abs(scale.y), 0.0001f)};
    return Play(sparkle, seconds);
}

bool Play(Particles* sparkle, float seconds) {
    if (!sparkle) return false;
    Stop(sparkle);
    sparkle->duration = std::max(seconds, MIN_SECONDS);
    sparkle->Play();
    return true;
}

void Stop(Particles* sparkle) {
    if (!sparkle) return;
    sparkle->Stop();
    sparkle->Clear();
}

}  // namespace TC::World::Game::AdventCalendar::AdventSparkle
