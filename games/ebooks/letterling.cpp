/*
 * Lights up a letter, wiggles it and lets it speak, whether a finger or the narration selects it.
 * m_isPlayingVO holds the light: while the letter speaks, Deselect leaves its highlight alone, and
 * Speak fades it when the line is over. Select and Deselect are passed on to the linked letter, so
 * the links must not lead back in a ring, or the calls would never end.
 */
#include "games/ebooks/letterling.h"

#include "core/audio/audio_manager.h"
#include "engine/figure/animator.h"
#include "engine/tween/tween.h"

namespace EBooks {

using namespace Engine;
using Tidewell::Audio::AudioManager;

static const Registered<Letterling> registered;

void Letterling::Describe(Fields& field) {
    FIELDS(field, m_linkedLetterling, m_voReference, m_sfxReference, m_default, m_highlight, m_magic);
}

void Letterling::OnEnabled() {
    if (m_highlight) m_highlight->Object().SetActive(false);
    if (!m_magic) return;
    m_magic->color.a = 0;
    m_magic->Object().SetActive(false);
}

void Letterling::OnPointerUp(PointerEvent&) {
    if (!m_isPlayingVO) Deselect();
}

void Letterling::Select(bool playVO) {
    if (m_highlight) {
        m_highlight->Object().SetActive(true);
        // A fade from an earlier Deselect would otherwise dim the highlight again and switch it
        // off at its end.
        Tween::StopAll(m_highlight.Get());
        m_highlight->color.a = HIGHLIGHT_MAX_ALPHA;
    }
    if (m_magic) {
        m_magic->Object().SetActive(true);
        Tween::StopAll(m_magic.Get());
        Tween::Alpha(m_magic.Get(), 1, 0.5f);
    }
    if (auto particles = Object().GetInChildren<Particles>()) particles->Play();
    auto audio = AudioManager::Instance();
    // Nobody is interrupted: while another voice speaks, the letter only lights up and wiggles.
    if (playVO && audio && !audio->IsPlayingVO()) {
        Start(Speak());
        AudioManager::Sound(m_sfxReference);
    }
    Wiggle();
    if (m_linkedLetterling) m_linkedLetterling->Select(false);
}

void Letterling::Wiggle() {
    if (auto animator = Get<Animator>()) return animator->Play("touched");
    if (!m_default) return;
    SceneObject& body = m_default->Object();
    Tween::StopAll(&body);
    // A wiggle stopped halfway leaves the body squashed, and the next one would start from there.
    body.SetLocalScale(1);
    Tween::Scale(&body, Vec3{1.04f, 0.96f, 1}, 0.15f).Ease(Ease::InOutSine).ThereAndBack(2);
}

// The line is over however it ends, so the light never stays on.
Task<> Letterling::Speak() {
    m_isPlayingVO = true;
    // With the voices off there is no wait, and the highlight begins to fade right away.
    if (AudioManager::Instance()->VoOn) co_await AudioManager::Speak(m_voReference);
    HandleVOComplete();
}

void Letterling::Deselect() {
    if (!m_isPlayingVO) FadeHighlight();
    if (m_linkedLetterling) m_linkedLetterling->Deselect();
}

void Letterling::HandleVOComplete() {
    FadeHighlight();
    m_isPlayingVO = false;
}

void Letterling::FadeHighlight() {
    if (!m_highlight) return;
    Tween::StopAll(m_highlight.Get());
    // Waits half a second, fades for one and then switches the highlight off, 1.5 seconds in all.
    Tween::Alpha(m_highlight.Get(), 0, 1)
        .Delay(0.5f)
        .Ease(Ease::InOutSine)
        .Then(this, &Letterling::HandleHighlightFadeComplete);
}

}  // namespace EBooks
