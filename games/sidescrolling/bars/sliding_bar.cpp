/*
 * Starts a bar at its hidden height and slides it between the hidden and the shown one, keeping
 * its x.
 */
#include "games/sidescrolling/bars/sliding_bar.h"

#include "engine/tween/tween.h"
#include "engine/ui/rect.h"

namespace SideScrolling {

using namespace Engine;

void SlidingBar::Describe(Fields& field) { FIELDS(field, m_showPosition, m_hidePosition); }

void SlidingBar::OnCreated() {
    const float way = m_hidePosition - Get<Rect>()->Anchored().y;
    Object().SetLocalPosition(Object().LocalPosition() + Vec3{0, way, 0});
}

void SlidingBar::SlideTo(float y, float delay, Ease ease) {
    auto rect = Get<Rect>();
    // Ends the slide before it, so that Show and Hide do not pull against each other.
    Tween::StopAll(rect);
    Tween::Anchored(rect, {rect->Anchored().x, y}, 0.5f).Ease(ease).Delay(delay);
}

}  // namespace SideScrolling
