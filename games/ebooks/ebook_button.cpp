/*
 * Scales a book's buttons in and out and lets them take presses only in between. Show and Hide set
 * m_isShowing and m_active together, and the pointer handlers ask these flags, so a button that is
 * still shrinking no longer reacts. Each change of size goes through ScaleTo, which ends the tween
 * before it, so the latest call decides the size.
 */
#include "games/ebooks/ebook_button.h"

#include "core/audio/audio_manager.h"

namespace EBooks {

using namespace Engine;
using Tidewell::Audio::AudioManager;

static const Registered<EBookButton, EBookNarrationButton> registered;

void EBookButton::Describe(Fields& field) {
    FIELDS(field, m_primaryButton, m_hideOnAwake, m_oneClick, m_ctaDelay, m_revealDelay, m_sfxReference, m_voReference,
           OnClickEvent);
}

void EBookButton::OnCreated() {
    if (m_hideOnAwake) Hide(true);
}

void EBookButton::Show(bool force) {
    if (m_disabled) return;
    m_isShowing = m_active = true;
    ScaleTo(1, force ? 0 : 0.25f).Ease(Ease::OutBack).Delay(m_revealDelay);
    if (m_primaryButton) CallLater(m_ctaDelay, &EBookButton::EnableCTA);
}

void EBookButton::Hide(bool force) {
    // Without this, a button hidden and shown again within m_ctaDelay would start to pulse by the
    // old call, too early.
    CancelCalls(&EBookButton::EnableCTA);
    m_isShowing = m_active = false;
    if (force) {
        ScaleTo(0, 0).Complete();
    } else {
        ScaleTo(0, 0.25f).Ease(Ease::InBack);
    }
}

void EBookButton::Disable() {
    m_disabled = true;
    Hide(false);
}

void EBookButton::EnableCTA() {
    if (m_isShowing) ScaleTo(1.2f, 1).Ease(Ease::InOutSine).ThereAndBack(Tween::Endless);
}

void EBookButton::OnPointerDown(PointerEvent&) {
    if (!m_active) return;
    AudioManager::Sound(m_sfxReference);
    // The button's line gives way to speech under way, while its sound effect plays regardless.
    if (auto audio = AudioManager::Instance(); audio && !audio->IsPlayingVO()) AudioManager::Say(m_voReference);
    ScaleTo(0.9f, 0.15f).Ease(Ease::InOutSine);
}

void EBookButton::OnPointerUp(PointerEvent&) {
    if (m_isShowing) ScaleTo(1, 0.15f).Ease(Ease::OutBack, 1.5f);
}

void EBookButton::OnPointerClick(PointerEvent&) {
    if (!m_active) return;
    // Hiding comes before the event, so a listener that shows the button again has the last word.
    if (m_oneClick) Hide(false);
    OnClickEvent.Raise();
}

Tween EBookButton::ScaleTo(float scale, float seconds) {
    // The pulse is endless and has to be stopped, or it would pull against the new scale.
    Tween::StopAll(&Object());
    return Tween::Scale(&Object(), scale, seconds);
}

void EBookNarrationButton::Describe(Fields& field) {
    EBookButton::Describe(field);
    FIELDS(field, m_iconOn, m_iconOff);
}

void EBookNarrationButton::OnPointerClick(PointerEvent& event) {
    EBookButton::OnPointerClick(event);
    SetIconState();
}

void EBookNarrationButton::SetIconState() {
    auto audio = AudioManager::Instance();
    if (!audio) return;
    m_iconOn->SetActive(audio->VoOn);
    m_iconOff->SetActive(!audio->VoOn);
}

}  // namespace EBooks
