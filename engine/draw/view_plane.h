#pragma once
#include "engine/math/matrix.h"
#include "engine/math/shape.h"

namespace Engine {

class Camera;
class SceneObject;

// Between the screen and the world. Without a camera things are seen as overlay canvases are then: see Camera::ViewOf.

// Where a point of the world is seen on the screen.
Vec2 ScreenAt(const Camera* camera, Vec3 world);

// The point of the world at the depth `z` that is seen at a point of the screen.
Vec3 WorldAt(const Camera* camera, Vec2 screen, float z);
// The same on the plane of an object that may be tilted, given by its place.
Vec3 WorldAt(const Camera* camera, Vec2 screen, const Matrix& place);

// What a camera shows of the plane at the depth `z`: a shape without corners where it shows nothing.
Shape ViewAt(const Camera& camera, float z);
// Whether a picture on an object or below it is in the view of some camera.
bool IsInView(const SceneObject& object);

}  // namespace Engine
