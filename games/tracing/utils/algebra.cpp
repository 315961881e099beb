/*
 * Pure reckoning for points on lines and curves and for rows of letters; only the pointer's place
 * is read from outside.
 */
#include "games/tracing/utils/algebra.h"

#include <algorithm>

#include "engine/input/input.h"

namespace Games::Utils {

using namespace Engine;

Vec2 Algebra::GetLinearPosition(float t, Vec2 a, Vec2 b) { return Lerp(a, b, Clamp01(t)); }

Vec2 Algebra::GetCubicBezierPosition(float t, Vec2 start, Vec2 end, Vec2 apexA, Vec2 apexB) {
    const float rest = 1 - t;
    // The four weights add up to 1: at t = 0.5 they are 1/8, 3/8, 3/8 and 1/8. Unlike on the line,
    // t isn't clamped.
    return rest * rest * rest * start + 3 * rest * rest * t * apexA + 3 * rest * t * t * apexB + t * t * t * end;
}

Vec2 Algebra::FindNearestPointOnLine(Vec2 p, Vec2 a, Vec2 b) {
    const Vec2 way = b - a;
    // A line without length would mean a division by 0.
    if (Dot(way, way) < 1e-10f) return b;
    // Clamping keeps the result between the ends: for a line from 0, 0 to 4, 0 the point 5, 2
    // gives 20/16, and so b.
    return GetLinearPosition(Dot(p - a, way) / Dot(way, way), a, b);
}

float Algebra::GetRequiredWidthForLetters(const std::vector<std::string>& letters, float padding,
                                          float singleLetterWidth, float doubleLetterWidth) {
    // Without this, size() - 1 would wrap round to a huge number.
    if (letters.empty()) return 0;
    float width = padding * float(letters.size() - 1);
    for (const std::string& letter : letters) {
        width += letter.size() == 1 ? singleLetterWidth : letter.size() == 2 ? doubleLetterWidth : 0;
    }
    return width;
}

Vec3 Algebra::GetInitialPositionOnCenteredRow(Vec3 center, float widthOfRow, float widthOfFirstElement) {
    return {center.x - 0.5f * widthOfRow + 0.25f * widthOfFirstElement, center.y, center.z};
}

Vec3 Algebra::GetInputScreenToWorldPosition(const Camera& camera, float zDepth) {
    return camera.ToWorld(Input::PointerPosition(), zDepth);
}

}  // namespace Games::Utils
