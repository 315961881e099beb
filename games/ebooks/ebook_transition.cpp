/*
 * Covers the book by shrinking the hole in the mask to nothing and uncovers it by growing the hole
 * beyond the screen. m_showing tells that a cover is up or closing, and Hide acts only then, so a
 * second Hide doesn't play the opening again.
 */
#include "games/ebooks/ebook_transition.h"

#include <cmath>

#include "engine/draw/camera.h"
#include "engine/tween/tween.h"

namespace EBooks {

using namespace Engine;

static const Registered<EBookTransition> registered;

void EBookTransition::Describe(Fields& field) { FIELDS(field, m_useTransition, m_animationTime, m_mask, m_overlay); }

void EBookTransition::CalculateBounds() {
    const Camera* camera = Camera::Main();
    if (!camera) return;
    const Vec2 view = camera->ViewSize();
    // The hole must reach the corners: for a view of 16 by 12 the half diagonal is 10, and a
    // radius of 2 at scale 5 covers just that.
    m_maskScale = 0.5f * std::hypot(view.x / 2, view.y / 2);
}

void EBookTransition::SetShown(bool isShown) {
    m_mask->SetActive(isShown);
    m_overlay->SetActive(isShown);
}

void EBookTransition::ForceShow() {
    CalculateBounds();
    // An opening still under way would go on growing the hole under the new cover.
    Tween::StopAll(m_mask.Get());
    m_mask->SetLocalScale(0);
    SetShown(true);
    m_showing = true;
}

void EBookTransition::Hide(float delay) {
    if (!m_showing) return;
    m_showing = false;
    SetShown(true);
    Tween::StopAll(m_mask.Get());
    m_mask->SetLocalScale(0);
    Tween::Scale(m_mask.Get(), m_maskScale, m_animationTime)
        .Delay(delay)
        .Ease(Ease::InOutSine)
        .Then(this, &EBookTransition::Uncovered);
}

void EBookTransition::Show(TransitionCallback callback) {
    // Without a transition the callback runs at once and m_showing is left as it was.
    if (!m_useTransition) return callback();
    Tween::StopAll(m_mask.Get());
    m_mask->SetLocalScale(m_maskScale);
    SetShown(true);
    m_showing = true;
    Tween::Scale(m_mask.Get(), 0, m_animationTime).Ease(Ease::InOutSine).Then(std::move(callback));
}

}  // namespace EBooks
