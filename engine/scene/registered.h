#pragma once
#include <type_traits>

#include "engine/scene/component.h"
#include "engine/scene/data_asset.h"
#include "engine/scene/type.h"

namespace Engine {

namespace Detail {

// A hook that isn't overridden still has Component's own type; an overridden one may not even be accessible.
template <class T>
constexpr Hook HooksOf() {
    Hook hooks = Hook::None;
#define ENGINE_HOOK(name)                                                                               \
    if (!requires { requires std::is_same_v<decltype(&T::On##name), decltype(&Component::On##name)>; }) \
        hooks = hooks | Hook::name;
    ENGINE_HOOK(FirstFrame)
    ENGINE_HOOK(FixedStep)
    ENGINE_HOOK(Update)
    ENGINE_HOOK(LateUpdate)
    ENGINE_HOOK(PointerDown)
    ENGINE_HOOK(PotentialDrag)
    ENGINE_HOOK(BeginDrag)
    ENGINE_HOOK(Drag)
    ENGINE_HOOK(PointerUp)
    ENGINE_HOOK(PointerClick)
    ENGINE_HOOK(Drop)
    ENGINE_HOOK(EndDrag)
    ENGINE_HOOK(Meet)
    ENGINE_HOOK(Part)
    ENGINE_HOOK(Seen)
#undef ENGINE_HOOK
    if constexpr (requires { T::Role; }) hooks = hooks | T::Role;
    return hooks;
}

// "Hub.MainMenu" for Hub::MainMenu; the engine's own namespace is left out.
template <class T>
std::string TypeName() {
    std::string_view text = __PRETTY_FUNCTION__;
    text = text.substr(text.find("T = ") + 4);
    text = text.substr(0, text.find_first_of(";]"));
    if (text.starts_with("Engine::")) text.remove_prefix(8);
    std::string name;
    for (std::size_t i = 0; i < text.size(); ++i) {
        if (text[i] != ':') name += text[i];
        else if (text[i - 1] == ':') name += '.';
    }
    return name;
}

}  // namespace Detail

template <class T>
const Type& TypeOf() {
    static const Type type = [] {
        Type made;
        made.name = Detail::TypeName<T>();
        if constexpr (std::is_base_of_v<Component, T>) {
            if constexpr (!std::is_abstract_v<T>) made.createComponent = [] { return static_cast<Component*>(new T); };
            made.hooks = Detail::HooksOf<T>();
            made.order = T::Order;
            if constexpr (requires { T::IsRegistered(); }) made.isRegistered = [] { return T::IsRegistered(); };
        } else {
            made.createAsset = [] { return static_cast<DataAsset*>(new T); };
        }
        return made;
    }();
    return type;
}

// Makes component and data asset classes known to the texts of scenes, under their own names:
//     static const Engine::Registered<Wheel> registered;
template <class... T>
struct Registered {
    Registered() { (Type::Register(TypeOf<T>()), ...); }
};

}  // namespace Engine
