#pragma once
#include "engine/math/vec.h"

namespace Engine {

// A 4 x 4 transformation, stored column by column as OpenGL reads it. Angles are degrees, counter-clockwise.
struct Matrix {
    float m[16] = {1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1};

    // Scales first, then turns about z, x and y, then moves.
    static Matrix Placed(Vec3 position, Vec3 angles, Vec3 scale);
    static Matrix Orthographic(float halfWidth, float halfHeight, float near, float far);
    static Matrix Perspective(float fieldOfView, float aspect, float near, float far);

    Matrix Inverse() const;
    Vec3 Point(Vec3 p) const;      // moved, turned and scaled; divided by w where it isn't 1
    Vec3 Direction(Vec3 d) const;  // turned and scaled only
    Vec3 Position() const { return {m[12], m[13], m[14]}; }
    Vec3 Scale() const;  // the lengths of the axes; x is negative where the matrix mirrors
    Vec3 Angles() const;

    bool operator==(const Matrix&) const = default;
};

Matrix operator*(const Matrix& a, const Matrix& b);  // b acts first

}  // namespace Engine
