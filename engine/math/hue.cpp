#include "engine/math/hue.h"

#include <algorithm>
#include <cmath>

namespace Engine {

Color ColorOfHue(float hue, float saturation, float value) {
    // Each part rises, stays and falls again along the circle, a third of it apart from the next.
    const auto part = [&](float start) {
        const float way = 6 * (hue + start - std::floor(hue + start));
        return value * (1 - saturation * std::clamp(std::min(way, 4 - way), 0.f, 1.f));
    };
    return {part(5 / 6.f), part(3 / 6.f), part(1 / 6.f)};
}

}  // namespace Engine
