#pragma once
#include "engine/math/vec.h"

namespace Engine {

class Camera;

// The point of the world at the depth `z` that is seen at a point of the screen. Without a camera it is seen as overlay
// canvases are then: see Camera::ViewOf.
Vec3 WorldAt(const Camera* camera, Vec2 screen, float z);

}  // namespace Engine
