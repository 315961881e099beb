#pragma once
#include <vector>

namespace Bake {

struct Area {
    int width = 0, height = 0;
    int page = 0, x = 0, y = 0;  // where it has found its place
};

// Gives all areas a place on as few pages as it can. Pages are at most `side` wide and high.
void Pack(std::vector<Area>& areas, int side);

}  // namespace Bake
