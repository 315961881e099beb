#pragma once
#include <optional>

#include "engine/math/box.h"
#include "engine/scene/component.h"

namespace Engine {

class Camera;

// What an object takes over from the canvases, groups and masks on it and above it.
struct Surroundings {
    // Sorted by these two among its neighbours; everything inside stays together.
    struct AsOne {
        int layer = 0;  // SortingLayers::IndexOf
        int order = 0;
        bool isAtRoot = false;  // leaves the groups around it
    };
    enum class Cut { None, ToSeen, ToUnseen };

    bool isShown = true;
    float alpha = 1;
    bool takesTouches = true;                    // false: touches go through to what lies behind
    Box clip{{-1e30f, -1e30f}, {1e30f, 1e30f}};  // in the world: nothing is seen or touched outside
    bool isOverlay = false;                      // drawn after all cameras
    Camera* camera = nullptr;                    // the only one that shows it; null: each that sees its layer

    // Set by a component for its object:
    std::optional<AsOne> asOne;  // sorted as one thing with everything below it
    Cut cut = Cut::None;         // what lies below is cut to the shape of its own pictures, which are seen or unseen

private:
    friend class SceneView;
    int _group = 0;
    int _mask = -1;
};

// A component that changes how its object and everything below it are drawn and touched: a canvas, a group, a mask. It
// is asked in every frame, from the outermost to the innermost.
class Grouping : public Component {
public:
    static constexpr Hook Role = Hook::Groups;

    virtual void Apply(Surroundings& below) const = 0;
    virtual void ApplyDisabled(Surroundings&) const {}  // in its place while it is switched off

    // Whether what lies below may react to touches. Nothing: as those around this one say.
    virtual std::optional<bool> AllowsTouches() const { return {}; }
    // What all of them around an object say together.
    static bool Allows(const SceneObject& object);
};

}  // namespace Engine
