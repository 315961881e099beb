#pragma once
#include <span>
#include <vector>

#include "engine/math/box.h"

namespace Engine {

// A polygon is given by its corners, one after the other.
bool IsInPolygon(std::span<const Vec2> corners, Vec2 point);
Vec2 NearestOnSegment(Vec2 a, Vec2 b, Vec2 point);  // the nearest point of the straight line from a to b

// A flat area: a polygon with a rounding around it. With one corner it is a circle.
struct Shape {
    std::vector<Vec2> corners;
    float rounding = 0;

    bool Contains(Vec2 point) const;
    Vec2 Nearest(Vec2 point) const;  // the point itself where it lies inside
    Box Bounds() const;
    Shape Hull() &&;                                   // without its hollows
    bool IsNear(const Shape& other, float gap) const;  // whether no more than that lies between them
};

}  // namespace Engine
