#pragma once
#include <string_view>

#include "engine/scene/component.h"

namespace Engine {

// Shows one of its child objects at a time: each child is a state, which a text makes switched off, and whose
// components work while it is active. A change is complete when the call returns: the old state has been left before
// the new one is entered. States may change the state at any moment, also while they are being entered; the change that
// was asked for last stands. What is asked for while a state is being left follows at once.
class StateMachine : public Component {
public:
    static constexpr int Order = 30000;  // enters its first state when everything else has had its first frame

    void Describe(Fields& field) override;
    void OnFirstFrame() override;

    bool ChangeState(std::string_view name);  // false, with a warning, when there is no such child
    bool ChangeState(SceneObject* state);
    bool ChangeState(int index);
    void Next();      // stays at the last
    void Previous();  // stays at the first
    void Restart();   // leaves the present state and enters it anew, which a change to it doesn't do
    void Exit();      // no state is active

    SceneObject* CurrentState() const { return _current.Get(); }
    bool IsFirst() const;
    bool IsLast() const;

    Event<SceneObject*> Event_Exited;  // raised before the next one is entered
    Event<SceneObject*> Event_Entered;

    Ref<SceneObject> firstState;       // entered on the first frame, unless a state was chosen before
    bool startsWithFirstChild = true;  // when no first state is named

private:
    void Change(SceneObject* next);

    Ref<SceneObject> _current, _next;
    int _changes = 0;
    bool _isLeaving = false;
};

}  // namespace Engine
