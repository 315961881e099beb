#pragma once
#include <string_view>

#include "engine/base/log.h"
#include "engine/scene/template.h"
#include "engine/ui/popup.h"

namespace Hub {

// Opens a notice or a gate of the hub from its template: above everything, or on a canvas. Gives the component that
// answers for it; null when there is no such template, or no such component in it, which the log says.
template <class T>
T* OpenPopup(std::string_view name, const Engine::Template* source, Engine::SceneObject* canvas = nullptr) {
    Engine::SceneObject* made = source ? &Engine::SceneObject::Create(*source, canvas) : nullptr;
    T* found = made ? made->GetInChildren<T>(true) : nullptr;
    if (!found) {
        Engine::Log::Error("[MainMenu] Failed to load the {0} addressable.", name);
        if (made) Engine::Destroy(made);
        return nullptr;
    }
    if (auto window = made->GetInChildren<Engine::Popup>(true)) window->TurnOn();
    return found;
}

}  // namespace Hub
