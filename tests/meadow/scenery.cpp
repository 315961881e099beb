/*
 * Moves scenery without end: Drifts shifts its object a little each frame and Sways leaves the
 * turning to an endless tween.
 */
#include "tests/meadow/scenery.h"

#include "engine/time/clock.h"
#include "engine/tween/tween.h"

namespace Meadow {

using namespace Engine;

static const Registered<Drifts, Sways> registered;

void Drifts::OnUpdate() {
    constexpr float edge = 14;  // beyond the widest window
    Vec3 place = Object().LocalPosition();
    place.x += _speed * Clock::Delta();
    if (place.x > edge) place.x = -edge;
    Object().SetLocalPosition(place);
}

void Sways::Describe(Fields& field) {
    field("angle", _angle);
    field("seconds", _seconds);
}

void Sways::OnEnabled() {
    // The tween starts from the present angle, so this puts it at one end: by default it goes from
    // -5 to 5 in 3 seconds.
    Object().SetLocalAngle(-_angle);
    Tween::Angle(&Object(), _angle, _seconds).Ease(Ease::InOutSine).ThereAndBack(Tween::Endless);
}

}  // namespace Meadow
