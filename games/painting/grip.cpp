/*
 * Moves an object with the finger at the depth and offset that Take stores, so Take has to come
 * before Follow.
 */
#include "games/painting/grip.h"

#include <cmath>

#include "engine/draw/camera.h"
#include "engine/input/input.h"
#include "engine/scene/object.h"

namespace Painting {

using namespace Engine;

void Grip::Take(const SceneObject& object, Vec2 screen) {
    const Camera& camera = *Camera::Main();
    m_zDistanceToCamera = std::abs(object.Position().z - camera.Object().Position().z);
    // Without the offset the object's origin would jump to the finger at the first move.
    m_offsetToMouse = object.Position() - camera.ToWorld(screen, m_zDistanceToCamera);
}

void Grip::Follow(SceneObject& object, Vec2 screen) const {
    if (Input::Touches().size() > 1) return;
    object.SetPosition(Camera::Main()->ToWorld(screen, m_zDistanceToCamera) + m_offsetToMouse);
}

}  // namespace Painting
