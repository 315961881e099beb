#include "engine/math/ease.h"

#include <cmath>
#include <iterator>
#include <numbers>

namespace Engine {
namespace {

constexpr float Pi = std::numbers::pi_v<float>;

// How hard a curve swings past its ends. Its in-out form squeezes two swings into the same time, so each is set wider.
struct Swing {
    float overshoot;  // of the back eases
    float period;     // of the elastic ones
};

// Each family is given by its "in" curve alone: "out" is that curve turned about its middle, "in-out" is both in turn.
using Curve = float (*)(float t, Swing swing);

float Sine(float t, Swing) { return 1 - std::cos(t * Pi / 2); }
float Quad(float t, Swing) { return t * t; }
float Cubic(float t, Swing) { return t * t * t; }
float Quart(float t, Swing) { return t * t * t * t; }
float Quint(float t, Swing) { return t * t * t * t * t; }
float Expo(float t, Swing) { return std::exp2(10 * (t - 1)); }
float Circ(float t, Swing) { return 1 - std::sqrt(1 - t * t); }
float Elastic(float t, Swing swing) {
    return -std::exp2(10 * (t - 1)) * std::sin((t - 1 - swing.period / 4) * 2 * Pi / swing.period);
}
float Back(float t, Swing swing) { return t * t * ((swing.overshoot + 1) * t - swing.overshoot); }

// Four hops, each twice as long and four times as high as the one before.
float Bounce(float t, Swing) {
    const float fromEnd = 1 - t;
    const auto hop = [&](float middle, float floor) {
        const float x = fromEnd - middle / 2.75f;
        return 1 - (7.5625f * x * x + floor);
    };
    if (fromEnd < 1 / 2.75f) return hop(0, 0);
    if (fromEnd < 2 / 2.75f) return hop(1.5f, 0.75f);
    if (fromEnd < 2.5f / 2.75f) return hop(2.25f, 0.9375f);
    return hop(2.625f, 0.984375f);
}

constexpr Curve Families[] = {Sine, Quad, Cubic, Quart, Quint, Expo, Circ, Elastic, Back, Bounce};
static_assert(int(Ease::InOutBounce) == int(Ease::InSine) + 3 * std::size(Families) - 1);

}  // namespace

float Eased(Ease ease, float t, float overshoot) {
    if (t <= 0) return 0;
    if (t >= 1) return 1;
    if (ease == Ease::Linear) return t;
    if (ease < Ease::InSine || ease > Ease::InOutBounce) ease = Ease::OutQuad;

    const int place = int(ease) - int(Ease::InSine);
    const Curve in = Families[place / 3];
    const Swing swing{overshoot, 0.3f}, wide{overshoot * 1.525f, 0.45f};
    switch (place % 3) {
        case 0: return in(t, swing);
        case 1: return 1 - in(1 - t, swing);
        default: return t < 0.5f ? in(2 * t, wide) / 2 : 1 - in(2 - 2 * t, wide) / 2;
    }
}

}  // namespace Engine
