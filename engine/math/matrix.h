#pragma once
#include "engine/math/box.h"

namespace Engine {

// A 4 x 4 transformation, stored column by column as OpenGL reads it. Angles are degrees, counter-clockwise.
struct Matrix {
    float m[16] = {1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1};

    // Scales first, then turns about z, x and y, then moves.
    static Matrix Placed(Vec3 position, Vec3 angles, Vec3 scale);

    // What a camera sees that looks along z: the field of view is in degrees from top to bottom, the aspect is the
    // width for a height of 1. Depths from `near` to `far` become -1 to 1.
    static Matrix Orthographic(float halfWidth, float halfHeight, float near, float far);
    static Matrix Perspective(float fieldOfView, float aspect, float near, float far);

    // A matrix that flattens (a scale of 0) has none: this one then takes every point to the origin.
    Matrix Inverse() const;
    Vec3 Point(Vec3 p) const;          // moved, turned and scaled; divided by w where it isn't 1
    Vec3 Direction(Vec3 d) const;      // turned and scaled only
    Box Bounds(const Box& box) const;  // the upright box around it, moved, turned and scaled; none around an empty one
    Vec3 Position() const { return {m[12], m[13], m[14]}; }

    // Placed(Position(), Angles(), Scale()) gives the matrix again, unless it is slanted.
    Vec3 Scale() const;  // the lengths of the axes; x is negative where the matrix mirrors
    Vec3 Angles() const;

    bool operator==(const Matrix&) const = default;

private:
    Vec3 Axis(int column) const { return {m[column * 4], m[column * 4 + 1], m[column * 4 + 2]}; }
    Vec3 Depth() const;
};

Matrix operator*(const Matrix& a, const Matrix& b);  // b acts first

}  // namespace Engine
