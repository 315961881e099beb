#pragma once
#include <cstdint>
#include <span>
#include <vector>

#include "engine/math/vec.h"

namespace Engine {

// A straight piece of the outline of a shape.
struct Edge {
    Vec2 from, to;
};

// For each pixel how far its middle is from the edge of a shape: 255 at `range` pixels inside or more, 0 at `range`
// outside, the edge itself between 127 and 128. The lowest row comes first. Outlines may overlap.
std::vector<std::uint8_t> DistancesTo(std::span<const Edge> edges, int width, int height, float range);

}  // namespace Engine
