#pragma once
#include <algorithm>
#include <array>

#include "engine/math/vec.h"

namespace Engine {

// An upright rectangle, given by its lower left and upper right corners. A default one is empty: it holds no point,
// and growing it to a point makes it that point.
struct Box {
    Vec2 min{1e30f, 1e30f}, max{-1e30f, -1e30f};

    static constexpr Box Around(Vec2 center, Vec2 size) { return {center - size * 0.5f, center + size * 0.5f}; }

    constexpr bool IsEmpty() const { return min.x > max.x || min.y > max.y; }
    constexpr Vec2 Size() const { return IsEmpty() ? Vec2::Zero : max - min; }
    constexpr Vec2 Center() const { return (min + max) * 0.5f; }
    // Around it from the lower left one: then the upper left, upper right and lower right one.
    constexpr std::array<Vec2, 4> Corners() const { return {min, Vec2(min.x, max.y), max, Vec2(max.x, min.y)}; }
    constexpr bool Contains(Vec2 p) const { return p.x >= min.x && p.x <= max.x && p.y >= min.y && p.y <= max.y; }
    constexpr bool Overlaps(const Box& b) const {
        return min.x <= b.max.x && b.min.x <= max.x && min.y <= b.max.y && b.min.y <= max.y;
    }
    constexpr Box Grown(Vec2 p) const {
        return {{std::min(min.x, p.x), std::min(min.y, p.y)}, {std::max(max.x, p.x), std::max(max.y, p.y)}};
    }
    constexpr Box Grown(const Box& b) const { return b.IsEmpty() ? *this : Grown(b.min).Grown(b.max); }
    constexpr Vec2 Nearest(Vec2 p) const { return {std::clamp(p.x, min.x, max.x), std::clamp(p.y, min.y, max.y)}; }
    constexpr bool operator==(const Box&) const = default;
};

}  // namespace Engine
