#pragma once
#include <string_view>
#include <vector>

#include "engine/scene/object.h"

// Searches below an object, the nearest in the hierarchy's order first; null when there is nothing. Inactive objects
// count too.
namespace Tidewell::Extensions {

Engine::SceneObject* GetChildWithName(const Engine::SceneObject& above, std::string_view path);  // below its children
Engine::SceneObject* FindChildRecursive(const Engine::SceneObject& below, std::string_view name);
Engine::SceneObject* FindChildWithTag(const Engine::SceneObject& below, std::string_view tag);
void RemoveAllChildren(Engine::SceneObject& object, bool immediate = false);

template <class T>
std::vector<T*> GetChildrenComponent(const Engine::SceneObject& object) {  // null for a child without one
    std::vector<T*> components;
    for (const Engine::SceneObject* child : object.Children()) components.push_back(child->Get<T>());
    return components;
}

}  // namespace Tidewell::Extensions
