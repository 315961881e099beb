#pragma once
#include <string_view>
#include <vector>

#include "engine/base/event.h"
#include "engine/scene/calls.h"
#include "engine/scene/fields.h"
#include "engine/scene/object.h"
#include "engine/time/task.h"

namespace Engine {

class Collider;
struct PointerEvent;

// What makes a scene object do something. A component says which fields the scene's text can set, and overrides the
// hooks that it needs; a hook that isn't overridden costs nothing.
//
//     class Wheel : public Engine::Component {
//     public:
//         void Describe(Engine::Fields& field) override { FIELDS(field, speed); }
//         void OnUpdate() override;
//     private:
//         float speed = 4;
//     };
//
// Its .cpp makes it known to scenes: static const Engine::Registered<Wheel> registered;
class Component : public Referable {
public:
    // A class with another number gets its hooks earlier (below 0) or later (above) than the others of its scene.
    static constexpr int Order = 0;

    // Says which fields there are, and does nothing else: it is also asked of components that have no object yet.
    virtual void Describe(Fields&) {}

    // The hooks of a life, in this order. When the first one runs, all objects of the scene exist with their fields
    // filled; when OnFirstFrame runs, everything in the scene has been created and enabled.
    virtual void OnCreated() {}
    virtual void OnEnabled() {}
    virtual void OnFirstFrame() {}
    virtual void OnFixedStep() {}
    virtual void OnUpdate() {}
    virtual void OnLateUpdate() {}
    virtual void OnDisabled() {}
    virtual void OnDestroyed() {}

    // The app is hidden or shown again; it loses the focus to another window or gets it back; it is about to end, with
    // all that is in it still there. Only for enabled ones.
    virtual void OnPause(bool /*isPaused*/) {}
    virtual void OnFocus(bool /*hasFocus*/) {}
    virtual void OnQuit() {}

    // Touches. Each goes to the nearest object, from the touched one upwards, with components that override its hook.
    virtual void OnPointerDown(PointerEvent&) {}
    virtual void OnPotentialDrag(PointerEvent&) {}
    virtual void OnBeginDrag(PointerEvent&) {}
    virtual void OnDrag(PointerEvent&) {}
    virtual void OnPointerUp(PointerEvent&) {}
    virtual void OnPointerClick(PointerEvent&) {}
    virtual void OnDrop(PointerEvent&) {}
    virtual void OnEndDrag(PointerEvent&) {}

    // A collider of this object, or of one below that hears nothing itself, has met another one or has left it.
    virtual void OnMeet(Collider& /*other*/) {}
    virtual void OnPart(Collider& /*other*/) {}

    // A picture on this object or below has come into a camera's view, or none is in view any more.
    virtual void OnSeen(bool /*isSeen*/) {}

    SceneObject& Object() const { return *_object; }
    const std::string& Name() const { return _object->Name(); }
    template <class T>
    Found<T> Get() const {
        return _object->Get<T>();
    }

    bool IsSwitchedOn() const { return _isSwitchedOn; }
    // Switched on, and its object is active.
    bool IsEnabled() const { return _isSwitchedOn && _object->IsActive() && _stage != Stage::Dead; }
    void SetEnabled(bool isOn);

    // Runs a routine until its first wait, then on through the frames. It ends when this component is disabled; on a
    // disabled one it does nothing.
    template <class T>
    Task<T> Start(Task<T> routine) {
        StartRoutine(*routine.State());
        return routine;
    }
    void StopRoutines();

    // Calls a method whenever the event is raised, until this component is disabled: OnDisabled hears nothing any more.
    // On a disabled one it does nothing. What shall end earlier is heard by a Listening of its own (base/event.h).
    template <class... A, class C, class Result, class... B>
    void Listen(Event<A...>& event, Result (C::*method)(B...)) {
        if (IsEnabled()) _listening.To(event, static_cast<C*>(this), method);
    }

    // Calls a method after some seconds of game time, unless this component is disabled before. One method may wait
    // several times; CancelCalls drops all its waiting calls.
    template <class C>
    void CallLater(float seconds, void (C::*method)()) {
        if (IsEnabled()) Calls::Add(seconds, {static_cast<C*>(this), method}, false);
    }
    template <class C>
    void CallLaterEvenDisabled(float seconds, void (C::*method)()) {
        Calls::Add(seconds, {static_cast<C*>(this), method}, true);
    }
    template <class C>
    void CancelCalls(void (C::*method)()) {
        Calls::Cancel({static_cast<C*>(this), method});
    }
    template <class C>
    bool IsCallWaiting(void (C::*method)()) {
        return Calls::IsWaiting({static_cast<C*>(this), method});
    }

    const Type& GetType() const { return *_type; }

    std::string PlaceForLog() const final { return _object->Path(); }
    std::vector<std::string> EmptyFields() const final;

private:
    friend class Life;
    friend class SceneObject;
    friend class Builder;

    enum class Stage : std::uint8_t { New, BeingCreated, Created, Dead };

    void StartRoutine(TaskState& routine);

    SceneObject* _object = nullptr;
    const Type* _type = nullptr;
    std::vector<Ref<TaskState>> _routines;
    Listening _listening;
    Stage _stage = Stage::New;
    bool _isSwitchedOn = true;
    bool _wasEnabled = false;  // OnEnabled has come, and no OnDisabled since
    bool _hadFirstFrame = false;
    bool _isListed = false;  // among those that get hooks in frames
    bool _isSeen = false;    // as it was last told
    bool _isDoomed = false;  // waits for its destruction at the end of the frame
};

}  // namespace Engine

#include "engine/scene/registered.h"
