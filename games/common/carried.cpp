#include "games/common/carried.h"

#include "engine/draw/camera.h"
#include "engine/input/input.h"
#include "engine/input/pointer_event.h"

namespace Games {

using namespace Engine;

void Carried::OnPointerDown(PointerEvent& event) {
    if (!canBeTaken || _isCarried) return;
    _isCarried = true;
    _finger = event.pointer;
    Taken();
}

void Carried::OnUpdate() {
    if (!_isCarried || Input::Touches().size() > 1) return;
    const Camera* camera = Camera::Main();
    const auto screen = Input::PlaceOf(_finger);
    if (!camera || !screen) return;
    const float distance = Object().Position().z - camera->Object().Position().z;
    Object().SetPosition(camera->ToWorld(*screen, distance) + offset);
}

void Carried::OnPointerUp(PointerEvent& event) {
    if (!_isCarried || event.pointer != _finger) return;
    _isCarried = false;
    LetGo(event.screen, event.isCancelled);
}

}  // namespace Games
