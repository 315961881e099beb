/*
 * Fills the way between two places of a finger with points, each one spacing after the last, and
 * ends on the goal itself.
 */
#include "games/painting/canvas/painting_blob.h"

#include <algorithm>

namespace Painting {

using Engine::Distance;

static constexpr int MAX_LOOP_COUNT = 1024;  // no stroke may cost more than this in a frame

PaintingBlob PaintingBlob::Lerp(PaintingBlob a, PaintingBlob b, float t) {
    // The loop below can ask for more than 1; the clamp then keeps the point on the goal.
    return {a.UV + (b.UV - a.UV) * std::clamp(t, 0.f, 1.f)};
}

void GetInterpolatedBlobs(const std::vector<PaintingBlob>& previous, const std::vector<PaintingBlob>& current,
                          const Spacing& spacing, std::vector<PaintingBlob>& output) {
    output.clear();
    for (const PaintingBlob& goal : current) {
        if (previous.empty()) return output.push_back(goal);  // the first frame of a stroke
        const PaintingBlob start = previous.back();
        const float distance = Distance(start.UV, goal.UV);
        float step = spacing(start), covered = 0;
        PaintingBlob point = start;
        // The covered distance is one point behind: a way of 0.1 in steps of 0.03 gives 0.03,
        // 0.06, 0.09, then 0.12 / 0.1, clamped to the goal. The spacing must be above 0, or two
        // equal places would divide by 0.
        for (int left = MAX_LOOP_COUNT - 1; left > 0 && distance - covered >= step; --left) {
            covered = Distance(start.UV, point.UV);
            point = PaintingBlob::Lerp(start, goal, (step + covered) / distance);
            output.push_back(point);
            step = spacing(point);
        }
        output.push_back(goal);
    }
}

}  // namespace Painting
