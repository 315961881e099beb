/*
 * Takes one answer button from hidden to shown, chosen and hidden again. Setup fills it while its
 * scale is 0, Show makes it available, and a click marks it and tells the listeners. Two flags,
 * enabled and selected, decide together whether it still reacts to the pointer.
 */
#include "games/stacking/answer_button.h"

#include "core/audio/audio_manager.h"

namespace Stacking {

using namespace Engine;
using Tidewell::Audio::AudioManager;

static const Registered<StackingUIAnswerButton> registered;

void StackingUIAnswerButton::Describe(Fields& field) {
    FIELDS(field, m_icon, m_background, m_defaultColor, m_correctColor, m_incorrectColor, m_sfxReveal);
}

// Tweens are stopped before the values are set, or a running one would write over them.
void StackingUIAnswerButton::Reset() {
    Tween::StopAll(&Object());
    Tween::StopAll(m_background.Get());
    Object().SetLocalScale(0);
    m_selected = m_isCorrect = m_enabled = false;
    m_icon->picture = nullptr;
    m_background->color = m_defaultColor;
}

void StackingUIAnswerButton::Setup(FavouriteThingAsset& favouriteThing, bool isCorrect) {
    // Has to come first, as it clears the icon and the mark of the right answer set below.
    Reset();
    m_favouriteThingAsset = favouriteThing;
    m_isCorrect = isCorrect;
    Object().Rename("Button-" + favouriteThing.Name);
    m_icon->picture = favouriteThing.Item;
}

// Stops the running scale tween first, so that two do not pull at the same object.
Tween StackingUIAnswerButton::ScaleTo(float scale, float seconds, Ease ease) {
    Tween::StopAll(&Object());
    return Tween::Scale(&Object(), scale, seconds).Ease(ease);
}

void StackingUIAnswerButton::Show(float delay) {
    m_enabled = true;
    m_selected = false;
    ScaleTo(1, 0.25f, Ease::OutBack).Delay(delay);
    PlaySFXReveal(delay);
}

void StackingUIAnswerButton::PlaySFXReveal(float delay) { AudioManager::Sound(m_sfxReveal, delay); }

void StackingUIAnswerButton::Hide() {
    m_enabled = false;
    if (!m_isCorrect) Tween::StopAll(&Object());  // the right one is still growing
    // The growth after a right choice takes 0.25 seconds, so it is over before this shrinking
    // starts after 1 second.
    Tween::Scale(&Object(), 0, 0.25f).Ease(Ease::InOutSine).Delay(m_isCorrect ? 1 : 0);
}

void StackingUIAnswerButton::OnPointerDown(PointerEvent&) {
    if (IsOffered()) ScaleTo(s_mouseDownScale, 0.15f, Ease::OutSine);
}

void StackingUIAnswerButton::OnPointerUp(PointerEvent&) {
    if (IsOffered()) ScaleTo(1, 0.15f, Ease::OutBack);
}

void StackingUIAnswerButton::OnPointerClick(PointerEvent&) {
    if (!IsOffered()) return;
    // Selected before the event, so listeners already find the button no longer offered and a
    // second click does nothing.
    Select();
    Event_Click.Raise(this);
}

void StackingUIAnswerButton::Select() {
    m_selected = true;
    Tween::Color(m_background.Get(), m_isCorrect ? m_correctColor : m_incorrectColor, 0.25f).Ease(Ease::InOutSine);
    if (m_isCorrect) ScaleTo(s_selectedScale, 0.25f, Ease::InOutSine);
}

}  // namespace Stacking
