#pragma once
#include <string_view>

#include "engine/scene/object.h"

// Searches below an object, the nearest in the hierarchy's order first; null when there is nothing. Inactive objects
// count too.
namespace Tidewell::Extensions {

Engine::SceneObject* FindChildRecursive(const Engine::SceneObject& below, std::string_view name);
Engine::SceneObject* FindChildWithTag(const Engine::SceneObject& below, std::string_view tag);
void RemoveAllChildren(Engine::SceneObject& object, bool immediate = false);

}  // namespace Tidewell::Extensions
