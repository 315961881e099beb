/*
 * Moves the platform, its spring mask and the camera together to the height of a thing, each
 * within one second.
 */
#include "games/stacking/lift.h"

#include <algorithm>

namespace Stacking {

using namespace Engine;

static const Registered<StackingLift, StackingSwing> registered;

void StackingLift::Describe(Fields& field) { FIELDS(field, m_camera, m_platform, m_springMask); }

Tween StackingLift::MoveTo(const SceneObject& thing, float above, Ease ease) const {
    constexpr float lowest = -4, ofMask = -6;  // the mask shows the spring below the lid
    const auto moveTo = [](SceneObject& part, float height) {
        const Vec3 place = part.Position();
        return Tween::Position(&part, {place.x, height, place.z}, 1);
    };
    // A thing at -5 with 0.5 above gives -4.5, which is raised to -4; the mask then goes to -10.
    const float height = std::max(thing.Position().y + above, lowest);
    moveTo(*m_springMask, height + ofMask).Ease(ease);
    // The camera follows the local height and does not go below 0.
    Tween::LocalY(m_camera.Get(), std::max(thing.LocalPosition().y + above, 0.f), 1).Ease(Ease::InOutSine);
    // Only the platform's tween is returned, for the caller to build on.
    return moveTo(*m_platform, height).Ease(ease);
}

}  // namespace Stacking
