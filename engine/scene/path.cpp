/*
 * Turns the points into a chain of short straight steps, each with its distance from the start.
 * Length and At both read that chain through Steps, which builds it again only when the points
 * differ from those last measured.
 */
#include "engine/scene/path.h"

#include <algorithm>

namespace Engine {

static const Registered<Path> registered;

// Between b and c, with the directions that their neighbours give the curve there.
static Vec2 Between(Vec2 a, Vec2 b, Vec2 c, Vec2 d, float t) {
    return 0.5f * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * (t * t) + (3 * b - a - 3 * c + d) * (t * t * t));
}

const std::vector<Path::Step>& Path::Steps() const {
    if (_measured == points) return _steps;
    _measured = points;
    _steps.clear();
    constexpr int parts = 24;
    const auto point = [this](std::size_t i) { return points[std::min(i, points.size() - 1)]; };
    for (std::size_t i = 0; i + 1 < points.size(); ++i) {
        // Later pieces skip part 0, which is the end of the piece before: three points give 25 +
        // 24 = 49 steps.
        for (int part = i > 0; part <= parts; ++part) {
            const Vec2 at =
                Between(point(i > 0 ? i - 1 : 0), point(i), point(i + 1), point(i + 2), float(part) / parts);
            _steps.push_back({at, _steps.empty() ? 0 : _steps.back().distance + Distance(_steps.back().at, at)});
        }
    }
    if (points.size() == 1) _steps.push_back({points[0], 0});
    return _steps;
}

float Path::Length() const { return Steps().empty() ? 0 : Steps().back().distance; }

Vec2 Path::At(float distance) const {
    const std::vector<Step>& steps = Steps();
    if (steps.empty()) return {};
    // The first step at or beyond the distance, so the one before it is strictly nearer and the
    // division below can't be by zero, even where points coincide.
    const auto next = std::ranges::lower_bound(steps, distance, {}, &Step::distance);
    if (next == steps.begin()) return steps.front().at;
    if (next == steps.end()) return steps.back().at;
    const Step& last = *(next - 1);
    return Lerp(last.at, next->at, (distance - last.distance) / (next->distance - last.distance));
}

}  // namespace Engine
