/*
 * Keeps a thing hidden on its page, then brings it in with tweens. OnCreated takes the scale and
 * position it finds as the goal, Reset hides the thing again at each enabling, and Animate follows
 * after the delay, started by the enabling or by Select. Subclasses supply the movement in Arrive
 * and may hide more in Hide. The colliders come on after the scale time, but the interactive part
 * only when the movement has ended.
 */
#include "games/ebooks/animations/arrival.h"

#include "core/audio/audio_manager.h"
#include "engine/base/log.h"
#include "engine/physics/collider.h"

namespace EBooks {

using namespace Engine;

static const Registered<EBookFallInAnimation, EBookPopInAnimation> registered;

void Arrival::Describe(Fields& field) {
    FIELDS(field, m_delay, m_triggered, m_target, m_sfxReference, m_targetScaleTime, m_targetMoveTime);
}

void Arrival::OnCreated() {
    if (!m_target) m_target = Object();
    m_interactiveGO = Get<EBookInteractiveGO>();
    // Has to be read before Reset sets the scale to 0, or the thing would later grow to nothing.
    m_defaultScale = m_target->LocalScale();
    m_defaultPosition = m_target->LocalPosition();
    Reset();
}

void Arrival::OnEnabled() {
    Reset();
    if (!m_triggered) CallLater(m_delay, &Arrival::Animate);
}

void Arrival::OnDisabled() {
    if (m_target) Tween::StopAll(m_target.Get());
}

void Arrival::Reset() {
    m_played = false;
    if (m_interactiveGO) m_interactiveGO->SetEnabled(false);
    m_target->SetLocalScale(0);
    m_target->SetLocalPosition(m_defaultPosition);
    Hide();
    SetTouchable(false);
}

void Arrival::Select(bool) {
    Log::Info("Popin: {0}", Name());
    CallLater(m_delay, &Arrival::Animate);
}

void Arrival::Animate() {
    // The exchange returns the old value, so a word that is read again does nothing until Reset
    // clears the flag.
    if (std::exchange(m_played, true)) return;
    Arrive();
    Tidewell::Audio::AudioManager::Sound(m_sfxReference);
    CallLater(m_targetScaleTime, &Arrival::EnableColliders);
}

void Arrival::Grow(Ease ease) { Tween::Scale(m_target.Get(), m_defaultScale, m_targetScaleTime).Ease(ease); }

void Arrival::HasArrived() {
    if (m_interactiveGO) m_interactiveGO->SetEnabled(true);
}

void Arrival::SetTouchable(bool isTouchable) {
    for (Collider* collider : Object().GetAllInChildren<Collider>(true)) collider->SetEnabled(isTouchable);
}

void EBookFallInAnimation::Arrive() {
    constexpr float HEIGHT = 3;
    // A thing whose place is at height 1 starts at 4 and comes down to 1 again.
    m_target->SetLocalPosition(m_defaultPosition + Vec3{0, HEIGHT});
    Grow(Ease::OutSine);
    Tween::LocalY(m_target.Get(), m_defaultPosition.y, m_targetMoveTime)
        .Ease(Ease::InOutSine)
        .Then(this, &EBookFallInAnimation::HasArrived);
}

void EBookPopInAnimation::Describe(Fields& field) {
    Arrival::Describe(field);
    FIELDS(field, m_shadow, m_defaultShadowAlpha);
}

void EBookPopInAnimation::OnCreated() {
    // Read before the base call, whose Reset reaches Hide and shrinks the shadow to 0.
    if (m_shadow) m_defaultShadowScale = m_shadow->Object().LocalScale();
    Arrival::OnCreated();
}

void EBookPopInAnimation::OnDisabled() {
    Arrival::OnDisabled();
    if (m_shadow) Tween::StopAllOn(m_shadow->Object());
}

void EBookPopInAnimation::Hide() {
    if (!m_shadow) return;
    m_shadow->color.a = 0;
    m_shadow->Object().SetLocalScale(0);
}

void EBookPopInAnimation::Arrive() {
    constexpr float HOP = 0.25f;
    Grow(Ease::OutBack);
    // The way back brings the hop to an end at the default height, so no correction is needed
    // afterwards.
    Tween::LocalY(m_target.Get(), m_defaultPosition.y + HOP, m_targetMoveTime)
        .Ease(Ease::InOutSine)
        .ThereAndBack()
        .Then(this, &EBookPopInAnimation::HasArrived);
    if (!m_shadow) return;
    Tween::Scale(&m_shadow->Object(), m_defaultShadowScale, m_targetMoveTime).Ease(Ease::OutSine);
    Tween::Alpha(m_shadow.Get(), m_defaultShadowAlpha, m_targetMoveTime).Ease(Ease::OutSine);
}

}  // namespace EBooks
