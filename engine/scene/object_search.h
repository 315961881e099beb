/*
 * Finds components by C++ type with a dynamic_cast over the components of one object, repeated up
 * the parents or down the children. Searches below an object go depth first: the object itself,
 * then each child's branch in sibling order. object.h includes this file at its end, because the
 * templates need the whole class.
 */
#pragma once
#include "engine/scene/object.h"

namespace Engine {

template <class T>
Found<T> SceneObject::Get() const {
    for (Component* component : _components) {
        if (T* found = dynamic_cast<T*>(component)) return Found<T>(found);
    }
    return nullptr;
}

template <class T>
Found<T> SceneObject::GetInParents() const {
    for (const SceneObject* object = this; object; object = object->_parent) {
        if (T* found = object->Get<T>()) return Found<T>(found);
    }
    return nullptr;
}

template <class T>
Found<T> SceneObject::GetInChildren(bool withInactive) const {
    // Leaves out the whole branch at once: nothing below an inactive object can be active.
    if (!_isActive && !withInactive) return nullptr;
    if (T* found = Get<T>()) return Found<T>(found);
    for (const SceneObject* child : _children) {
        if (T* found = child->GetInChildren<T>(withInactive)) return Found<T>(found);
    }
    return nullptr;
}

template <class T>
std::vector<T*> SceneObject::GetAll() const {
    std::vector<T*> all;
    for (Component* component : _components) {
        if (T* found = dynamic_cast<T*>(component)) all.push_back(found);
    }
    return all;
}

template <class T>
std::vector<T*> SceneObject::GetAllInChildren(bool withInactive) const {
    if (!_isActive && !withInactive) return {};
    std::vector<T*> all = GetAll<T>();
    for (const SceneObject* child : _children) {
        const std::vector<T*> below = child->GetAllInChildren<T>(withInactive);
        all.insert(all.end(), below.begin(), below.end());
    }
    return all;
}

template <class T>
T& SceneObject::Add() {
    // The cast is unchecked and relies on the Type of T creating a T.
    return static_cast<T&>(Add(TypeOf<T>()));
}

}  // namespace Engine
