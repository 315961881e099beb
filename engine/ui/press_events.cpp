/*
 * Registers a component that passes pointer touches on as events to be described.
 */
#include "engine/ui/press_events.h"

#include "engine/input/pointer_event.h"

namespace Engine {

static const Registered<PressEvents> registered;

void PressEvents::Describe(Fields& field) { FIELDS(field, onDown, onUp, onClick); }

}  // namespace Engine
