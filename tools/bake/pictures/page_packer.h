#pragma once
#include <vector>

namespace Bake {

struct Area {
    int width = 0, height = 0;
    bool isAlone = false;        // wants a page of its own
    int page = 0, x = 0, y = 0;  // the place that it is given
};

struct PageSize {
    static constexpr int Largest = 2048;  // in both directions, of a shared page
    int width = 0, height = 0;
};

// Gives each area a place on as few pages as it can, and returns these.
std::vector<PageSize> Pack(std::vector<Area>& areas);

}  // namespace Bake
