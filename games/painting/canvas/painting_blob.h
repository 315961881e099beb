#pragma once
#include <functional>
#include <vector>

#include "engine/math/vec.h"

namespace Painting {

// A point of a stroke. Both parts run from 0 to 1 over the canvas, from its lower left corner.
struct PaintingBlob {
    Engine::Vec2 UV;

    bool Valid() const { return UV.x * UV.x + UV.y * UV.y >= 9.99999944e-11f; }
    static PaintingBlob Lerp(PaintingBlob a, PaintingBlob b, float t);
    bool operator==(const PaintingBlob&) const = default;
};

// How far apart the points of a stroke may lie, for the brush as it is at one of them.
using Spacing = std::function<float(PaintingBlob)>;

// What has to be stamped so that no gap stays between the last point of the frame before and those of this one.
void GetInterpolatedBlobs(const std::vector<PaintingBlob>& previous, const std::vector<PaintingBlob>& current,
                          const Spacing& spacing, std::vector<PaintingBlob>& output);

}  // namespace Painting
