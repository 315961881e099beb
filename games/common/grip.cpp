#include "games/common/grip.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/camera.h"
#include "engine/input/input.h"
#include "engine/scene/object.h"

namespace Games {

using namespace Engine;

void Grip::Take(const SceneObject& object, Vec2 screen) {
    const Camera& camera = *Camera::Main();
    _distance = std::abs(object.Position().z - camera.Object().Position().z);
    offset = object.Position() - camera.ToWorld(screen, _distance);
}

void Grip::Follow(SceneObject& object, Vec2 screen) const {
    if (std::ranges::count(Input::Touches(), false, &Touch::rests) > 1) return;
    object.SetPosition(Camera::Main()->ToWorld(screen, _distance) + offset);
}

}  // namespace Games
