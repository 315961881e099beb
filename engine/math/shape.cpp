/*
 * Answers questions about flat shapes: where the nearest point is, what they cover, their hull and
 * whether two are close. Nearest carries most of it: a point inside the polygon stays, another
 * goes to the nearest outline point and from there outward by the rounding. Contains and IsNear
 * build on that answer. Outlines are closed, so the loops over edges start with the last corner as
 * the one before the first.
 */
#include "engine/math/shape.h"

#include <algorithm>

namespace Engine {

Vec2 NearestOnSegment(Vec2 a, Vec2 b, Vec2 point) {
    const Vec2 way = b - a;
    const float squaredLength = Dot(way, way);
    // Both ends are the same for a circle's one corner; the check keeps that from dividing by
    // zero.
    return squaredLength > 0 ? a + way * Clamp01(Dot(point - a, way) / squaredLength) : a;
}

// A line from the point to the right crosses the outline an odd number of times when the point is inside.
bool IsInPolygon(std::span<const Vec2> corners, Vec2 point) {
    if (corners.size() < 3) return false;
    bool isInside = false;
    Vec2 a = corners.back();
    for (const Vec2 b : corners) {
        // A corner at exactly the point's height counts as below it, so an outline passing through
        // heights 0, 1, 2 crosses height 1 once, not twice. Level edges drop out here, which keeps
        // the division below from meeting zero.
        const bool crosses = (a.y > point.y) != (b.y > point.y);
        if (crosses && point.x < a.x + (point.y - a.y) / (b.y - a.y) * (b.x - a.x)) isInside = !isInside;
        a = b;
    }
    return isInside;
}

namespace {

// Twice the area of a triangle; positive when its corners go counter-clockwise.
float Turn(Vec2 a, Vec2 b, Vec2 c) { return (b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x); }

bool DoEdgesCross(const std::vector<Vec2>& one, const std::vector<Vec2>& other) {
    Vec2 a = one.back();
    for (const Vec2 b : one) {
        Vec2 c = other.back();
        for (const Vec2 d : other) {
            // The ends of each edge must lie strictly on both sides of the other. Mere touching
            // gives 0 and is left to the corner distances in IsNear.
            if (Turn(a, b, c) * Turn(a, b, d) < 0 && Turn(c, d, a) * Turn(c, d, b) < 0) return true;
            c = d;
        }
        a = b;
    }
    return false;
}

// Mirrored ones go clockwise.
bool IsConvexBox(const std::vector<Vec2>& box) {
    const bool isMirrored = Turn(box[0], box[1], box[2]) < 0;
    for (std::size_t i = 0; i < 4; ++i) {
        const float turn = Turn(box[i], box[(i + 1) % 4], box[(i + 2) % 4]);
        if (isMirrored ? turn >= 0 : turn <= 0) return false;
    }
    return true;
}

}  // namespace

bool Shape::Contains(Vec2 point) const { return !corners.empty() && Nearest(point) == point; }

Vec2 Shape::Nearest(Vec2 point) const {
    if (corners.empty() || IsInPolygon(corners, point)) return point;
    Vec2 nearest = corners.front();
    Vec2 a = corners.back();
    for (const Vec2 b : corners) {
        const Vec2 candidate = NearestOnSegment(a, b, point);
        if (Distance(candidate, point) < Distance(nearest, point)) nearest = candidate;
        a = b;
    }
    const float distance = Distance(nearest, point);
    // With rounding 1 and distance 4 the result lies a quarter of the way from the outline to the
    // point.
    return distance <= rounding ? point : nearest + (point - nearest) * (rounding / distance);
}

Box Shape::Bounds() const {
    Box box;
    for (const Vec2 corner : corners) box = box.Grown(corner);
    if (!corners.empty()) box = {box.min - Vec2(rounding, rounding), box.max + Vec2(rounding, rounding)};
    return box;
}

// Around the corners from left to right along the bottom, then back along the top.
Shape Shape::Hull() && {
    if (corners.size() < 4 || (corners.size() == 4 && IsConvexBox(corners))) return std::move(*this);
    std::vector<Vec2> sorted = std::move(corners);
    std::ranges::sort(sorted, {}, [](Vec2 point) { return std::pair(point.x, point.y); });
    Shape hull{{}, rounding};
    std::vector<Vec2>& around = hull.corners;
    around.reserve(sorted.size() + 1);
    for (int side = 0; side < 2; ++side) {
        // Corners before this belong to the first side, and the second must not take them away
        // again.
        const std::size_t start = around.size();
        for (const Vec2 corner : sorted) {
            while (around.size() >= start + 2 && Turn(around.end()[-2], around.back(), corner) <= 0) around.pop_back();
            around.push_back(corner);
        }
        around.pop_back();  // the other side begins with it
        std::ranges::reverse(sorted);
    }
    return hull;
}

bool Shape::IsNear(const Shape& other, float gap) const {
    // Nearest already includes the rounding of a, so b's is added here. Circles of rounding 1 at x
    // = 0 and x = 3: the nearest point is at 1, 2 away from the other centre, so a gap of 1
    // suffices.
    const auto reaches = [gap](const Shape& a, const Shape& b) {
        return std::ranges::any_of(
            b.corners, [&](Vec2 corner) { return Distance(a.Nearest(corner), corner) <= b.rounding + gap; });
    };
    if (corners.empty() || other.corners.empty()) return false;
    // Two bars laid as a plus have no corner near each other, hence the test for crossing edges.
    return reaches(*this, other) || reaches(other, *this) || DoEdgesCross(corners, other.corners);
}

}  // namespace Engine
