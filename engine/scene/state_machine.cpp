#include "engine/scene/state_machine.h"

#include "engine/data/log.h"

namespace Engine {

static const Registered<StateMachine> registered;

void StateMachine::Describe(Fields& field) {
    field("firstState", firstState);
    field("startsWithFirstChild", startsWithFirstChild);
    field("onExited", Event_Exited);
    field("onEntered", Event_Entered);
}

void StateMachine::OnFirstFrame() {
    if (_changes > 0) return;
    if (firstState) ChangeState(firstState.Get());
    else if (startsWithFirstChild) ChangeState(0);
}

bool StateMachine::ChangeState(std::string_view name) {
    SceneObject* state = Object().Find(name);
    if (!state) Log::Warning(this, "{0}: there is no state \"{1}\": the present one stays", Object().Path(), name);
    return state && ChangeState(state);
}

bool StateMachine::ChangeState(int index) {
    const auto states = Object().Children();
    return index >= 0 && index < int(states.size()) && ChangeState(states[std::size_t(index)]);
}

bool StateMachine::ChangeState(SceneObject* state) {
    if (!state) return false;
    if (_current == state) return true;
    const int change = ++_changes;
    Leave();
    // Whoever was told of the exit, or the state itself while it is entered, may have chosen another one: that stands.
    if (change != _changes) return true;
    _current = state;
    state->SetActive(true);
    if (change == _changes) Event_Entered.Raise(state);
    return true;
}

void StateMachine::Exit() {
    ++_changes;
    Leave();
}

void StateMachine::Leave() {
    const Ref<SceneObject> left = std::exchange(_current, nullptr);
    if (!left) return;
    left->SetActive(false);
    Event_Exited.Raise(left.Get());
}

void StateMachine::Next() {
    if (_current) ChangeState(_current->SiblingIndex() + 1);
    else ChangeState(0);
}

void StateMachine::Previous() {
    if (_current) ChangeState(_current->SiblingIndex() - 1);
}

bool StateMachine::IsFirst() const { return _current && _current->SiblingIndex() == 0; }
bool StateMachine::IsLast() const {
    return _current && _current->SiblingIndex() == int(Object().Children().size()) - 1;
}

}  // namespace Engine
