/*
 * Lets a character arrive, look at the finger and answer taps. OnEnabled fetches the character
 * that the other methods use, and starts Arrive if there is a delay. _next counts the taps and
 * picks both the line and the side of the reaction.
 */
#include "hub/scenery/friend.h"

#include "engine/draw/camera.h"
#include "engine/input/input.h"
#include "engine/input/pointer_event.h"
#include "engine/time/clock.h"
#include "engine/time/wait.h"

namespace Hub {

using namespace Engine;
using Duruzivovaz::Character::Character2D;

static const Registered<Friend> registered;

void Friend::Describe(Fields& field) {
    field("lines", _lines);
    field("arrivesAfter", _arrivesAfter);
}

void Friend::OnEnabled() {
    _character = Get<Character2D>();
    if (_arrivesAfter > 0) Start(Arrive());
}

Task<> Friend::Arrive() {
    Figure* figure = _character->skeleton();
    // Only the figure is switched off, not the whole object.
    figure->SetEnabled(false);
    co_await Seconds(_arrivesAfter);
    figure->SetEnabled(true);
    _character->PlayPopIn();
    // Without such a clip the wait is 0, and it waves at once.
    co_await Seconds(figure->ClipLength("pop-in").value_or(0));
    _character->PlayWave(3);
}

void Friend::OnUpdate() {
    const Camera* camera = Camera::Main();
    if (camera && Input::IsPointerHeld()) {
        _character->skeleton()->LookAt(camera->ToWorld(Input::PointerPosition()));
        // Pushed on while the finger is held, so the gaze lingers 1.5 seconds after it lifts.
        _looksUntil = Clock::Now() + 1.5;
    } else if (Clock::Now() > _looksUntil) {
        _character->skeleton()->LookAway();
    }
}

void Friend::OnPointerDown(PointerEvent& event) {
    if (!event.isAlone) return;
    if (_lines.empty()) _character->Answer();
    else _character->Answer(_lines[_next % _lines.size()]);
    if (_next % 2 == 0) _character->PlayReactionRight();
    else _character->PlayReactionLeft();
    ++_next;
}

}  // namespace Hub
