#pragma once
#include <algorithm>
#include <array>

#include "tools/bake/pictures/image.h"

namespace Bake {

// What a drawing looks like, without the empty space around it. All lengths are pixels.
struct Picture {
    // A large picture has a page of its own.
    bool IsLarge() const { return std::max(visibleWidth, visibleHeight) > 1024; }

    // Keeps neighbours on a page out when the picture is scaled. A large one needs a pixel for its edge to run out.
    int Margin() const { return IsLarge() ? 1 : 4; }

    Image image;  // the visible part with its margin
    int width = 0, height = 0;
    int left = 0, bottom = 0, visibleWidth = 0, visibleHeight = 0;
    double pivotX = 0.5, pivotY = 0.5;  // from the lower left, 0 to 1
    std::array<double, 4> border{};     // left, bottom, right, top
};

}  // namespace Bake
