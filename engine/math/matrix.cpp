/*
 * Builds placements and camera projections, combines and inverts them, and takes placements apart
 * again. The first three columns are the axes and the fourth is the position; the last entry of
 * each column feeds w, which Point divides by, while Direction and Bounds leave it out. Scale and
 * Angles both rest on Depth, so they agree on which way z points and on where a mirroring is put;
 * changing one alone would break the way back through Placed.
 */
#include "engine/math/matrix.h"

#include <algorithm>
#include <cmath>

#include "engine/math/angle.h"

namespace Engine {
namespace {

constexpr Vec3 Cross(Vec3 a, Vec3 b) { return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x}; }

struct Turn {
    float sin, cos;
    // In double, so that a quarter turn leaves no visible rest.
    explicit Turn(double degrees) : sin(float(std::sin(Radians(degrees)))), cos(float(std::cos(Radians(degrees)))) {}
};

float Arc(float y, float x) { return float(Degrees(std::atan2(double(y), double(x)))); }

}  // namespace

// Each axis is written out as the product of the three turns, which saves multiplying matrices.
// With 90 degrees about z alone, right becomes (0, 1, 0) and up (-1, 0, 0).
Matrix Matrix::Placed(Vec3 position, Vec3 angles, Vec3 scale) {
    const Turn x(angles.x), y(angles.y), z(angles.z);
    const Vec3 right =
        Vec3(y.cos * z.cos + y.sin * x.sin * z.sin, x.cos * z.sin, y.cos * x.sin * z.sin - y.sin * z.cos) * scale.x;
    const Vec3 up =
        Vec3(y.sin * x.sin * z.cos - y.cos * z.sin, x.cos * z.cos, y.sin * z.sin + y.cos * x.sin * z.cos) * scale.y;
    const Vec3 depth = Vec3(y.sin * x.cos, -x.sin, y.cos * x.cos) * scale.z;
    return {{right.x, right.y, right.z, 0, up.x, up.y, up.z, 0,  //
             depth.x, depth.y, depth.z, 0, position.x, position.y, position.z, 1}};
}

Matrix Matrix::Orthographic(float halfWidth, float halfHeight, float near, float far) {
    const float range = far - near;
    // With near 1 and far 3, z is scaled by 1 and moved by -2, so 1 becomes -1 and 3 becomes 1.
    return {{1 / halfWidth, 0, 0, 0, 0, 1 / halfHeight, 0, 0, 0, 0, 2 / range, 0, 0, 0, -(far + near) / range, 1}};
}

Matrix Matrix::Perspective(float fieldOfView, float aspect, float near, float far) {
    const float height = float(1 / std::tan(Radians(double(fieldOfView)) / 2)), range = far - near;
    // The 1 that ends the third column copies z into w, so the division shrinks what is far. With
    // near 1 and far 3, depth 3 gives (2 * 3 - 3) / 3 = 1.
    return {{height / aspect, 0, 0, 0, 0, height, 0, 0,  //
             0, 0, (far + near) / range, 1, 0, 0, -2 * far * near / range, 0}};
}

// By the 2 x 2 determinants of the upper and the lower half, in double: a float's own digits all stay right.
Matrix Matrix::Inverse() const {
    const auto minor = [this](int row, int a, int b) {
        return double(m[a * 4 + row]) * m[b * 4 + row + 1] - double(m[b * 4 + row]) * m[a * 4 + row + 1];
    };
    const double u01 = minor(0, 0, 1), u02 = minor(0, 0, 2), u03 = minor(0, 0, 3);
    const double u12 = minor(0, 1, 2), u13 = minor(0, 1, 3), u23 = minor(0, 2, 3);
    const double l01 = minor(2, 0, 1), l02 = minor(2, 0, 2), l03 = minor(2, 0, 3);
    const double l12 = minor(2, 1, 2), l13 = minor(2, 1, 3), l23 = minor(2, 2, 3);
    const double size = u01 * l23 - u02 * l13 + u03 * l12 + u12 * l03 - u13 * l02 + u23 * l01;
    // The 1 in the corner keeps w at 1, so Point yields the origin instead of dividing by zero.
    if (size == 0) return {{0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 1}};

    // One entry of the inverse: a 3 x 3 determinant, expanded along a row of one half with the 2 x
    // 2 determinants of the other. The products stay in double and are rounded once, at the end.
    const auto part = [&](int row, int a, double la, int b, double lb, int c, double lc) {
        return float((m[a * 4 + row] * la - m[b * 4 + row] * lb + m[c * 4 + row] * lc) / size);
    };
    return {{
        part(1, 1, l23, 2, l13, 3, l12),
        -part(1, 0, l23, 2, l03, 3, l02),
        part(1, 0, l13, 1, l03, 3, l01),
        -part(1, 0, l12, 1, l02, 2, l01),
        -part(0, 1, l23, 2, l13, 3, l12),
        part(0, 0, l23, 2, l03, 3, l02),
        -part(0, 0, l13, 1, l03, 3, l01),
        part(0, 0, l12, 1, l02, 2, l01),
        part(3, 1, u23, 2, u13, 3, u12),
        -part(3, 0, u23, 2, u03, 3, u02),
        part(3, 0, u13, 1, u03, 3, u01),
        -part(3, 0, u12, 1, u02, 2, u01),
        -part(2, 1, u23, 2, u13, 3, u12),
        part(2, 0, u23, 2, u03, 3, u02),
        -part(2, 0, u13, 1, u03, 3, u01),
        part(2, 0, u12, 1, u02, 2, u01),
    }};
}

Vec3 Matrix::Point(Vec3 p) const {
    const Vec3 moved = Direction(p) + Position();
    const float w = m[3] * p.x + m[7] * p.y + m[11] * p.z + m[15];
    return w == 1 ? moved : moved / w;
}

Vec3 Matrix::Direction(Vec3 d) const { return Axis(0) * d.x + Axis(1) * d.y + Axis(2) * d.z; }

Box Matrix::Bounds(const Box& box) const {
    // The sorting below would turn the crossed corners of an empty box into a huge one.
    if (box.IsEmpty()) return {};
    const Vec2 right = Vec2(Axis(0)), up = Vec2(Axis(1)), origin = Vec2(Position());
    const Vec2 left = right * box.min.x, far = right * box.max.x, low = up * box.min.y, high = up * box.max.y;
    // The extremes of the two axes add up independently, so no corner has to be visited. A quarter
    // turn takes the box from (0, 0) to (2, 1) to the one from (-1, 0) to (0, 2).
    return {{std::min(left.x, far.x) + std::min(low.x, high.x) + origin.x,
             std::min(left.y, far.y) + std::min(low.y, high.y) + origin.y},
            {std::max(left.x, far.x) + std::max(low.x, high.x) + origin.x,
             std::max(left.y, far.y) + std::max(low.y, high.y) + origin.y}};
}

// Where z points to. Flat things keep a sense of depth: without one of its own, z is upright to the other two axes.
Vec3 Matrix::Depth() const {
    if (Axis(2) != Vec3::Zero) return Axis(2);
    const Vec3 upright = Cross(Axis(0), Axis(1));
    if (upright == Vec3::Zero) return Vec3::Forward;
    // Kept towards positive z, so that a mirrored flat thing shows up as a negative x scale and
    // not as one turned round.
    return upright.z < 0 ? -upright : upright;
}

Vec3 Matrix::Scale() const {
    // A mirroring in y is also booked on x: a scale of (1, -1, 1) comes back as (-1, 1, 1) with a
    // half turn about z, which is the same matrix.
    const bool mirrors = Dot(Cross(Axis(0), Axis(1)), Depth()) < 0;
    return {mirrors ? -Length(Axis(0)) : Length(Axis(0)), Length(Axis(1)), Length(Axis(2))};
}

Vec3 Matrix::Angles() const {
    const Vec3 depth = Depth();
    // Placed makes depth (sin y * cos x, -sin x, cos y * cos x) times its scale. The hypotenuse is
    // never negative, so x stays within -90 to 90.
    const float x = Arc(-depth.y, std::hypot(depth.x, depth.z)), y = Arc(depth.x, depth.z);
    // What is left when these two turns are taken back is the turn about z; y tells it, as only x may be mirrored.
    const Matrix turned = Placed({}, {x, y, 0}, Vec3::One);
    // With a y scale of 0 there is no up axis to measure, so one is made at right angles to the
    // other two.
    const Vec3 up = Axis(1) == Vec3::Zero ? Cross(depth, Axis(0)) : Axis(1);
    return {x, y, Arc(-Dot(up, turned.Axis(0)), Dot(up, turned.Axis(1)))};
}

Matrix operator*(const Matrix& a, const Matrix& b) {
    Matrix product;
    for (int column = 0; column < 16; column += 4) {
        for (int row = 0; row < 4; ++row) {
            // Each column of the product is `a` applied to that column of `b`.
            product.m[column + row] = a.m[row] * b.m[column] + a.m[row + 4] * b.m[column + 1] +
                                      a.m[row + 8] * b.m[column + 2] + a.m[row + 12] * b.m[column + 3];
        }
    }
    return product;
}

}  // namespace Engine
