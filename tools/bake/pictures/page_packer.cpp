/*
 * Assigns rectangles to pages and reports how large each page must be. Areas that want to be alone
 * get the first page numbers, and the shared pages follow. The others go from highest to lowest
 * onto the first page with room, where the skyline picks the spot nearest the top. Pack keeps
 * pointers into the caller's vector and writes the places straight into it.
 */
#include "tools/bake/pictures/page_packer.h"

#include <algorithm>
#include <cmath>
#include <optional>

namespace Bake {
namespace {

// A page that fills from the top. What is taken is known by its lower edge, the skyline: steps from left to right.
class Skyline {
public:
    Skyline(int width, int height) : _width(width), _height(height), _steps{{0, 0}} {}

    // Tries the left end of each step and takes the smallest y, the leftmost among equals. Without
    // room, neither the area nor the skyline changes.
    bool Place(Area& area) {
        std::optional<std::size_t> best;
        int bestY = 0;
        for (std::size_t i = 0; i < _steps.size() && _steps[i].x + area.width <= _width; ++i) {
            const int y = FreeBelow(i, area.width);
            if (y + area.height <= _height && (!best || y < bestY)) best = i, bestY = y;
        }
        if (!best) return false;
        area.x = _steps[*best].x;
        area.y = bestY;
        Cover(*best, area);
        return true;
    }

private:
    struct Step {
        int x, y;
    };

    // An area rests on the deepest edge among all steps that it spans; gaps above it are lost.
    int FreeBelow(std::size_t first, int width) const {
        int y = 0;
        for (std::size_t i = first; i < _steps.size() && _steps[i].x < _steps[first].x + width; ++i) {
            y = std::max(y, _steps[i].y);
        }
        return y;
    }

    // Keeps the steps sorted by x without duplicates. On an empty page, an area of 30 by 20 gives
    // (0, 20), (30, 0); one of 40 by 10 at x 30 then gives (0, 20), (30, 10), (70, 0).
    void Cover(std::size_t first, const Area& area) {
        const int end = area.x + area.width;
        std::size_t last = first;
        while (last + 1 < _steps.size() && _steps[last + 1].x <= end) ++last;
        // Read before the erase: what the last covered step has left beyond the area keeps its old
        // depth.
        const Step rest{end, _steps[last].y};
        _steps.erase(_steps.begin() + std::ptrdiff_t(first), _steps.begin() + std::ptrdiff_t(last) + 1);
        _steps.insert(_steps.begin() + std::ptrdiff_t(first), {{area.x, area.y + area.height}, rest});
    }

    int _width, _height;
    std::vector<Step> _steps;
};

}  // namespace

std::vector<PageSize> Pack(std::vector<Area>& areas) {
    std::vector<PageSize> sizes;
    double sum = 0;
    int widest = 0;
    std::vector<Area*> highestFirst;
    for (Area& area : areas) {
        if (area.isAlone) {
            area.page = int(sizes.size());
            sizes.push_back({area.width, area.height});
            continue;
        }
        sum += double(area.width) * area.height;
        widest = std::max(widest, area.width);
        highestFirst.push_back(&area);
    }
    std::ranges::stable_sort(highestFirst, std::greater(), &Area::height);

    // Aims at a roughly square page with 5% to spare: four areas of 100 by 100 give 200 * 1.05 =
    // 210. The widest area must always fit.
    const int width = std::clamp(int(std::sqrt(sum) * 1.05), widest, std::max(widest, PageSize::Largest));
    const int firstShared = int(sizes.size());
    std::vector<Skyline> pages;
    for (Area* area : highestFirst) {
        std::size_t page = 0;
        while (page < pages.size() && !pages[page].Place(*area)) ++page;
        if (page == pages.size()) {
            // A new page takes any area up to PageSize::Largest high, as the width is never below
            // the widest.
            pages.emplace_back(width, PageSize::Largest).Place(*area);
            sizes.emplace_back();
        }
        area->page = firstShared + int(page);
        PageSize& size = sizes[std::size_t(area->page)];
        // Pages shrink to what is used.
        size.width = std::max(size.width, area->x + area->width);
        size.height = std::max(size.height, area->y + area->height);
    }
    return sizes;
}

}  // namespace Bake
