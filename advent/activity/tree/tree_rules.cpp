/*
 * Holds the sums behind decorating a tree: tray scrolling, bauble size, and keeping a bauble
 * inside the outline. A point outside is moved to the nearest edge and then a little towards the
 * middle.
 */
#include "advent/activity/tree/tree_rules.h"

#include <algorithm>
#include <limits>

using Engine::Clamp01;
using Engine::Length;
using Engine::Vec2;

namespace TC::World::Game::AdventCalendar::AdventTreeRules {

// Content of 10 in a view of 4 can scroll by 6, so an item at 3 gives 0.5, and one beyond 6 gives
// 1.
float ScrollToShow(float itemLeft, float contentWidth, float viewportWidth) {
    return contentWidth > viewportWidth ? Clamp01(itemLeft / (contentWidth - viewportWidth)) : 0;
}

bool SendsToTray(bool isPlaced, bool isReleasedAway) { return isReleasedAway || !isPlaced; }
bool DoneShows(int placed, int collected) { return placed > 0 || collected <= 0; }

float BaubleScale(float heightAtUnitScale, float targetHeight) {
    return heightAtUnitScale > 0 && targetHeight > 0 ? targetHeight / heightAtUnitScale : 1;
}

// The mean of the corners, not of the area, so many corners on one side pull it there.
Vec2 Centre(const Polygon& polygon) {
    Vec2 sum;
    for (const Vec2 corner : polygon) sum += corner;
    return polygon.empty() ? sum : sum / float(polygon.size());
}

Vec2 ClampInside(const Polygon& polygon, Vec2 point, float inset) {
    if (polygon.size() < 3 || Contains(polygon, point)) return point;

    Vec2 nearest;
    float squaredDistance = std::numeric_limits<float>::infinity();
    for (std::size_t i = 0; i < polygon.size(); ++i) {
        // The remainder joins the last corner to the first and so closes the outline.
        const Vec2 onEdge = NearestOnSegment(polygon[i], polygon[(i + 1) % polygon.size()], point);
        const Vec2 way = onEdge - point;
        if (Dot(way, way) >= squaredDistance) continue;
        nearest = onEdge;
        squaredDistance = Dot(way, way);
    }

    const Vec2 centre = Centre(polygon);
    const Vec2 inwards = centre - nearest;
    const float depth = Length(inwards);
    // The inset stops at the centre, however large it is. With no depth the point is on the centre
    // already, and dividing would fail.
    const Vec2 moved = depth > 0 ? nearest + inwards * (std::clamp(inset, 0.f, depth) / depth) : nearest;
    // Where the outline is very thin, that may lead out of it again.
    return !Contains(polygon, moved) && Contains(polygon, centre) ? (moved + centre) * 0.5f : moved;
}

}  // namespace TC::World::Game::AdventCalendar::AdventTreeRules
