/*
 * Places a particle effect over a rectangle, sizes it to fit and plays it afresh.
 */
#include "advent/rooms/items/sparkle.h"

#include <algorithm>

#include "advent/presentation/camera/world_scale.h"

using namespace Engine;

namespace TC::World::Game::AdventCalendar::AdventSparkle {

bool Play(Particles* sparkle, const Box& worldRect, float seconds) {
    if (!sparkle) return false;
    SceneObject& object = sparkle->Object();
    object.SetPosition(Vec3(worldRect.Center(), object.Position().z));
    sparkle->shapeAt = {};
    // The shape is scaled with its object, so the world size is divided first: 4 units at a size
    // factor of 2 give 2.
    sparkle->shapeSize = worldRect.Size() / AdventWorldScale::SizeFactor(object.Scale());
    return Play(sparkle, seconds);
}

bool Play(Particles* sparkle, float seconds) {
    if (!sparkle) return false;
    // Particles left from the last run are cleared, so runs don't overlap.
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
