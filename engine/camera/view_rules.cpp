/*
 * Plain arithmetic for a flat camera: it holds a view within optional sides, turns spreads and
 * frame times into factors, and finds where a shake stands. Nothing is remembered between calls,
 * so a shake has to find its swings anew from the seed each time.
 */
#include "engine/camera/view_rules.h"

#include <cmath>

#include "engine/math/angle.h"
#include "engine/math/random.h"
#include "engine/scene/fields.h"

namespace Engine {
namespace {

float HoldAlong(float center, float size, std::optional<float> from, std::optional<float> to) {
    // Without this the two limits would contradict each other. Between -9.6 and 60, a view 80 wide
    // lies at 25.2, and one 16 wide stops at -1.6.
    if (from && to && *to - *from <= size) return (*from + *to) / 2;
    if (from) center = std::max(center, *from + size / 2);
    if (to) center = std::min(center, *to - size / 2);
    return center;
}

}  // namespace

void ViewBounds::Describe(Fields& field) { FIELDS(field, left, right, bottom, top); }

Vec2 ViewBounds::Hold(Vec2 center, Vec2 view) const {
    return {HoldAlong(center.x, view.x, left, right), HoldAlong(center.y, view.y, bottom, top)};
}

float CoveredHalfHeight(Vec2 area, float aspect) { return std::min(area.y, area.x / aspect) / 2; }

float PinchedHalfHeight(float halfHeight, float spread, float perDoubling) {
    return halfHeight * std::exp2(-spread / perDoubling);
}

// Doesn't depend on the frame rate: two frames of 0.04 s cover as much as one of 0.08 s.
float SoftPart(float frameSeconds, float softness) { return softness > 0 ? 1 - std::exp(-frameSeconds / softness) : 1; }

void CameraShake::Describe(Fields& field) {
    FIELDS(field, seconds, strength, perSecond, wildness, angle, rotation, smoothness);
    field("unscaled", isUnscaled);
}

Vec3 CameraShake::At(float part, std::uint64_t seed) const {
    const int swings = std::max(1, int(std::lround(seconds * perSecond)));
    const auto end = [&](int swing) -> Vec3 {
        // Rest at both ends lets the shake start and stop without a jump. The defaults make 5
        // swings, with strengths of 0.8, 0.6, 0.4 and 0.2 between.
        if (swing <= 0 || swing >= swings) return {};
        const float first = angle.value_or(Random(seed).Range(0.f, 360.f));
        const float wild = Random(seed + std::uint64_t(swing)).Range(-90.f, 90.f) * wildness;
        const float turn = Radians(first + 180 * float(swing - 1) + wild);
        const Vec2 aside = Vec2(std::cos(turn), std::sin(turn)) * strength;
        return Vec3(aside, swing % 2 ? rotation : -rotation) * (1 - float(swing) / float(swings));
    };
    const float place = Clamp01(part) * float(swings);
    const int swing = int(place);
    const float between = place - float(swing);
    return Lerp(end(swing), end(swing + 1), Lerp(between, between * between * (3 - 2 * between), smoothness));
}

}  // namespace Engine
