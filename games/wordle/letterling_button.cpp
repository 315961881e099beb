/*
 * Shows a letter biscuit, animates its presses and reports a tap through Event_Click. SetState
 * colours it and remembers whether the letter was ruled out, which Enable then consults.
 */
#include "games/wordle/letterling_button.h"

#include "core/audio/audio_manager.h"
#include "engine/tween/tween.h"

namespace Wordle {

using namespace Engine;
using Tidewell::Audio::AudioManager;

static const Registered<WordleLetterlingButton> registered;

void WordleLetterlingButton::Describe(Fields& field) {
    FIELDS(field, m_name, m_voLetterSound, m_outline, m_icon);
    _colors.Describe(field);
}

void WordleLetterlingButton::ForceHide() {
    SetState(WordleDuruzivovaZtate::Default);
    // A tween still running would go on changing the scale after it is set to 0.
    Tween::StopAll(&Object());
    Object().SetLocalScale(0);
}

void WordleLetterlingButton::Show(float delay) {
    Tween::Scale(&Object(), 1, 0.25f).Ease(Ease::OutBack).Delay(delay);
}

void WordleLetterlingButton::Hide() {
    Tween::StopAll(&Object());
    Tween::Scale(&Object(), 0, 0.25f).Ease(Ease::InOutSine);
}

void WordleLetterlingButton::SetState(WordleDuruzivovaZtate mark) {
    // This doesn't touch m_enabled, so an incorrect mark blocks tapping from the next Enable on.
    m_isIncorrect = mark == WordleDuruzivovaZtate::Incorrect;
    m_outline->color = _colors[mark];
    m_icon->look.saturation = m_isIncorrect ? 0.1f : 1;
    m_icon->color.a = m_isIncorrect ? 0.55f : 1;
}

void WordleLetterlingButton::OnPointerDown(PointerEvent&) {
    Tween::StopAll(&Object());
    Tween::Scale(&Object(), 0.9f, 0.15f).Ease(Ease::InOutSine);
}

void WordleLetterlingButton::OnPointerUp(PointerEvent&) {
    Tween::StopAll(&Object());
    Tween::Scale(&Object(), 1, 0.15f).Ease(Ease::OutBack);
}

void WordleLetterlingButton::OnPointerClick(PointerEvent&) {
    // A disabled biscuit still shrinks and springs back under the finger, but stays silent and
    // raises no event.
    if (!m_enabled) return;
    AudioManager::Say(m_voLetterSound);
    Event_Click.Raise(this);
}

}  // namespace Wordle
