#pragma once
#include "engine/math/color.h"

namespace Engine {

class Fields;

// How a picture is shown beside its colour. All of it can change at any time; only outlines and what multiplies cost
// draw calls of their own.
struct Look {
    float saturation = 1;  // 0: grey
    float brightness = 1;
    float outline = 0;  // thickness of a line around the opaque part, in pixels
    Color outlineColor = Color::White;
    float shine = 0;          // 1: adds its light to what lies behind it instead of covering it, as sparks do
    bool multiplies = false;  // tints what lies behind it, as coloured glass does: white changes nothing

    void Describe(Fields& field);
    bool operator==(const Look&) const = default;
};

}  // namespace Engine
