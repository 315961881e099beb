#include "engine/figure/dangle.h"

#include <algorithm>
#include <utility>

namespace Engine {
namespace {

constexpr float stiffness = 190, damping = 9;  // a good two swings a second, gone after about half a second
constexpr float push = 200;                    // degrees a second faster, for an acceleration and a looseness of 1
constexpr float farthest = 90;                 // degrees, likewise for a looseness of 1
constexpr float jump = 2;                      // units in a frame: it was put there, not moved
constexpr float longestStep = 1 / 60.f;        // longer ones would make the spring explode

}  // namespace

float Dangle::Swing(Vec2 joint, Vec2 limb, float looseness, float seconds) {
    if (seconds <= 0) return _angle;
    const Vec2 moved = joint - std::exchange(_joint, joint);
    _seen = Length(moved) > jump ? 1 : std::min(_seen + 1, 3);
    const Vec2 velocity = _seen > 1 ? moved / seconds : Vec2();
    const Vec2 acceleration = _seen > 2 ? (velocity - _velocity) / seconds : Vec2();
    _velocity = velocity;

    const float length = std::max(Length(limb), 1e-6f);
    const float torque = (limb.y * acceleration.x - limb.x * acceleration.y) / length * push * looseness;
    for (float left = seconds; left > 0; left -= longestStep) {
        const float step = std::min(left, longestStep);
        _turning += (torque - stiffness * _angle - damping * _turning) * step;
        _angle = std::clamp(_angle + _turning * step, -farthest * looseness, farthest * looseness);
    }
    return _angle;
}

}  // namespace Engine
