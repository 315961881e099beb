#include "engine/draw/line_strip.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace Engine {
namespace {

const Registered<LineStrip> registered;

constexpr float Pi = std::numbers::pi_v<float>;
constexpr int StepsOfEnd = 8;

Vec2 Turned(Vec2 direction) { return {-direction.y, direction.x}; }  // to the left

}  // namespace

void LineStrip::Describe(Fields& field) {
    FIELDS(field, points, width, startColor, endColor, softness);
    Drawable::Describe(field);
}

void LineStrip::Draw(Painter& painter) {
    if (points.empty() || width <= 0) return;
    SpacePoints();
    const float length = CutAcross();

    // Four corners for each section: the two edges, and beside them where they have faded out.
    _vertices.clear();
    _indices.clear();
    for (const Section& section : _sections) {
        const Color drawn = color * Lerp(startColor, endColor, section.along / length);
        const Color faded = drawn.WithAlpha(0);
        if (_vertices.size() + 4 > 65536) break;
        _vertices.push_back({section.left + section.leftFade * softness, {}, faded});
        _vertices.push_back({section.left, {}, drawn});
        _vertices.push_back({section.right, {}, drawn});
        _vertices.push_back({section.right + section.rightFade * softness, {}, faded});
    }
    for (std::size_t first = 0; first + 8 <= _vertices.size(); first += 4) {
        for (std::size_t side = first; side < first + 3; ++side) {
            for (const std::size_t corner : {side, side + 1, side + 5, side, side + 5, side + 4}) {
                _indices.push_back(std::uint16_t(corner));
            }
        }
    }
    painter.DrawMesh(nullptr, _vertices, _indices);
}

float LineStrip::CutAcross() {
    const auto direction = [&](std::size_t i) { return (_path[i + 1] - _path[i]) / Distance(_path[i], _path[i + 1]); };
    _sections.clear();
    AddEnd(_path.front(), direction(0), 0, true);
    float along = 0;
    for (std::size_t i = 1; i + 1 < _path.size(); ++i) {
        const float before = Distance(_path[i - 1], _path[i]), after = Distance(_path[i], _path[i + 1]);
        along += before;
        AddCorner(_path[i], direction(i - 1), direction(i), std::min(before, after), along);
    }
    along += Distance(_path[_path.size() - 2], _path.back());
    AddEnd(_path.back(), direction(_path.size() - 2), along, false);
    return along;
}

// Points closer to each other than the line is wide tear it into spikes. The newest one always counts: it is at the
// finger.
void LineStrip::SpacePoints() {
    const float apart = width / 4;
    _path.assign(1, points.front());
    for (const Vec2 point : points) {
        if (Distance(_path.back(), point) >= apart) _path.push_back(point);
    }
    const Vec2 newest = points.back();
    while (_path.size() > 1 && Distance(_path.back(), newest) < apart) _path.pop_back();
    const bool isDot = Distance(_path.back(), newest) < width * 0.01f;
    _path.push_back(isDot ? newest + Vec2(width * 0.01f, 0) : newest);
}

// Half a circle, cut across in steps.
void LineStrip::AddEnd(Vec2 point, Vec2 direction, float along, bool isStart) {
    const float radius = width / 2;
    const Vec2 aside = Turned(direction);
    for (int i = 0; i <= StepsOfEnd; ++i) {
        const float turn = Pi / 2 * float(isStart ? i : StepsOfEnd - i) / StepsOfEnd;
        const Vec2 far = direction * (isStart ? -std::cos(turn) : std::cos(turn)), half = aside * std::sin(turn);
        const Vec2 left = far + half, right = far - half;
        _sections.push_back({point + left * radius, point + right * radius, left, right, along});
    }
}

// The outer edge goes round in small steps, while the inner one stays where both parts meet. Where they are too short
// for that, each keeps its own edge, and they lie on each other a little.
void LineStrip::AddCorner(Vec2 point, Vec2 before, Vec2 after, float room, float along) {
    const float radius = width / 2;
    const float turn = std::atan2(before.x * after.y - before.y * after.x, Dot(before, after));
    const Vec2 from = Turned(before) * radius, to = Turned(after) * radius;
    const float cosine = Length(from + to) / width;  // of half the turn
    const bool meets = std::sqrt(1 - std::min(cosine * cosine, 1.f)) * radius < cosine * room;
    const int steps = std::max(int(std::abs(turn) / 0.3f), 1);
    for (int i = 0; i <= steps; ++i) {
        const float angle = turn * float(i) / float(steps), cos = std::cos(angle), sin = std::sin(angle);
        const Vec2 outer{from.x * cos - from.y * sin, from.x * sin + from.y * cos};
        const Vec2 own = i == 0 ? from : i == steps ? to : Vec2::Zero;
        const Vec2 inner = meets ? (from + to) * 0.5f / (cosine * cosine) : own;
        const Vec2 left = turn > 0 ? inner : outer, right = turn > 0 ? -outer : -inner;
        _sections.push_back({point + left, point + right, left / radius, right / radius, along});
    }
}

Box LineStrip::LocalBounds() const {
    Box bounds;
    const Vec2 half = Vec2(width, width) * 0.5f;
    for (const Vec2 point : points) bounds = bounds.Grown(point - half).Grown(point + half);
    return bounds;
}

}  // namespace Engine
