/*
 * Remembers which finger holds a thing, when it took it and the gap between them, so that Follow
 * can carry the thing at the camera distance where it was taken.
 */
#include "games/common/grip.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/camera.h"
#include "engine/input/input.h"
#include "engine/input/pointer_event.h"
#include "engine/scene/object.h"
#include "engine/time/clock.h"

namespace Games {

using namespace Engine;

bool Grip::Take(const SceneObject& object, const PointerEvent& event) {
    if (_finger) return false;
    _finger = event.pointer;
    const Camera& camera = *Camera::Main();
    _distance = std::abs(object.Position().z - camera.Object().Position().z);
    _takenAt = Clock::Unscaled();
    // Keeps the thing from jumping to the finger: taken 2 units to its right, it stays there.
    offset = object.Position() - camera.ToWorld(event.screen, _distance);
    return true;
}

bool Grip::LetGo(int finger) {
    if (_finger != finger) return false;
    _finger.reset();
    return true;
}

void Grip::Follow(SceneObject& object, Vec2 screen) const {
    // Only touches later than the take hold it still; fingers that were already down don't.
    if (std::ranges::any_of(Input::Touches(), [this](const Touch& touch) { return touch.time > _takenAt; })) return;
    object.SetPosition(Camera::Main()->ToWorld(screen, _distance) + offset);
}

}  // namespace Games
