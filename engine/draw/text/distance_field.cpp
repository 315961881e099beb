/*
 * Turns outlines, given as edges in pixels, into a byte for each pixel that tells how far it is
 * from the border of the shape and on which side. FindInside settles the side from the edges as
 * they come. FindBorder cuts them at their crossings and drops the pieces within the shape, and
 * DistancesTo measures to what is left. The outlines have to be closed, or the count of turns
 * doesn't return to zero beyond them.
 */
#include "engine/draw/text/distance_field.h"

#include <algorithm>
#include <cmath>

namespace Engine {
namespace {

struct Crossing {
    float x;
    int turn;  // 1 upwards, -1 downwards
};

// A point is inside when the outlines around it don't cancel each other out.
std::vector<char> FindInside(std::span<const Edge> edges, int width, int height) {
    std::vector<char> isInside(std::size_t(width) * height);
    std::vector<Crossing> crossings;
    for (int row = 0; row < height; ++row) {
        const float y = float(row) + 0.5f;
        crossings.clear();
        for (const Edge& edge : edges) {
            // An end exactly at this height counts as below it, so a corner that two edges share
            // isn't counted twice. Level edges are skipped too, which keeps the division below
            // from dividing by zero.
            if ((edge.from.y > y) == (edge.to.y > y)) continue;
            const float part = (y - edge.from.y) / (edge.to.y - edge.from.y);
            crossings.push_back({Lerp(edge.from.x, edge.to.x, part), edge.to.y > edge.from.y ? 1 : -1});
        }
        std::sort(crossings.begin(), crossings.end(), [](const Crossing& a, const Crossing& b) { return a.x < b.x; });
        int turns = 0;
        auto next = crossings.begin();
        for (int x = 0; x < width; ++x) {
            // As the crossings are sorted, one pass along the row is enough. Two overlapping
            // outlines of the same direction count 1, 2, 1, 0; a hole of the opposite direction
            // counts 1, 0, 1, 0.
            for (; next != crossings.end() && next->x < float(x) + 0.5f; ++next) turns += next->turn;
            isInside[std::size_t(row) * width + x] = turns != 0;
        }
    }
    return isInside;
}

float Cross(Vec2 a, Vec2 b) { return a.x * b.y - a.y * b.x; }

// Cuts each edge where another one crosses it.
std::vector<Edge> CutAtCrossings(std::span<const Edge> edges) {
    std::vector<Edge> pieces;
    std::vector<float> cuts;
    for (const Edge& edge : edges) {
        const Vec2 along = edge.to - edge.from;
        cuts.assign({0, 1});
        for (const Edge& other : edges) {
            const Vec2 otherAlong = other.to - other.from, between = other.from - edge.from;
            const float turn = Cross(along, otherAlong);
            // Parallel edges have no single crossing; this also skips the edge itself.
            if (turn == 0) continue;
            // Shares of the way along each edge. For one from 0, 0 to 10, 0 and another from 4, -1
            // to 4, 1, turn is 20, here 8 / 20 = 0.4 and there 10 / 20 = 0.5.
            const float here = Cross(between, otherAlong) / turn, there = Cross(between, along) / turn;
            // Crossings at the very ends, as between neighbours in an outline, would only cut off
            // slivers.
            if (here > 0.001f && here < 0.999f && there >= 0 && there <= 1) cuts.push_back(here);
        }
        std::sort(cuts.begin(), cuts.end());
        for (std::size_t i = 1; i < cuts.size(); ++i) {
            pieces.push_back({edge.from + along * cuts[i - 1], edge.from + along * cuts[i]});
        }
    }
    return pieces;
}

// The rule of FindInside for a single point, with the same treatment of ends and level edges.
bool IsInside(Vec2 point, std::span<const Edge> edges) {
    int turns = 0;
    for (const Edge& edge : edges) {
        if ((edge.from.y > point.y) == (edge.to.y > point.y)) continue;
        const float part = (point.y - edge.from.y) / (edge.to.y - edge.from.y);
        if (Lerp(edge.from.x, edge.to.x, part) < point.x) turns += edge.to.y > edge.from.y ? 1 : -1;
    }
    return turns != 0;
}

// What lies within the shape, because outlines overlap, is no edge of it.
std::vector<Edge> FindBorder(std::span<const Edge> edges) {
    std::vector<Edge> border = CutAtCrossings(edges);
    std::erase_if(border, [&](const Edge& edge) {
        const Vec2 along = edge.to - edge.from, middle = (edge.from + edge.to) * 0.5f;
        const Vec2 aside = Vec2(-along.y, along.x) * (0.01f / std::max(Length(along), 1e-6f));
        // Looks a hundredth of a pixel to both sides of the middle. Two equal answers mean that
        // the piece separates nothing. The whole outlines are asked, not the pieces being erased.
        return IsInside(middle + aside, edges) == IsInside(middle - aside, edges);
    });
    return border;
}

}  // namespace

std::vector<std::uint8_t> DistancesTo(std::span<const Edge> edges, int width, int height, float range) {
    const std::vector<char> isInside = FindInside(edges, width, height);
    // Squared distances, so that the root is taken only once for each pixel. Starting at the range
    // caps what lies farther away, which has to be above zero for the division at the end.
    std::vector<float> nearest(isInside.size(), range * range);
    for (const Edge& edge : FindBorder(edges)) {
        const Vec2 along = edge.to - edge.from;
        const float scale = 1 / std::max(Dot(along, along), 1e-12f);
        // Pixels farther from the edge than the range can't get nearer than the cap, so only the
        // box around it is visited, cut to the picture.
        const int left = std::max(int(std::min(edge.from.x, edge.to.x) - range), 0);
        const int right = std::min(int(std::max(edge.from.x, edge.to.x) + range) + 1, width);
        const int low = std::max(int(std::min(edge.from.y, edge.to.y) - range), 0);
        const int high = std::min(int(std::max(edge.from.y, edge.to.y) + range) + 1, height);
        for (int y = low; y < high; ++y) {
            float* row = &nearest[std::size_t(y) * width];
            for (int x = left; x < right; ++x) {
                const Vec2 from = Vec2(float(x) + 0.5f, float(y) + 0.5f) - edge.from;
                // The nearest point of the edge: the share along it is held between 0 and 1, so
                // beyond an end the distance to that end counts.
                const Vec2 off = from - along * Clamp01(Dot(from, along) * scale);
                row[x] = std::min(row[x], Dot(off, off));
            }
        }
    }
    std::vector<std::uint8_t> distances(nearest.size());
    for (std::size_t i = 0; i < nearest.size(); ++i) {
        const float distance = std::sqrt(nearest[i]) / range * 127.5f;
        // The border lies at 128. With a range of 8, a distance of 4 is 63.75: 191 inside and 64
        // outside. At the full range it gives 255 and 0, so the byte can't overflow.
        distances[i] = std::uint8_t(128 + (isInside[i] ? distance : -distance));
    }
    return distances;
}

}  // namespace Engine
