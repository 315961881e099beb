/*
 * Moves its one particle source to each new touch in turn and lets it emit there.
 */
#include "hub/scenery/touch_sparks.h"

#include "engine/input/input.h"
#include "engine/ui/rect.h"

namespace Hub {

using namespace Engine;

static const Registered<TouchSparks> registered;

void TouchSparks::Describe(Fields& field) { FIELDS(field, _sparks, _count); }

void TouchSparks::OnUpdate() {
    for (const Touch& touch : Input::Touches()) {
        // Only the first moment counts, or a resting finger would spray sparks every frame.
        if (touch.phase != TouchPhase::Began) continue;
        _sparks->Object().SetLocalPosition(Get<Rect>()->FromScreen(touch.screen));
        _sparks->Emit(_count);
    }
}

}  // namespace Hub
