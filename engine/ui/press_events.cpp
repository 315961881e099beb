#include "engine/ui/press_events.h"

#include "engine/input/pointer_event.h"

namespace Engine {
namespace {

const Registered<PressEvents, DragEvents, DropEvents> registered;

}  // namespace

void PressEvents::Describe(Fields& field) {
    field("onDown", onDown);
    field("onUp", onUp);
    field("onClick", onClick);
}

void DragEvents::Describe(Fields& field) {
    field("onBegin", onBegin);
    field("onDrag", onDrag);
    field("onEnd", onEnd);
}

}  // namespace Engine
