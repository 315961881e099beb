#pragma once
#include "engine/math/vec.h"

namespace Engine {

// How a limb lags behind when the joint that it hangs on is moved about, and swings until it is at rest again.
class Dangle {
public:
    // `joint` is where it hangs and `limb` where it points, both in the world. Returns the angle that it is turned by.
    float Swing(Vec2 joint, Vec2 limb, float looseness, float seconds);

private:
    Vec2 _joint, _velocity;
    float _angle = 0, _turning = 0;
    int _seen = 0;  // places; it takes two to know a velocity
};

}  // namespace Engine
