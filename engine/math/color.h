/*
 * Holds a colour as four floats; sums and products work part by part, alpha included, and are not
 * clamped to 1.
 */
#pragma once
#include <cstdint>

namespace Engine {

// A colour with straight (not premultiplied) alpha, each part from 0 to 1. Text writes it "#rrggbb" or "#rrggbbaa".
struct Color {
    float r = 1, g = 1, b = 1, a = 1;

    static const Color White, Black, Clear;

    static constexpr Color Hex(std::uint32_t rgb, float alpha = 1) {
        // 0xff8000 gives 255, 128 and 0, so about (1, 0.5, 0); bits above the lowest 24 are
        // ignored.
        const auto part = [rgb](int shift) { return float((rgb >> shift) & 255) / 255; };
        return {part(16), part(8), part(0), alpha};
    }
    constexpr Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
    constexpr bool operator==(const Color&) const = default;
};

constexpr Color operator+(Color a, Color b) { return {a.r + b.r, a.g + b.g, a.b + b.b, a.a + b.a}; }
constexpr Color operator-(Color a, Color b) { return {a.r - b.r, a.g - b.g, a.b - b.b, a.a - b.a}; }
constexpr Color operator*(Color a, Color b) { return {a.r * b.r, a.g * b.g, a.b * b.b, a.a * b.a}; }
constexpr Color operator*(Color a, float f) { return {a.r * f, a.g * f, a.b * f, a.a * f}; }

// Defined out here because Color is still incomplete inside its own braces. Clear is white, so
// that it differs from White in alpha alone.
inline constexpr Color Color::White{1, 1, 1, 1}, Color::Black{0, 0, 0, 1}, Color::Clear{1, 1, 1, 0};

}  // namespace Engine
