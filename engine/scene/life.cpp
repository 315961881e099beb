/*
 * Takes components through their stages, from New over BeingCreated and Created to Dead, and runs
 * their hooks on the way. Settle compares switches with states and creates, enables or disables
 * what differs. Enabled components with per-frame hooks wait among the newcomers until
 * RunFirstFrames sorts them into the lists that the per-frame calls walk. Destruction runs the
 * last hooks and empties references at once, but memory stays until FreeMemory, so pointers held
 * by a running loop remain valid. Hooks may therefore add, switch and destroy things while a list
 * is being walked.
 */
#include "engine/scene/life.h"

#include <algorithm>
#include <array>
#include <map>

#include "engine/base/log.h"
#include "engine/scene/calls.h"
#include "engine/scene/component.h"
#include "engine/scene/scenes.h"

namespace Engine {
namespace {

// The components that have one per-frame hook, in the order in which they get it. One that was disabled stays in its
// list, unheeded, until the next tidying.
using HookList = std::vector<Component*>;
constexpr std::array listedHooks{Hook::FixedStep, Hook::Update, Hook::LateUpdate, Hook::Seen};
std::array<HookList, listedHooks.size()> lists;

// The place of a hook in listedHooks is also that of its list: LateUpdate has place 2. The hook
// must be one of those four, or the index lies past the end.
HookList& ListOf(Hook hook) { return lists[std::ranges::find(listedHooks, hook) - listedHooks.begin()]; }

std::multimap<int, Component*> newcomers;  // by their order: enabled, but not in the lists before their first frame
std::vector<Ref<SceneObject>> doomedObjects;
std::vector<Ref<Component>> doomedComponents;
std::vector<SceneObject*> deadObjects;
std::vector<Component*> deadComponents;

// Components of equal order count as neither earlier, so stable_sort and upper_bound keep them in
// the order in which they came.
bool IsEarlier(const Component* a, const Component* b) { return a->GetType().order < b->GetType().order; }

void Call(Component& component, const char* hook, void (Component::*method)()) {
    // An exception ends only the hook that threw it: it is logged, and the other components still
    // get their turn.
    try {
        (component.*method)();
    } catch (...) {
        Log::Unhandled(component.GetType().name + "." + hook, std::current_exception(), &component);
    }
}

}  // namespace

// Beginning and end of a component

void Life::Create(Component& component) {
    using Stage = Component::Stage;
    if (component._stage != Stage::New) return;
    // This stage keeps a nested Settle from running OnCreated twice, and Enable waits for Created.
    component._stage = Stage::BeingCreated;
    Call(component, "OnCreated", &Component::OnCreated);
    // OnCreated may have destroyed its own component; a Dead one must not come back to life.
    if (component._stage == Stage::BeingCreated) component._stage = Stage::Created;
}

void Life::Enable(Component& component) {
    if (component._wasEnabled || component._stage != Component::Stage::Created) return;
    // Set before the hook runs, so that a nested call finds the work done.
    component._wasEnabled = true;
    constexpr Hook frameHooks = Hook::FirstFrame | Hook::FixedStep | Hook::Update | Hook::LateUpdate | Hook::Seen;
    // A component that was disabled and enabled again before the tidying is still in its lists.
    // The flag keeps it from being entered a second time, which would run its hooks twice a frame.
    if (Has(component._type->hooks, frameHooks) && !std::exchange(component._isListed, true)) {
        newcomers.emplace(component._type->order, &component);
    }
    Call(component, "OnEnabled", &Component::OnEnabled);
}

void Life::Disable(Component& component) {
    const auto routines = std::exchange(component._routines, {});  // the hook may enable it again and start new ones
    Calls::ComponentDisabled(component);
    component._listening.End();
    component._isSeen = false;
    // Safe to repeat: OnDisabled runs only when OnEnabled had its turn before.
    if (std::exchange(component._wasEnabled, false)) Call(component, "OnDisabled", &Component::OnDisabled);
    for (const Ref<TaskState>& routine : routines) {
        if (routine) routine->End();
    }
}

void Life::Bury(Component& component) {
    // Dead comes first: from here on Enable refuses the component, and a second destruction from
    // within its last hooks returns at once.
    const auto stage = std::exchange(component._stage, Component::Stage::Dead);
    if (stage == Component::Stage::Dead) return;
    Disable(component);
    // One that was never created gets no OnDestroyed either.
    if (stage != Component::Stage::New) Call(component, "OnDestroyed", &Component::OnDestroyed);
}

// Switches

bool Life::CanBeActive(const SceneObject& object) {
    return object._isSwitchedOn && (!object._parent || object._parent->_isActive) && !object._isDead;
}

void Life::SetActiveFlags(SceneObject& object) {
    // CanBeActive reads the parent's flag, so an object must have its own before its children are
    // visited.
    object._isActive = CanBeActive(object);
    for (SceneObject* child : object._children) SetActiveFlags(*child);
}

Event<const SceneObject&>& Life::Event_Leaving() {
    static Event<const SceneObject&> leaving;
    return leaving;
}

void Life::CollectComponents(SceneObject& object, std::vector<Component*>& all) {
    all.insert(all.end(), object._components.begin(), object._components.end());
    for (SceneObject* child : object._children) CollectComponents(*child, all);
}

void Life::Settle(SceneObject& object) {
    // Raised while the flags still show the old state, and only for the object at the top of the
    // change.
    if (object._isActive && !CanBeActive(object)) Event_Leaving().Raise(object);
    SetActiveFlags(object);
    // Hooks may change the tree, so the walk uses a list of its own.
    std::vector<Component*> components;
    CollectComponents(object, components);
    std::stable_sort(components.begin(), components.end(), IsEarlier);

    for (Component* component : components) {
        if (!component->IsEnabled()) Disable(*component);
    }
    // What is active now is created, even if another one's hook switches it off meanwhile.
    std::erase_if(components, [](const Component* c) { return !c->_object->_isActive; });
    // All are created before the first is enabled: with orders 0 and 10, both OnCreated run, then
    // both OnEnabled, each time 0 before 10. A disabled component on an active object is created
    // too.
    for (Component* component : components) Create(*component);
    for (Component* component : components) {
        if (component->IsEnabled()) Enable(*component);
    }
}

void Life::Settle(Component& component) {
    if (!component.IsEnabled()) Disable(component);
    if (component._object->_isActive) Create(component);
    if (component.IsEnabled()) Enable(component);
}

// Frames

void Life::RunFirstFrames() {
    std::multimap<int, Component*> doomed;
    while (!newcomers.empty()) {
        // Taken out before its hook runs, the lowest order first. Whatever the hook enables joins
        // the newcomers and has its first frame in this same call.
        auto first = newcomers.extract(newcomers.begin());
        Component& component = *first.mapped();
        if (IsDoomed(component)) {
            // Put aside rather than back, or the loop would never end.
            doomed.insert(std::move(first));
            continue;
        }
        // One that was disabled while waiting leaves without its first frame. With the flag
        // cleared, Enable can enter it again later.
        component._isListed = component._wasEnabled;
        if (!component._wasEnabled) continue;
        // OnFirstFrame runs once in a component's life, but the lists are joined again after each
        // return.
        if (!std::exchange(component._hadFirstFrame, true)) {
            Call(component, "OnFirstFrame", &Component::OnFirstFrame);
        }
        for (std::size_t i = 0; i < lists.size(); ++i) {
            if (!Has(component._type->hooks, listedHooks[i])) continue;
            lists[i].insert(std::upper_bound(lists[i].begin(), lists[i].end(), &component, IsEarlier), &component);
        }
    }
    newcomers = std::move(doomed);  // one that is moved out of what goes will live on
    for (HookList& list : lists) {
        std::erase_if(list, [](Component* component) {
            // Clearing the flag goes with leaving the lists: otherwise Enable would take the
            // component for listed, and it would get no more frames.
            if (!component->_wasEnabled) component->_isListed = false;
            return !component->_wasEnabled;
        });
    }
}

void Life::RunHook(Hook hook, const char* name, void (Component::*method)()) {
    for (Component* component : ListOf(hook)) {
        // Asked just before each call, since a hook earlier in the list may have disabled or
        // doomed this one.
        if (component->_wasEnabled && !IsDoomed(*component)) Call(*component, name, method);
    }
}

void Life::RunFixedStep() { RunHook(Hook::FixedStep, "OnFixedStep", &Component::OnFixedStep); }
void Life::RunUpdates() { RunHook(Hook::Update, "OnUpdate", &Component::OnUpdate); }
void Life::RunLateUpdates() { RunHook(Hook::LateUpdate, "OnLateUpdate", &Component::OnLateUpdate); }

void Life::TellSeen(bool (*isSeen)(const SceneObject&)) {
    for (Component* component : ListOf(Hook::Seen)) {
        if (!component->_wasEnabled || IsDoomed(*component)) continue;
        const bool now = isSeen(component->Object());
        // Only changes are told: seen in frames 2 and 3 but not in 4 gives OnSeen(true) in frame 2
        // and OnSeen(false) in 4.
        if (std::exchange(component->_isSeen, now) == now) continue;
        Guarded(component->GetType().name, component, [&] { component->OnSeen(now); });
    }
}

// Destruction

void Life::DestroyLater(SceneObject& object) {
    if (object._isDead || std::exchange(object._isDoomed, true)) return;
    doomedObjects.push_back(object);
}

void Life::DestroyLater(Component& component) {
    if (component._stage == Component::Stage::Dead || std::exchange(component._isDoomed, true)) return;
    doomedComponents.push_back(component);
}

bool Life::IsDoomed(const Component& component) {
    if (doomedObjects.empty() && doomedComponents.empty()) return false;
    if (component._isDoomed) return true;
    // The chain of parents is walked anew each time, so an object that moves out from under a
    // doomed one is no longer doomed.
    const SceneObject* object = component._object;
    while (object && !object->_isDoomed) object = object->_parent;
    return object;
}

void Life::DestroyWaiting() {
    // Their last hooks may doom others: on until none is left.
    for (std::size_t o = 0, c = 0; o < doomedObjects.size() || c < doomedComponents.size();) {
        // Indices survive the growth of these vectors while hooks add to them. Objects go first,
        // also those doomed in between.
        if (o < doomedObjects.size()) Engine::DestroyNow(doomedObjects[o++]);
        else Engine::DestroyNow(doomedComponents[c++]);
    }
    doomedObjects.clear();
    doomedComponents.clear();
}

void Life::DestroyNow(Component& component) {
    if (component._stage == Component::Stage::Dead) return;
    // The last hooks run while references to the component still work and its object still holds
    // it; both end after that.
    Bury(component);
    component.EmptyReferences();
    component._object->Forget(component);
    deadComponents.push_back(&component);
}

void Life::DestroyNow(SceneObject& object) {
    if (object._isDead) return;
    // This alone makes CanBeActive false, so Settle switches off the whole tree below.
    object._isDead = true;
    Settle(object);  // its hooks may still move something out, which lives on
    // From here on all that is in it goes, also what the last hooks put in.
    for (std::vector<Component*> dying; CollectDying(object, dying); dying.clear()) {
        for (Component* component : dying) Bury(*component);
    }
    object.LeaveParent();
    Empty(object);
    // Only the top object is queued: its destructor deletes the children and components that are
    // still in it.
    deadObjects.push_back(&object);
}

bool Life::CollectDying(SceneObject& object, std::vector<Component*>& dying) {
    object._isDead = true;
    for (Component* component : object._components) {
        if (component->_stage != Component::Stage::Dead) dying.push_back(component);
    }
    for (SceneObject* child : object._children) CollectDying(*child, dying);
    return !dying.empty();
}

void Life::Empty(SceneObject& object) {
    for (Component* component : object._components) component->EmptyReferences();
    for (SceneObject* child : object._children) Empty(*child);
    object.EmptyReferences();
}

void Life::FreeMemory() {
    if (deadObjects.empty() && deadComponents.empty()) return;
    const auto isDead = [](const Component* c) { return c->_stage == Component::Stage::Dead; };
    // The stage is read from the components themselves, so the lists are cleaned before anything
    // is deleted.
    for (HookList& list : lists) std::erase_if(list, isDead);
    std::erase_if(newcomers, [&](const auto& entry) { return isDead(entry.second); });
    for (SceneObject* object : std::exchange(deadObjects, {})) delete object;
    // These were taken out of their objects by Forget, so no destructor of an object deletes them
    // as well.
    for (Component* component : std::exchange(deadComponents, {})) delete component;
}

SceneObject* HandlerFor(SceneObject* object, Hook hooks) {
    for (; object; object = object->Parent()) {
        // The object's combined hooks rule most objects out quickly, but they include disabled
        // components, hence the closer look.
        if (!Has(object->Hooks(), hooks)) continue;
        for (const Component* component : object->Components()) {
            if (component->IsEnabled() && Has(component->GetType().hooks, hooks)) return object;
        }
    }
    return nullptr;
}

void Life::Tell(SceneObject* object, Hook hook, const std::function<void(Component&)>& call) {
    if (!object) return;
    // A copy, because the call may add or remove components. Whether each is enabled is asked at
    // its turn.
    const std::vector<Component*> components(object->Components().begin(), object->Components().end());
    for (Component* component : components) {
        if (!component->IsEnabled() || !Has(component->GetType().hooks, hook)) continue;
        Guarded(component->GetType().name, component, [&] { call(*component); });
    }
}

static void TellAll(const char* hook, const std::function<void(Component&)>& call) {
    for (Component* component : Scenes::FindAll<Component>()) {
        if (component->IsEnabled()) Guarded(hook, component, [&] { call(*component); });
    }
}

void Life::SendPause(bool isPaused) {
    TellAll("OnPause", [=](Component& component) { component.OnPause(isPaused); });
}
void Life::SendFocus(bool hasFocus) {
    TellAll("OnFocus", [=](Component& component) { component.OnFocus(hasFocus); });
}
void Life::SendQuit() {
    TellAll("OnQuit", [](Component& component) { component.OnQuit(); });
}

void Destroy(SceneObject* object) {
    // An object without a parent is the root of a scene, so the whole scene is unloaded instead.
    if (object && !object->Parent()) Scenes::Unload(&object->GetScene());
    else if (object) Life::DestroyLater(*object);
}
void Destroy(Component* component) {
    if (component) Life::DestroyLater(*component);
}
void DestroyNow(SceneObject* object) {
    if (object && !object->Parent()) Scenes::Unload(&object->GetScene());
    else if (object) Life::DestroyNow(*object);
}
void DestroyNow(Component* component) {
    if (component) Life::DestroyNow(*component);
}

}  // namespace Engine
