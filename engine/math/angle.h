#pragma once
#include <numbers>

// Angles are degrees. Who asks for a sine, or gets an arc, has to do with radians.
namespace Engine {

template <class T>
constexpr T Radians(T degrees) {
    return degrees * (std::numbers::pi_v<T> / 180);
}

template <class T>
constexpr T Degrees(T radians) {
    return radians / (std::numbers::pi_v<T> / 180);
}

}  // namespace Engine
