/*
 * Shrinks its object while it is pressed, lets it spring back and raises the press and click
 * events. The scale shown is `_rest` times `_factor`, and each change goes through Show, which
 * compares the object's scale with the last one given to notice changes from elsewhere.
 */
#include "engine/ui/button.h"

#include "engine/draw/grouping.h"
#include "engine/input/pointer_event.h"

namespace Engine {
namespace {

const Registered<Button> registered;

constexpr float DownSeconds = 0.07f, UpSeconds = 0.3f;
constexpr float Spring = 3;

}  // namespace

void Button::Describe(Fields& field) {
    FIELDS(field, onClick, onPress);
    field("interactable", isInteractable);
    FIELDS(field, squash);
}

bool Button::CanBePressed() const { return isInteractable && IsEnabled() && Grouping::Allows(Object()); }

void Button::OnPointerDown(PointerEvent& event) {
    if (!CanBePressed()) return;
    _motion.Stop();
    // Pressed again while still springing, it keeps the old resting scale; otherwise a half-grown
    // one would become the new rest.
    if (_factor == 1 || Object().LocalScale() != _shown) {
        _rest = _shown = Object().LocalScale();
        _factor = 1;
    }
    if (squash != 1) {
        _motion = Tween::Value(this, _factor, squash, DownSeconds, [this](float f) { Show(f); }).Unscaled();
    }
    if (event.isAlone) onPress.Raise();
}

void Button::OnPointerUp(PointerEvent&) {
    _motion.Stop();
    if (_factor == 1) return;
    const float from = _factor;
    // Back to full size at once; the spring then sets out from the old factor.
    Show(1);
    _motion =
        Tween::Value(this, from, 1, UpSeconds, [this](float f) { Show(f); }).Ease(Ease::OutBack, Spring).Unscaled();
}

void Button::OnPointerClick(PointerEvent&) {
    // Asked again, as the button may have been blocked since the press.
    if (CanBePressed()) onClick.Raise();
}

void Button::OnDisabled() {
    _motion.Stop();
    if (_factor != 1) Show(1);
}

// Once somebody else scales the object, the button leaves it to them.
void Button::Show(float factor) {
    _factor = factor;
    if (Object().LocalScale() != _shown) {
        _factor = 1;
        return _motion.Stop();
    }
    _shown = _rest * factor;
    Object().SetLocalScale(_shown);
}

}  // namespace Engine
