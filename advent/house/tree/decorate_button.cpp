#include "advent/house/tree/decorate_button.h"

#include "engine/time/clock.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

static const Registered<AdventDecorateButton> registered;

void AdventDecorateButton::Describe(Fields& field) {
    field("_button", _button);
    field("_hud", _hud);
    field("_cooldownSeconds", _cooldownSeconds);
    field("_glowScale", _glowScale);
    field("_glowSeconds", _glowSeconds);
    field("_glowCount", _glowCount);
    field.Method("UE_Press", this, &AdventDecorateButton::UE_Press);
}

// It has just appeared under a finger that was on its way: that one doesn't count.
void AdventDecorateButton::SetShown(bool isShown) {
    if (std::exchange(_isShown, isShown) == isShown) return;
    _glow.Complete();
    if (isShown) {
        _cooldown = _cooldown.Pressed(float(Clock::Unscaled()));
        _button->Show();
    } else {
        _button->Hide();
    }
}

void AdventDecorateButton::UE_Press() {
    const float now = float(Clock::Unscaled());
    if (!_hud->IsShown() || !_isShown || !_cooldown.CanPress(now, _cooldownSeconds)) return;
    _cooldown = _cooldown.Pressed(now);
    _glow.Complete();
    Pressed.Raise();
}

void AdventDecorateButton::PlayGlow() {
    _glow.Complete();
    if (!_isShown) return;
    const Vec3 rest = Object().LocalScale();
    _glow = Tween::Scale(&Object(), rest * _glowScale, _glowSeconds).Ease(Ease::InOutSine).ThereAndBack(_glowCount);
}

}  // namespace TC::World::Game::AdventCalendar
