/*
 * Treats a shape as a polygon grown by `rounding` on all sides. Contains() asks Nearest(), which
 * returns a point inside the grown shape unchanged.
 */
#include "engine/input/shape.h"

namespace Engine {
namespace {

Vec2 NearestOnEdge(Vec2 a, Vec2 b, Vec2 point) {
    const Vec2 edge = b - a;
    const float length = Dot(edge, edge);
    // `length` is squared, so the quotient is the share of the edge, 0 at a and 1 at b.
    return length > 0 ? a + edge * Clamp01(Dot(point - a, edge) / length) : a;
}

bool IsInPolygon(std::span<const Vec2> corners, Vec2 point) {
    bool isInside = false;
    Vec2 a = corners.back();
    for (const Vec2 b : corners) {
        const bool crosses = (a.y > point.y) != (b.y > point.y);
        // Each edge crossed to the right of the point flips the answer, so an odd number means
        // inside.
        if (crosses && point.x < a.x + (point.y - a.y) / (b.y - a.y) * (b.x - a.x)) isInside = !isInside;
        a = b;
    }
    return isInside;
}

}  // namespace

bool Shape::Contains(Vec2 point) const { return !corners.empty() && Nearest(point) == point; }

Vec2 Shape::Nearest(Vec2 point) const {
    if (corners.empty() || IsInPolygon(corners, point)) return point;
    Vec2 nearest = corners.front();
    Vec2 a = corners.back();
    for (const Vec2 b : corners) {
        const Vec2 candidate = NearestOnEdge(a, b, point);
        if (Distance(candidate, point) < Distance(nearest, point)) nearest = candidate;
        a = b;
    }
    const float distance = Distance(nearest, point);
    // With a rounding of 2 and a distance of 8, the result lies a quarter of the way out.
    return distance <= rounding ? point : nearest + (point - nearest) * (rounding / distance);
}

Box Shape::Bounds() const {
    Box box;
    for (const Vec2 corner : corners) box = box.Grown(corner);
    if (!corners.empty()) box = {box.min - Vec2(rounding, rounding), box.max + Vec2(rounding, rounding)};
    return box;
}

}  // namespace Engine
