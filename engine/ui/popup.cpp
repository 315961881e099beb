/*
 * Switches a window on and off with a scaling motion around its object's active state. TurnOn
 * activates the object and OnEnabled starts the motion; TurnOff starts the way out, and Leave
 * deactivates the object at its end. `_isOn` turns false as soon as leaving begins, so the end is
 * told once, whichever way it comes.
 */
#include "engine/ui/popup.h"

#include "engine/input/hasty_taps.h"
#include "engine/time/clock.h"

namespace Engine {
namespace {

const Registered<Popup> registered;

constexpr float InSeconds = 0.3f, OutSeconds = 0.15f;
constexpr float SmallPart = 0.7f;

}  // namespace

void Popup::Describe(Fields& field) {
    FIELDS(field, onTurnedOff, window);
    field.Method("TurnOn", this, &Popup::TurnOn);
    field.Method("TurnOff", this, &Popup::TurnOff);
}

void Popup::OnEnabled() {
    _isOn = true;
    HastyTaps::Outdate();
    _shownIn = Clock::Frame();
    // Relies on OnDisabled having restored the scale; otherwise reopening would shrink it from 0.7
    // to 0.49.
    _rest = Window().LocalScale();
    Window().SetLocalScale(_rest * SmallPart);
    _motion = Tween::Scale(&Window(), _rest, InSeconds).Ease(Ease::OutBack).Unscaled();
}

void Popup::OnDisabled() {
    _motion.Stop();
    Window().SetLocalScale(_rest);
    if (std::exchange(_isOn, false)) TellEnd();
}

void Popup::TurnOn() {
    if (_isOn) return;
    // Off and on again, so that OnEnabled starts afresh.
    if (Object().IsSwitchedOn()) Object().SetActive(false);  // it was still leaving
    Object().SetActive(true);
}

void Popup::TurnOff() {
    if (!std::exchange(_isOn, false)) return;
    _motion.Stop();
    // Nobody has seen it yet: a scene that begins without it.
    if (_shownIn == Clock::Frame()) {
        Leave();
    } else {
        _motion = Tween::Scale(&Window(), _rest * SmallPart, OutSeconds).Ease(Ease::InQuad).Unscaled();
        _motion.Then(this, &Popup::Leave);
    }
    TellEnd();
}

void Popup::TellEnd() {
    HastyTaps::Outdate();
    onTurnedOff.Raise();
}

void Popup::Leave() { Object().SetActive(false); }

}  // namespace Engine
