/*
 * Shows and hides a button and turns its presses into the Pressed event. A press counts only while
 * the HUD and the button are shown and the cooldown is over. Showing the button starts that
 * cooldown too. The glow scales this object, and StopGlow() ends it and puts back the scale stored
 * at creation.
 */
#include "advent/house/tree/decorate_button.h"

#include "engine/base/log.h"
#include "engine/time/clock.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

static const Registered<AdventDecorateButton> registered;

void AdventDecorateButton::Describe(Fields& field) {
    FIELDS(field, _button, _hud, _cooldownSeconds, _glowScale, _glowSeconds, _glowCount);
    field.Method("UE_Press", this, &AdventDecorateButton::UE_Press);
}

void AdventDecorateButton::SetShown(bool isShown) {
    // Does nothing when the state stays the same, so showing it twice doesn't start the cooldown
    // again.
    if (std::exchange(_isShown, isShown) == isShown) return;
    if (isShown) {
        // A finger that was on its way to something else doesn't count.
        _cooldown = _cooldown.Pressed(float(Clock::Unscaled()));
    } else {
        StopGlow();
    }
    if (!_button) return;
    if (isShown) _button->Show();
    else _button->Hide();
}

bool AdventDecorateButton::Accepts(bool isHudShown, bool isShown, AdventPressCooldown cooldown, float now,
                                   float cooldownSeconds) {
    return isHudShown && isShown && cooldown.CanPress(now, cooldownSeconds);
}

void AdventDecorateButton::UE_Press() {
    const float now = float(Clock::Unscaled());
    // Without a HUD no press is accepted.
    if (!Accepts(_hud && _hud->IsShown(), _isShown, _cooldown, now, _cooldownSeconds)) return;
    _cooldown = _cooldown.Pressed(now);
    StopGlow();
    Pressed.Raise();
}

void AdventDecorateButton::PlayGlow() {
    // Each glow starts from the rest scale, so glows that follow quickly don't add up.
    StopGlow();
    if (!_isShown) {
        Log::Warning(this, "[Advent] {0} glow while the button is hidden: skipped", Name());
        return;
    }
    if (_glowScale == 1) return;
    _glowTween =
        Tween::Scale(&Object(), _restScale * _glowScale, _glowSeconds).Ease(Ease::InOutSine).ThereAndBack(_glowCount);
}

void AdventDecorateButton::StopGlow() {
    _glowTween.Stop();
    Object().SetLocalScale(_restScale);
}

}  // namespace TC::World::Game::AdventCalendar
