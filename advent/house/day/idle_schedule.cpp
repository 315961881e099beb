/*
 * Picks the hint that is due from the idle seconds and works out how the hand is drawn. Due builds
 * on Reached, and DragHandEnd reads a pose from DragHand back into the point where the drag ends,
 * so the two must agree on stretch and mirroring. No state is kept: the caller passes in the hint
 * already given.
 */
#include "advent/house/day/idle_schedule.h"

#include <algorithm>
#include <cmath>

#include "advent/presentation/camera/world_scale.h"
#include "engine/math/angle.h"

namespace TC::World::Game::AdventCalendar::AdventHouseIdleSchedule {

using namespace Engine;

AdventHouseIdleHint Reached(double idleSeconds) {
    if (idleSeconds >= HAND_AFTER_SECONDS) return AdventHouseIdleHint::Hand;
    return idleSeconds >= SPARKLE_AFTER_SECONDS ? AdventHouseIdleHint::Sparkle : AdventHouseIdleHint::None;
}

AdventHouseIdleHint Due(double idleSeconds, AdventHouseIdleHint given) {
    const AdventHouseIdleHint reached = Reached(idleSeconds);
    // Relies on the enum's values rising: at 32 s with Sparkle (3) given, Hand (4) is due; once
    // Hand is given, nothing is.
    return reached > given ? reached : AdventHouseIdleHint::None;
}

HelpController::AnimationStates HintHand(AdventHintKind kind) {
    using enum HelpController::AnimationStates;
    if (kind == AdventHintKind::None) return none;
    return kind == AdventHintKind::Tap ? default_click : default_clickDragRight;
}

float HandScale(float viewHalfHeight, float heightShare) {
    constexpr float Smallest = 0.05f;
    const float scale = viewHalfHeight * heightShare * 2 / HAND_SPRITE_UNITS;
    return scale > Smallest ? scale : Smallest;
}

AdventHouseHandPose DragHand(Vec2 from, Vec2 to, float handScale, float worldScale) {
    constexpr float Shortest = 0.5f, AlongAxis = 0.001f;
    Vec2 way = to - from;
    // The floor also keeps stretch from being zero when both points coincide, as the sprite scale
    // is divided by it below.
    const float stretch = std::max(Length(way), AdventWorldScale::World(Shortest, worldScale)) / DRAG_RIGHT_UNITS;
    const bool isMirrored = way.x < -AlongAxis;
    if (isMirrored) way = -way;  // to the left a turned hand would stand on its head
    const float angle = Length(way) < AlongAxis ? 0 : Degrees(std::atan2(way.y, way.x));
    return {from, angle, {isMirrored ? -stretch : stretch, stretch}, handScale / stretch};
}

Vec2 DragHandEnd(const AdventHouseHandPose& pose) {
    // A mirrored pose has a negative x scale, so length is negative too: position (0, 0), angle 0
    // and scale -1 lead to (-3, 0).
    const float turn = Radians(pose.AngleDegrees), length = pose.RootScale.x * DRAG_RIGHT_UNITS;
    return pose.Position + Vec2(std::cos(turn), std::sin(turn)) * length;
}

}  // namespace TC::World::Game::AdventCalendar::AdventHouseIdleSchedule
