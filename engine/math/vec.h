/*
 * Gives the small vector types their arithmetic, all by value and nearly all usable at compile
 * time; lengths need a square root and are left out of that. Operators work on each component by
 * itself, and Dot, Length and Distance bring the components together into one number. A Vec2 turns
 * into a Vec3 by itself, with z = 0, while the way back has to be written out because it loses z.
 * Lerp works with whatever type has plus, minus and a product with a float.
 */
#pragma once
#include <cmath>

// Points, directions and sizes in two, three and four dimensions: plain values, y pointing up.
namespace Engine {

struct Vec2 {
    float x = 0, y = 0;

    static const Vec2 Zero, One, Up, Right;

    constexpr Vec2() = default;
    constexpr Vec2(float x, float y) : x(x), y(y) {}

    constexpr Vec2 operator-() const { return {-x, -y}; }
    constexpr Vec2& operator+=(Vec2 b) { return *this = {x + b.x, y + b.y}; }
    constexpr Vec2& operator-=(Vec2 b) { return *this = {x - b.x, y - b.y}; }
    constexpr Vec2& operator*=(float f) { return *this = {x * f, y * f}; }
    // Compares the floats exactly, without tolerance: results of different calculations may differ
    // in the last digit.
    constexpr bool operator==(const Vec2&) const = default;
};

constexpr Vec2 operator+(Vec2 a, Vec2 b) { return {a.x + b.x, a.y + b.y}; }
constexpr Vec2 operator-(Vec2 a, Vec2 b) { return {a.x - b.x, a.y - b.y}; }
// Scales each axis by its own factor: (2, 3) * (4, 5) is (8, 15). Dot gives the sum of these, 23.
constexpr Vec2 operator*(Vec2 a, Vec2 b) { return {a.x * b.x, a.y * b.y}; }
constexpr Vec2 operator*(Vec2 a, float f) { return {a.x * f, a.y * f}; }
constexpr Vec2 operator*(float f, Vec2 a) { return a * f; }
constexpr Vec2 operator/(Vec2 a, Vec2 b) { return {a.x / b.x, a.y / b.y}; }
constexpr Vec2 operator/(Vec2 a, float f) { return {a.x / f, a.y / f}; }
constexpr float Dot(Vec2 a, Vec2 b) { return a.x * b.x + a.y * b.y; }
inline float Length(Vec2 a) { return std::sqrt(Dot(a, a)); }
inline float Distance(Vec2 a, Vec2 b) { return Length(b - a); }

struct Vec3 {
    float x = 0, y = 0, z = 0;

    static const Vec3 Zero, One, Up, Right, Forward;

    constexpr Vec3() = default;
    // Not explicit, so that a list of two numbers serves as a Vec3 with z = 0.
    constexpr Vec3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
    constexpr Vec3(Vec2 a, float z = 0) : x(a.x), y(a.y), z(z) {}
    // Explicit, so that no z is dropped unnoticed. It also keeps mixed sums clear: a Vec2 plus a
    // Vec3 can only become a Vec3.
    constexpr explicit operator Vec2() const { return {x, y}; }

    constexpr Vec3 operator-() const { return {-x, -y, -z}; }
    constexpr Vec3& operator+=(Vec3 b) { return *this = {x + b.x, y + b.y, z + b.z}; }
    constexpr Vec3& operator-=(Vec3 b) { return *this = {x - b.x, y - b.y, z - b.z}; }
    constexpr Vec3& operator*=(float f) { return *this = {x * f, y * f, z * f}; }
    constexpr bool operator==(const Vec3&) const = default;
};

constexpr Vec3 operator+(Vec3 a, Vec3 b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
constexpr Vec3 operator-(Vec3 a, Vec3 b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
constexpr Vec3 operator*(Vec3 a, Vec3 b) { return {a.x * b.x, a.y * b.y, a.z * b.z}; }
constexpr Vec3 operator*(Vec3 a, float f) { return {a.x * f, a.y * f, a.z * f}; }
constexpr Vec3 operator*(float f, Vec3 a) { return a * f; }
constexpr Vec3 operator/(Vec3 a, float f) { return {a.x / f, a.y / f, a.z / f}; }
constexpr float Dot(Vec3 a, Vec3 b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
inline float Length(Vec3 a) { return std::sqrt(Dot(a, a)); }
inline float Distance(Vec3 a, Vec3 b) { return Length(b - a); }

// Has no constructors, so braces fill the fields in their order and those left out become 0.
struct Vec4 {
    float x = 0, y = 0, z = 0, w = 0;
    constexpr bool operator==(const Vec4&) const = default;
};

constexpr Vec4 operator+(Vec4 a, Vec4 b) { return {a.x + b.x, a.y + b.y, a.z + b.z, a.w + b.w}; }
constexpr Vec4 operator-(Vec4 a, Vec4 b) { return {a.x - b.x, a.y - b.y, a.z - b.z, a.w - b.w}; }
constexpr Vec4 operator*(Vec4 a, float f) { return {a.x * f, a.y * f, a.z * f, a.w * f}; }

// A type is not complete inside its own braces, so its constants are only declared there and get
// their values here. Being inline, they may stand in a header that many sources include.
inline constexpr Vec2 Vec2::Zero{0, 0}, Vec2::One{1, 1}, Vec2::Up{0, 1}, Vec2::Right{1, 0};
inline constexpr Vec3 Vec3::Zero{0, 0, 0}, Vec3::One{1, 1, 1}, Vec3::Up{0, 1, 0}, Vec3::Right{1, 0, 0},
    Vec3::Forward{0, 0, 1};

// The value a part of the way from a to b; t outside 0..1 goes beyond them.
template <class T>
constexpr T Lerp(T a, T b, float t) {
    // From 10 to 20, a t of 0.25 gives 12.5 and a t of 1.5 gives 25.
    return a + (b - a) * t;
}

// A NaN fails both comparisons and comes back as it is.
constexpr float Clamp01(float t) { return t < 0 ? 0 : t > 1 ? 1 : t; }

}  // namespace Engine
