#include "engine/scene/component.h"

#include "engine/scene/life.h"
#include "engine/time/calls.h"

namespace Engine {

void Component::SetEnabled(bool isOn) {
    if (_isSwitchedOn == isOn) return;
    _isSwitchedOn = isOn;
    Life::Settle(*this);
}

void Component::StartRoutine(TaskState& routine) {
    if (!_isEnabled) return routine.End();
    std::erase_if(_routines, [](const Ref<TaskState>& r) { return !r || r->IsOver(); });
    _routines.push_back(routine);
    routine.Begin();
}

void Component::StopRoutines() {
    for (const Ref<TaskState>& routine : std::exchange(_routines, {})) {
        if (routine) routine->End();
    }
}

void Component::AddCall(float seconds, Callback<> call, bool evenDisabled) {
    Calls::Add(*this, seconds, std::move(call), evenDisabled);
}
void Component::CancelCalls(const Callback<>& call) { Calls::Cancel(call); }
bool Component::HasCall(const Callback<>& call) const { return Calls::Waits(call); }
void Component::DropCalls() { Calls::ComponentDisabled(*this); }

}  // namespace Engine
