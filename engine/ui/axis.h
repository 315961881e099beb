#pragma once
#include "engine/math/vec.h"

namespace Engine {

// Layouts do the same along both directions: 0 is x, 1 is y.
constexpr float& Along(Vec2& value, int axis) { return axis == 0 ? value.x : value.y; }
constexpr float Along(const Vec2& value, int axis) { return axis == 0 ? value.x : value.y; }

}  // namespace Engine
