/*
 * Plays a thing's response to a tap and, until the first tap, also by itself at random intervals.
 * Play and Invite keep each other going through a timer, as Play books the next round while
 * m_ctaEabled is set. A click clears the flag and the waiting call, and the next enabling sets it
 * again.
 */
#include "games/ebooks/animations/ebook_interactive_go.h"

#include "core/audio/audio_manager.h"
#include "engine/draw/particles.h"
#include "engine/input/pointer_event.h"
#include "engine/math/random.h"

namespace EBooks {

using namespace Engine;

static const Registered<EBookInteractiveGO> registered;

void EBookInteractiveGO::Describe(Fields& field) { FIELDS(field, m_sfxReference, m_scale); }

void EBookInteractiveGO::OnCreated() {
    for (Animator* animator : Object().GetAllInChildren<Animator>(true)) {
        // Animators without the state are left out, and an empty list is what makes Play swell the
        // object.
        if (animator->HasState("touched")) m_animations.emplace_back(animator);
    }
}

void EBookInteractiveGO::OnEnabled() {
    m_ctaEabled = true;
    Invite();
}

void EBookInteractiveGO::Invite() {
    CallLater(Random::Shared().Range(MIN_CTA_DELAY, MAX_CTA_DELAY), &EBookInteractiveGO::Play);
}

void EBookInteractiveGO::OnPointerClick(PointerEvent& event) {
    CancelCalls(&EBookInteractiveGO::Play);
    m_ctaEabled = false;
    if (event.pressed == &Object()) Play();  // else something on it has answered
}

void EBookInteractiveGO::Play() {
    Tidewell::Audio::AudioManager::Sound(m_sfxReference);
    for (const auto& animation : m_animations) animation->Play("touched");
    if (auto sparks = Object().GetInChildren<Particles>()) sparks->Play();
    if (m_animations.empty()) {
        // Finishes a swelling under way, so that a quick second tap doesn't start from a
        // half-swollen size.
        _swelling.Complete();
        _swelling = Tween::Scale(&Object(), m_scale, 0.5f).Ease(Ease::InOutQuad).ThereAndBack();
    }
    if (m_ctaEabled) Invite();
}

}  // namespace EBooks
