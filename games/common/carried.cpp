/*
 * Ties the pointer events to the grip: only an accepted Take or LetGo reaches the game's hooks,
 * and the carried object is moved in OnUpdate, not by drag events.
 */
#include "games/common/carried.h"

#include "engine/input/input.h"
#include "engine/input/pointer_event.h"

namespace Games {

using namespace Engine;

void Carried::OnPointerDown(PointerEvent& event) {
    if (canBeTaken && _grip.Take(Object(), event)) Taken();
}

void Carried::OnUpdate() {
    const auto screen = IsCarried() ? Input::PlaceOf(*_grip.Finger()) : std::nullopt;
    if (screen) _grip.Follow(Object(), *screen);
}

void Carried::OnPointerUp(PointerEvent& event) {
    if (_grip.LetGo(event.pointer)) LetGo(event.screen, event.isCancelled);
}

}  // namespace Games
