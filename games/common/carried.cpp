#include "games/common/carried.h"

#include "engine/input/input.h"
#include "engine/input/pointer_event.h"

namespace Games {

using namespace Engine;

void Carried::OnPointerDown(PointerEvent& event) {
    if (!canBeTaken || _isCarried) return;
    _isCarried = true;
    _finger = event.pointer;
    _grip.Take(Object(), event.screen);
    Taken();
}

void Carried::OnUpdate() {
    if (!_isCarried) return;
    if (const auto screen = Input::PlaceOf(_finger)) _grip.Follow(Object(), *screen);
}

void Carried::OnPointerUp(PointerEvent& event) {
    if (!_isCarried || event.pointer != _finger) return;
    _isCarried = false;
    LetGo(event.screen, event.isCancelled);
}

}  // namespace Games
