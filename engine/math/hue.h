#pragma once
#include "engine/math/color.h"

namespace Engine {

// A colour by its place on the circle of colours, from 0 (red) over green and blue to 1 (red again).
Color ColorOfHue(float hue, float saturation = 1, float value = 1);

}  // namespace Engine
