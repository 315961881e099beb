#pragma once
#include "engine/math/vec.h"

namespace Hub {

// How large the pictures of a menu are, and how high is what stands above them. A child sees everything at once, as
// large as the screen allows; only where there are too many rows for that do they scroll.
struct MenuFit {
    float pictures = 1;  // times their own size
    float sign = 0;

    struct Content {
        int rows = 0, longestRow = 0;
        Engine::Vec2 picture;  // each has this size of its own
        Engine::Vec2 margin;   // around a row's pictures: left and right together, above and below together
        float spacing = 0;     // between two of them
    };
    static MenuFit For(Engine::Vec2 screen, const Content& content);
};

}  // namespace Hub
