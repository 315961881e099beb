/*
 * Passes a change of the switch on to Life and keeps the started routines, to end them together.
 */
#include "engine/scene/component.h"

#include "engine/scene/life.h"

namespace Engine {

void Component::SetEnabled(bool isOn) {
    if (_isSwitchedOn == isOn) return;
    _isSwitchedOn = isOn;
    Life::Settle(*this);
}

void Component::StartRoutine(TaskState& routine) {
    if (!IsEnabled()) return routine.End();
    std::erase_if(_routines, [](const Ref<TaskState>& r) { return !r || r->IsOver(); });
    _routines.push_back(routine);
    routine.Begin();
}

void Component::StopRoutines() {
    // The list is emptied first, so that a routine's end can't change it during the loop.
    for (const Ref<TaskState>& routine : std::exchange(_routines, {})) {
        if (routine) routine->End();
    }
}

}  // namespace Engine
