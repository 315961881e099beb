/*
 * Switches between the child objects of a state machine. A request by name, index or object, or a
 * step along the siblings, ends in Change, which switches the old child off before the new one on.
 * _next holds the latest request and _changes counts them, so that a change made from within
 * another is noticed.
 */
#include "engine/scene/state_machine.h"

#include "engine/base/log.h"

namespace Engine {

static const Registered<StateMachine> registered;

void StateMachine::Describe(Fields& field) {
    FIELDS(field, firstState, startsWithFirstChild);
    field("onExited", Event_Exited);
    field("onEntered", Event_Entered);
}

void StateMachine::OnFirstFrame() {
    // An Exit before the first frame counts as a choice too.
    if (_changes > 0) return;
    if (firstState) ChangeState(firstState.Get());
    else if (startsWithFirstChild) ChangeState(0);
}

bool StateMachine::ChangeState(std::string_view name) {
    SceneObject* state = Object().Child(name);
    if (!state) Log::Warning(this, "{0}: there is no state \"{1}\": the present one stays", Object().Path(), name);
    return state && ChangeState(state);
}

bool StateMachine::ChangeState(int index) {
    const auto states = Object().Children();
    return index >= 0 && index < int(states.size()) && ChangeState(states[std::size_t(index)]);
}

bool StateMachine::ChangeState(SceneObject* state) {
    if (state && _current != state) Change(state);
    return state;
}

void StateMachine::Restart() {
    if (_current) Change(_current.Get());
}

void StateMachine::Exit() { Change(nullptr); }

void StateMachine::Change(SceneObject* next) {
    ++_changes;
    _next = next;
    // If A is being left for B and a handler asks for C, only _next is replaced: the outer call
    // then enters C, and B is never switched on.
    if (_isLeaving) return;  // whoever leaves just now goes on to it

    SceneObject* left = _current.Get();
    _current = nullptr;
    if (left) {
        _isLeaving = true;
        left->SetActive(false);
        RaiseGuarded(Event_Exited, "On leaving a state", left);
        _isLeaving = false;
    }
    SceneObject* entered = _next.Get();
    _current = entered;
    if (!entered) return;
    // If switching the state on leads to another change, the count differs afterwards, and a state
    // already left isn't announced as entered.
    const int change = _changes;
    entered->SetActive(true);
    if (change == _changes) RaiseGuarded(Event_Entered, "On entering a state", entered);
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
