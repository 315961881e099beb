#pragma once
#include <vector>

#include "engine/draw/renderer.h"
#include "engine/math/vec.h"
#include "engine/scene/type.h"

namespace Engine {

class SceneObject;

constexpr Hook AnyPress = Hook::PointerDown | Hook::PointerClick;
constexpr Hook AnyTouch =
    AnyPress | Hook::PointerUp | Hook::PotentialDrag | Hook::BeginDrag | Hook::Drag | Hook::EndDrag | Hook::Drop;

// Something under a point of the screen.
struct Hit {
    SceneObject* object = nullptr;
    Camera* camera = nullptr;
    Vec3 world;  // on the object's plane
    bool isUi = false;
    int order = -1;  // the larger, the later it is drawn

    explicit operator bool() const { return object; }
};

// All that can be touched at this moment: the graphics of the UI, and objects with colliders.
class Targets {
public:
    Targets();

    std::vector<Hit> Under(Vec2 screen) const;  // the topmost first

    // What a touch there reaches: the topmost one. Colliders that nobody listens to are passed by, and so is
    // everything on `ignored`.
    Hit Top(Vec2 screen, const SceneObject* ignored = nullptr) const;
    // The same for a press. A small finger that misses a button by a little still meant it.
    Hit ForPress(Vec2 screen) const;
    // Whether a finger there still covers something whose clicks go to `handler`, whatever else rolls over it.
    bool IsOn(const SceneObject& handler, Vec2 screen) const;

private:
    std::vector<Sight> _sights;
};

}  // namespace Engine
