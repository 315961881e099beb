#pragma once
#include <functional>
#include <vector>

#include "engine/base/event.h"
#include "engine/scene/type.h"

namespace Engine {

class Component;
class SceneObject;

// Runs the hooks of all components at their time. The frame calls the lower half; objects call the upper one.
class Life {
public:
    // Brings everything below an object into the state that its switches ask for: runs the created and enabled hooks
    // of what has become active, the disabled hooks of what has become inactive.
    static void Settle(SceneObject& object);
    static void Settle(Component& component);

    // Raised before an active object is switched off or destroyed, with all below it.
    static Event<const SceneObject&>& Event_Leaving();

    static void DestroyLater(SceneObject& object);
    static void DestroyLater(Component& component);
    static void DestroyNow(SceneObject& object);
    static void DestroyNow(Component& component);

    static void RunFirstFrames();  // until nothing new has appeared
    static void RunFixedStep();
    static void RunUpdates();
    static void RunLateUpdates();
    static void TellSeen(bool (*isSeen)(const SceneObject&));
    static void DestroyWaiting();
    static void FreeMemory();  // of what was destroyed: only when no hook can be running

    // Calls the enabled components of an object, if there is one, that override a hook.
    static void Tell(SceneObject* object, Hook hook, const std::function<void(Component&)>& call);

    static void SendPause(bool isPaused);
    static void SendFocus(bool hasFocus);
    static void SendQuit();

private:
    static void Create(Component& component);
    static void Enable(Component& component);
    static void Disable(Component& component);
    static void Bury(Component& component);  // its last hooks

    static bool CanBeActive(const SceneObject& object);
    static void SetActiveFlags(SceneObject& object);
    static void CollectComponents(SceneObject& object, std::vector<Component*>& all);
    static void RunHook(Hook hook, const char* name, void (Component::*method)());
    static bool IsDoomed(const Component& component);  // it, or something above it, goes at the end of the frame
    static bool CollectDying(SceneObject& object, std::vector<Component*>& dying);
    static void Empty(SceneObject& object);
};

// The nearest object, from this one upwards, with an enabled component that overrides one of these hooks.
SceneObject* HandlerFor(SceneObject* object, Hook hooks);

}  // namespace Engine
