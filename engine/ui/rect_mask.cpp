/*
 * Shrinks the clip box passed down to its overlap with the object's own world rectangle, so nested
 * masks can only narrow it; without a Rect it stays untouched.
 */
#include "engine/ui/rect_mask.h"

#include <algorithm>

#include "engine/ui/rect.h"

namespace Engine {
namespace {

const Registered<RectMask> registered;

}  // namespace

void RectMask::Apply(Surroundings& below) const {
    const Rect* rect = Get<Rect>();
    if (!rect) return;
    const Box area = rect->WorldArea();
    Box& clip = below.clip;
    clip.min = {std::max(clip.min.x, area.min.x), std::max(clip.min.y, area.min.y)};
    clip.max = {std::min(clip.max.x, area.max.x), std::min(clip.max.y, area.max.y)};
}

}  // namespace Engine
