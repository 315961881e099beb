#pragma once
#include "engine/base/ref.h"
#include "engine/math/vec.h"

namespace Engine {

class Camera;
class SceneObject;

// What the pointer hooks of components are told. Screen points are pixels from the lower left corner.
struct PointerEvent {
    int pointer = 0;  // the finger; -1, -2, -3 for the mouse's buttons
    Vec2 screen;
    Vec2 pressScreen;  // where it went down
    Vec2 delta;        // what it has moved by since the last event
    Vec3 world;        // on the plane of the touched object
    Vec3 pressWorld;
    Ref<Camera> camera;             // through which it was hit
    Ref<SceneObject> pressed;       // what took the press
    Ref<SceneObject> dragged;       // what is being dragged, for drops
    Ref<SceneObject> hit;           // the topmost thing under the pointer now
    bool usesDragThreshold = true;  // OnPotentialDrag may switch it off: the drag then begins with the first move
    Vec2 dragWays{1, 1};            // OnPotentialDrag may make one 0: a finger that slides that way only taps
    bool isAlone = true;            // no other finger was about to click it, too: two of them touch it once
    bool isDragging = false;
    bool isCancelled = false;  // the finger didn't let go by itself: a call came in, another window took over
    double time = 0;           // unscaled, when the press began
};

}  // namespace Engine
