#pragma once
#include <cmath>

namespace Engine {

// The nearest whole number; a half goes to the even one: 2.5 gives 2, 3.5 gives 4.
inline double RoundHalfEven(double value) { return std::nearbyint(value); }

}  // namespace Engine
