/*
 * Turns the alpha of an image into one simple polygon for hit tests. Each column is first reduced
 * to its span from the first to the last opaque row, so holes and gaps within a column are filled.
 * The spans are then widened, joined into a lower and an upper chain, and thinned point by point
 * until few enough are left.
 */
#include "tools/bake/pictures/outline.h"

#include <algorithm>
#include <cmath>

using Engine::Vec2;

namespace Bake {
namespace {

constexpr std::size_t MostPoints = 24;
constexpr int Generosity = 3;     // pixels around what is opaque
constexpr int OpaqueFrom = 0x60;  // shadows and glows can't be touched

struct Span {
    int top = 0, bottom = 0;  // the first opaque row and the one after the last
    bool IsEmpty() const { return top >= bottom; }
};

std::vector<Span> FindSpans(const Image& image) {
    // An empty span starts inside out, so that min and max can merge it with others without a
    // special case.
    std::vector<Span> spans(std::size_t(image.width), Span{image.height, 0});
    for (int y = 0; y < image.height; ++y) {
        for (int x = 0; x < image.width; ++x) {
            if (image.At(x, y).alpha < OpaqueFrom) continue;
            Span& span = spans[std::size_t(x)];
            span.top = std::min(span.top, y);
            span.bottom = y + 1;
        }
    }
    return spans;
}

// What leaving this point out would change.
float AreaAt(const std::vector<Vec2>& polygon, std::size_t i) {
    const Vec2 point = polygon[i], next = polygon[(i + 1) % polygon.size()];
    const Vec2 previous = polygon[(i + polygon.size() - 1) % polygon.size()];
    return std::abs((point.x - previous.x) * (next.y - previous.y) - (point.y - previous.y) * (next.x - previous.x));
}

}  // namespace

std::vector<Vec2> FindOutline(const Image& image) {
    const std::vector<Span> spans = FindSpans(image);
    std::vector<Vec2> polygon, above;
    for (int x = -Generosity; x <= image.width + Generosity; ++x) {
        Span span{image.height, 0};
        // Column c counts for x from c - 2 to c + 3, two pixels beyond either side of it.
        for (int near = std::max(0, x - Generosity); near < std::min(image.width, x + Generosity); ++near) {
            span.top = std::min(span.top, spans[std::size_t(near)].top);
            span.bottom = std::max(span.bottom, spans[std::size_t(near)].bottom);
        }
        if (span.IsEmpty()) continue;
        // Rows are flipped to heights here: in an image 10 high, opaque rows 2 to 6 give 10 - 7 -
        // 3 = 0 below and 10 - 2 + 3 = 11 above.
        polygon.push_back({float(x), float(image.height - span.bottom - Generosity)});
        above.push_back({float(x), float(image.height - span.top + Generosity)});
    }
    // The upper chain is added backwards, so that the polygon runs around the shape without
    // crossing itself.
    polygon.insert(polygon.end(), above.rbegin(), above.rend());

    while (polygon.size() > MostPoints) {
        std::size_t least = 0;
        float leastArea = AreaAt(polygon, 0);
        // Points on a straight run have area 0; nothing can be less, so the search stops at the
        // first.
        for (std::size_t i = 1; i < polygon.size() && leastArea > 0; ++i) {
            const float area = AreaAt(polygon, i);
            if (area < leastArea) leastArea = area, least = i;
        }
        polygon.erase(polygon.begin() + std::ptrdiff_t(least));
    }
    return polygon;
}

}  // namespace Bake
