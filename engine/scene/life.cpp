#include "engine/scene/life.h"

#include <algorithm>
#include <array>
#include <map>

#include "engine/data/log.h"
#include "engine/scene/component.h"
#include "engine/scene/scenes.h"

namespace Engine {
namespace {

// The components that have one per-frame hook, in the order in which they get it. One that was disabled stays in its
// list, unheeded, until the next tidying.
using HookList = std::vector<Component*>;
constexpr std::array listedHooks{Hook::FixedStep, Hook::Update, Hook::LateUpdate};
std::array<HookList, listedHooks.size()> lists;

std::vector<Component*> newcomers;               // enabled, not yet in the lists
std::multimap<int, Component*> waitingForFirst;  // by their order
std::vector<Ref<SceneObject>> doomedObjects;
std::vector<Ref<Component>> doomedComponents;
std::vector<SceneObject*> deadObjects;
std::vector<Component*> deadComponents;

HookList& ListOf(Hook hook) {
    return lists[std::find(listedHooks.begin(), listedHooks.end(), hook) - listedHooks.begin()];
}

bool IsEarlier(const Component* a, const Component* b) { return a->GetType().order < b->GetType().order; }

void Call(Component& component, const char* hook, void (Component::*method)()) {
    try {
        (component.*method)();
    } catch (...) {
        Log::Exception(component.Object().Path() + ": " + component.GetType().name + "." + hook,
                       std::current_exception(), &component);
    }
}

}  // namespace

void Life::CollectComponents(SceneObject& object, std::vector<Component*>& all) {
    all.insert(all.end(), object._components.begin(), object._components.end());
    for (SceneObject* child : object._children) CollectComponents(*child, all);
}

void Life::SetActiveFlags(SceneObject& object) {
    object._isActive = object._isSwitchedOn && (!object._parent || object._parent->_isActive) && !object._isDead;
    for (SceneObject* child : object._children) SetActiveFlags(*child);
}

bool Life::ShouldBeEnabled(const Component& component) {
    return component._isSwitchedOn && component._object->_isActive && !component._isDead;
}

void Life::Settle(SceneObject& object) {
    SetActiveFlags(object);
    std::vector<Component*> components;
    CollectComponents(object, components);
    std::stable_sort(components.begin(), components.end(), IsEarlier);

    for (Component* component : components) {
        if (component->_isEnabled && !ShouldBeEnabled(*component)) Disable(*component);
    }
    // What is active now is created, even if another one's hook switches it off meanwhile.
    std::erase_if(components, [](const Component* c) { return !c->_object->_isActive || c->_isDead; });
    for (Component* component : components) {
        if (component->_isCreated || component->_isDead) continue;
        component->_isCreated = true;
        Call(*component, "OnCreated", &Component::OnCreated);
    }
    for (Component* component : components) {
        if (!component->_isEnabled && ShouldBeEnabled(*component)) Enable(*component);
    }
}

void Life::Settle(Component& component) {
    if (component._isEnabled && !ShouldBeEnabled(component)) return Disable(component);
    if (!component._object->_isActive || component._isDead) return;
    if (!component._isCreated) {
        component._isCreated = true;
        Call(component, "OnCreated", &Component::OnCreated);
    }
    if (!component._isEnabled && ShouldBeEnabled(component)) Enable(component);
}

void Life::Enable(Component& component) {
    component._isEnabled = true;
    const Hook hooks = component._type->hooks;
    if (!component._hadFirstFrame && Has(hooks, Hook::FirstFrame)) {
        waitingForFirst.emplace(component._type->order, &component);
    }
    if (!component._isListed && Has(hooks, Hook::FixedStep | Hook::Update | Hook::LateUpdate)) {
        component._isListed = true;
        newcomers.push_back(&component);
    }
    Call(component, "OnEnabled", &Component::OnEnabled);
}

void Life::Disable(Component& component) {
    component._isEnabled = false;
    Call(component, "OnDisabled", &Component::OnDisabled);
    component.StopRoutines();
    component.DropCalls();
}

void Life::RunFirstFrames() {
    while (!waitingForFirst.empty()) {
        Component& component = *waitingForFirst.begin()->second;
        waitingForFirst.erase(waitingForFirst.begin());
        if (component._hadFirstFrame || !component._isEnabled || component._isDoomed) continue;
        component._hadFirstFrame = true;
        Call(component, "OnFirstFrame", &Component::OnFirstFrame);
    }
    ListNewcomers();
}

// Only here do components enter the lists: so no per-frame hook comes before the first frame of anything around it.
void Life::ListNewcomers() {
    const auto leaves = [](Component* component) {
        if (!component->_isEnabled) component->_isListed = false;
        return !component->_isEnabled;
    };
    for (HookList& list : lists) std::erase_if(list, leaves);
    std::erase_if(newcomers, leaves);
    for (std::size_t i = 0; i < lists.size(); ++i) {
        for (Component* component : newcomers) {
            if (!Has(component->_type->hooks, listedHooks[i])) continue;
            const auto behind = std::upper_bound(lists[i].begin(), lists[i].end(), component, IsEarlier);
            lists[i].insert(behind, component);
        }
    }
    newcomers.clear();
}

void Life::RunHook(Hook hook, const char* name, void (Component::*method)()) {
    HookList& list = ListOf(hook);
    for (std::size_t i = 0; i < list.size(); ++i) {
        Component& component = *list[i];
        if (component._isEnabled && !component._isDoomed) Call(component, name, method);
    }
}

void Life::RunFixedStep() { RunHook(Hook::FixedStep, "OnFixedStep", &Component::OnFixedStep); }
void Life::RunUpdates() { RunHook(Hook::Update, "OnUpdate", &Component::OnUpdate); }
void Life::RunLateUpdates() { RunHook(Hook::LateUpdate, "OnLateUpdate", &Component::OnLateUpdate); }

void Life::SetDoomed(SceneObject& object, bool isDoomed) {
    object._isDoomed = isDoomed;
    for (Component* component : object._components) component->_isDoomed = isDoomed;
    for (SceneObject* child : object._children) SetDoomed(*child, isDoomed);
}

bool Life::WaitsForEnd(const SceneObject& object) {
    return std::find(doomedObjects.begin(), doomedObjects.end(), &object) != doomedObjects.end();
}

void Life::DestroyLater(SceneObject& object) {
    if (object._isDead || WaitsForEnd(object)) return;
    SetDoomed(object, true);
    doomedObjects.push_back(object);
}

void Life::DestroyLater(Component& component) {
    if (component._isDead) return;
    component._isDoomed = true;
    doomedComponents.push_back(component);
}

void Life::DestroyWaiting() {
    // Destroy hooks may doom further objects: on until none is left.
    for (std::size_t i = 0; i < doomedObjects.size(); ++i) {
        if (SceneObject* object = doomedObjects[i].Get()) DestroyNow(*object);
    }
    for (std::size_t i = 0; i < doomedComponents.size(); ++i) {
        if (Component* component = doomedComponents[i].Get()) DestroyNow(*component);
    }
    if (doomedObjects.empty() && doomedComponents.empty()) return;
    doomedObjects.clear();
    doomedComponents.clear();
}

void Life::Bury(Component& component) {
    if (component._isDead) return;
    component._isDead = true;
    if (component._isEnabled) Disable(component);
    if (component._isCreated) Call(component, "OnDestroyed", &Component::OnDestroyed);
}

void Life::DestroyNow(Component& component) {
    if (component._isDead) return;
    Bury(component);
    component.EmptyReferences();
    component._object->Forget(component);
    deadComponents.push_back(&component);
}

void Life::DestroyNow(SceneObject& object) {
    if (object._isDead) return;
    object._isDead = true;
    SetActiveFlags(object);
    std::vector<Component*> components;
    CollectComponents(object, components);
    for (Component* component : components) {
        if (component->_isEnabled) Disable(*component);
    }
    for (Component* component : components) Bury(*component);

    // The hooks may have moved something out, which lives on, or put something in, which goes too.
    object.LeaveParent();
    Empty(object);
    deadObjects.push_back(&object);
}

void Life::Empty(SceneObject& object) {
    object._isDead = true;
    for (Component* component : object._components) {
        Bury(*component);
        component->EmptyReferences();
    }
    for (SceneObject* child : object._children) Empty(*child);
    object.EmptyReferences();
}

void Life::FreeMemory() {
    if (deadObjects.empty() && deadComponents.empty()) return;
    const auto isDead = [](const Component* c) { return c->_isDead; };
    for (HookList& list : lists) std::erase_if(list, isDead);
    std::erase_if(newcomers, isDead);
    std::erase_if(waitingForFirst, [](const auto& entry) { return entry.second->_isDead; });
    for (SceneObject* object : std::exchange(deadObjects, {})) delete object;
    for (Component* component : std::exchange(deadComponents, {})) delete component;
}

void Life::SendPause(bool isPaused) {
    for (Component* component : Scenes::FindAll<Component>()) {
        if (component->_isEnabled) Guarded("OnPause", component, [&] { component->OnPause(isPaused); });
    }
}

void Life::SendFocus(bool hasFocus) {
    for (Component* component : Scenes::FindAll<Component>()) {
        if (component->_isEnabled) Guarded("OnFocus", component, [&] { component->OnFocus(hasFocus); });
    }
}

void Destroy(SceneObject* object) {
    if (object) Life::DestroyLater(*object);
}
void Destroy(Component* component) {
    if (component) Life::DestroyLater(*component);
}
void DestroyNow(SceneObject* object) {
    if (object) Life::DestroyNow(*object);
}
void DestroyNow(Component* component) {
    if (component) Life::DestroyNow(*component);
}

}  // namespace Engine
