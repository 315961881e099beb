#include "engine/input/tapped_only.h"

#include "engine/input/pointer_event.h"

namespace Engine {

static const Registered<TappedOnly> registered;

void TappedOnly::OnPointerDown(PointerEvent& event) { event.answersPulls = false; }

}  // namespace Engine
