#pragma once
#include <cstdint>
#include <string>
#include <string_view>

namespace Engine {

class Component;
class DataAsset;

// The hooks that a component class overrides, and the roles that engine modules look for.
enum class Hook : std::uint32_t {
    FirstFrame = 1 << 0,
    FixedStep = 1 << 1,
    Update = 1 << 2,
    LateUpdate = 1 << 3,
    PointerDown = 1 << 4,
    PotentialDrag = 1 << 5,
    BeginDrag = 1 << 6,
    Drag = 1 << 7,
    PointerUp = 1 << 8,
    PointerClick = 1 << 9,
    Drop = 1 << 10,
    EndDrag = 1 << 11,
    Meet = 1 << 12,
    Part = 1 << 13,
    Seen = 1 << 14,
    // Roles: a base class claims one by `static constexpr Hook Role = Hook::...;`
    Draws = 1 << 16,     // shows something: Drawable
    Groups = 1 << 17,    // changes how everything below it is drawn or touched: canvases, groups, masks
    Lays = 1 << 18,      // takes part in the layout of the UI
    Collides = 1 << 19,  // an area that can be pressed
    None = 0,
};
constexpr Hook operator|(Hook a, Hook b) { return Hook(std::uint32_t(a) | std::uint32_t(b)); }
constexpr bool Has(Hook set, Hook hook) { return std::uint32_t(set) & std::uint32_t(hook); }

// A class that the texts of scenes and data assets can name. The full name has points ("Hub.MainMenu"); the short one
// ("MainMenu") serves as long as only one class has it.
struct Type {
    std::string name;
    Component* (*createComponent)() = nullptr;
    DataAsset* (*createAsset)() = nullptr;
    Hook hooks = Hook::None;
    int order = 0;
    bool (*isRegistered)() = nullptr;  // of a scene singleton: whether it has its instance

    std::string_view ShortName() const { return std::string_view(name).substr(name.rfind('.') + 1); }

    // Null when nothing or more than one thing has this name; `problem` then says which.
    static const Type* Find(std::string_view name, std::string* problem = nullptr);
    static void Register(const Type& type);
};

// The type of a component or data asset class; registered.h makes it.
template <class T>
const Type& TypeOf();

}  // namespace Engine
