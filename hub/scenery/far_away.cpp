/*
 * Moves its object along with a part of the camera's x.
 */
#include "hub/scenery/far_away.h"

#include "engine/draw/camera.h"

namespace Hub {

using namespace Engine;

static const Registered<FarAway> registered;

void FarAway::OnLateUpdate() {
    const Camera* camera = Camera::Main();
    if (!camera) return;
    const Vec3 place = Object().LocalPosition();
    // With a home of 100, half following and the camera at 40, x becomes 120.
    Object().SetLocalPosition({_home + _follows * camera->Object().Position().x, place.y, place.z});
}

}  // namespace Hub
