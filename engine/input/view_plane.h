#pragma once
#include "engine/math/matrix.h"

namespace Engine {

class Camera;

// Between the screen and the world. Without a camera things are seen as overlay canvases are then: see Camera::ViewOf.

// Where a point of the world is seen on the screen.
Vec2 ScreenAt(const Camera* camera, Vec3 world);

// The point of the world at the depth `z` that is seen at a point of the screen.
Vec3 WorldAt(const Camera* camera, Vec2 screen, float z);
// The same on the plane of an object that may be tilted, given by its place.
Vec3 WorldAt(const Camera* camera, Vec2 screen, const Matrix& place);

}  // namespace Engine
