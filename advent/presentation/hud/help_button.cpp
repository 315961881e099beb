/*
 * Shows a button while the prompt player has a prompt, plays that prompt on a press, and pulses
 * once to draw attention. Events of the prompt player and the HUD lead to Refresh or TryPulse. The
 * pulse state goes from not yet to pending when a prompt has finished, and then to played, after
 * which it no longer changes.
 */
#include "advent/presentation/hud/help_button.h"

#include "advent/presentation/hud/hud.h"
#include "advent/presentation/hud/prompt_player.h"
#include "advent/presentation/hud/ui_button.h"
#include "engine/time/clock.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

static const Registered<AdventHelpButton> registered;

void AdventHelpButton::Describe(Fields& field) {
    FIELDS(field, _button, _promptPlayer, _hud, _cooldownSeconds, _pulseScale, _pulseSeconds, _pulseCount);
    field.Method("UE_PlayPrompt", this, &AdventHelpButton::UE_PlayPrompt);
}

void AdventHelpButton::OnCreated() { _restScale = Object().LocalScale(); }

void AdventHelpButton::OnEnabled() {
    Listen(_promptPlayer->PromptChanged, &AdventHelpButton::Refresh);
    Listen(_promptPlayer->PromptFinished, &AdventHelpButton::HandlePromptFinished);
    Listen(_hud->ShownChanged, &AdventHelpButton::TryPulse);
    // The first refresh is left to OnFirstFrame; when the button is enabled again later, it has to
    // happen here.
    if (_started) Refresh();
}

void AdventHelpButton::OnFirstFrame() {
    _started = true;
    Refresh();
}

void AdventHelpButton::OnDisabled() { StopPulse(); }

void AdventHelpButton::Refresh() {
    SetShown(_promptPlayer->HasPrompt());
    TryPulse();
}

void AdventHelpButton::SetShown(bool isShown) {
    if (std::exchange(_shown, isShown) == isShown) return;
    if (isShown) return _button->Show();
    StopPulse();
    _button->Hide();
}

bool AdventHelpButton::IsVisible() const { return _shown && _hud && _hud->IsShown(); }

// The prompt

void AdventHelpButton::UE_PlayPrompt() {
    if (TryPlayPrompt("the button")) Pressed.Raise();
}

bool AdventHelpButton::TryPlayPrompt(std::string_view) {
    const float now = float(Clock::Unscaled());
    if (!_cooldown.CanPress(now, _cooldownSeconds)) return false;
    // Only an accepted press gets here, so presses that were refused above don't prolong the
    // cooldown.
    _cooldown = _cooldown.Pressed(now);
    StopPulse();
    _promptPlayer->PlayPrompt();
    return true;
}

// The pulse

void AdventHelpButton::HandlePromptFinished() {
    _pulse = _pulse.PromptFinished();
    TryPulse();
}

void AdventHelpButton::TryPulse() {
    // A pending pulse stays pending while the button or the HUD is hidden; Refresh or ShownChanged
    // brings it back here.
    if (!_pulse.ShouldPlay(IsVisible())) return;
    _pulse = _pulse.MarkPlayed();
    StopPulse();
    _pulseTween = Tween::Scale(&Object(), _restScale * _pulseScale, _pulseSeconds)
                      .Ease(Ease::InOutSine)
                      .ThereAndBack(_pulseCount);
}

void AdventHelpButton::StopPulse() {
    _pulseTween.Stop();
    // A tween that is stopped midway would leave the object enlarged, hence the return to the
    // scale noted in OnCreated.
    Object().SetLocalScale(_restScale);
}

}  // namespace TC::World::Game::AdventCalendar
