#include "advent/activity/show/tap_move_travel.h"

#include <algorithm>

#include "advent/activity/show/two_frame_fade_math.h"

using Engine::Vec2;
using Engine::Vec3;

namespace TC::World::Game::AdventCalendar::AdventTapMoveRules {

Vec3 ArcPoint(Vec3 from, Vec3 to, float arcFraction, float t) {
    t = Engine::Clamp01(t);
    // A curve towards a point twice as high as the arc: it passes halfway below that point.
    const Vec2 start(from), end(to);
    const Vec2 control = (start + end) * 0.5f + Vec2::Up * (2 * ArcHeight(from, to, arcFraction));
    const Vec2 point = start * ((1 - t) * (1 - t)) + control * (2 * t * (1 - t)) + end * (t * t);
    return {point, Engine::Lerp(from.z, to.z, t)};
}

float ArcHeight(Vec3 from, Vec3 to, float arcFraction) {
    return std::max(arcFraction, 0.f) * Engine::Distance(Vec2(from), Vec2(to));
}

float TravelFadeSeconds(float travelSeconds) {
    return AdventTwoFrameFadeMath::SafeFade(travelSeconds * TRAVEL_FADE_SHARE);
}

}  // namespace TC::World::Game::AdventCalendar::AdventTapMoveRules
