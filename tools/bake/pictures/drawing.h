#pragma once
#include <array>
#include <string>
#include <vector>

#include "tools/bake/fingerprint.h"
#include "tools/bake/pictures/image.h"

namespace Bake {

struct Bakery;

// A picture as its author wrote it, ready to be drawn.
struct Drawing {
    std::string key;    // "meadow/sun"
    std::string group;  // what shares pages with it: "meadow", or all that belongs to one variant
    std::string file;   // as messages name it
    std::string svg;
    Fingerprint madeOf;
};

// All drawings below pictures/: one for each SVG file, for each row of a table of variants, for each entry of a
// set.json.
std::vector<Drawing> FindDrawings(Bakery& bakery);

// What a drawing looks like, without the empty space around it. Sizes and places are in pixels.
struct Picture {
    Image image;
    int width = 0, height = 0;  // with the space around it
    int left = 0, bottom = 0;   // where the image lies in it
    double pivotX = 0.5, pivotY = 0.5;
    std::array<double, 4> border{};  // left, bottom, right, top
};

// Throws std::runtime_error, which names file and line, when the drawing can't be understood.
Picture Draw(const Drawing& drawing);

}  // namespace Bake
