/*
 * Holds the on/off state and shows it through Show: at once when set by code or enabled, over 0.18
 * seconds after a tap, which alone raises onOn or onOff.
 */
#include "engine/ui/toggle.h"

#include "engine/draw/grouping.h"

namespace Engine {

static const Registered<Toggle> registered;

void Toggle::Describe(Fields& field) {
    field("isOn", _isOn);
    field("knob", _knob);
    field("way", _way);
    field("colorOn", _colorOn);
    field("colorOff", _colorOff);
    FIELDS(field, onOn, onOff);
}

void Toggle::Set(bool isOn) {
    _isOn = isOn;
    Show(0);
}

void Toggle::OnPointerClick(PointerEvent&) {
    // A refused tap changes neither the state nor its look.
    if (!Grouping::Allows(Object())) return;
    _isOn = !_isOn;
    Show(0.18f);
    (_isOn ? onOn : onOff).Raise();
}

void Toggle::Show(float seconds) {
    if (_knob) Tween::LocalX(_knob.Get(), _isOn ? _way : -_way, seconds).Ease(Ease::OutQuad).Unscaled();
    if (auto track = Get<Drawable>()) Tween::Color(track, _isOn ? _colorOn : _colorOff, seconds).Unscaled();
}

}  // namespace Engine
