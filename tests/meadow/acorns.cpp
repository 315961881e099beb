/*
 * A tap squashes the tapped object for a moment and creates an acorn as a child of the swing, 5
 * units above its origin and up to 1.2 to either side.
 */
#include "tests/meadow/acorns.h"

#include "engine/math/random.h"
#include "engine/tween/tween.h"
#include "tests/meadow/speaker.h"

namespace Meadow {

using namespace Engine;

static const Registered<ThrowsAcorns, Acorn> registered;

void ThrowsAcorns::Describe(Fields& field) {
    field("acorn", _acorn);
    field("swing", _swing);
}

void ThrowsAcorns::OnPointerDown(PointerEvent&) {
    Tween::PunchScale(&Object(), {0.15f, -0.15f, 0}, 0.4f, 5);
    SceneObject& acorn = SceneObject::Create(*_acorn, _swing.Get());
    acorn.SetLocalPosition({Random::Shared().Range(-1.2f, 1.2f), 5});
}

void Acorn::Describe(Fields& field) { field("knock", _knock); }

void Acorn::OnMeet(Collider&) {
    // The exchange returns the old value, so only the first contact knocks.
    if (!std::exchange(_hasLanded, true)) Speaker::Play(_knock.Get());
}

void Acorn::OnSeen(bool isSeen) {
    if (!isSeen) Destroy(&Object());
}

}  // namespace Meadow
