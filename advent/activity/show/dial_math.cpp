/*
 * Converts between points, clock degrees and steps of a dial. Wrapped brings angles into one turn
 * before they are rounded to a step, so callers can pass negative angles or several turns. A step
 * count below 1 is taken as 1.
 */
#include "advent/activity/show/dial_math.h"

#include <algorithm>
#include <cmath>

#include "engine/math/angle.h"

using namespace Engine;

namespace TC::World::Game::AdventCalendar::AdventDialMath {

// Rounding down also works below zero: -90 becomes 270. A tiny negative angle can round to exactly
// 360, so the upper end is possible.
float Wrapped(float degrees) { return std::clamp(degrees - std::floor(degrees / 360) * 360, 0.f, 360.f); }

int HourLabel(int step) { return step == 0 ? 12 : step; }

float StepDegrees(int step, int steps) { return Wrapped(float(step) * 360 / float(std::max(steps, 1))); }

int StepAt(float degrees, int steps) {
    steps = std::max(steps, 1);
    // With 12 steps of 30 degrees, 44 gives step 1 and 45 gives step 2. An angle of 350 rounds to
    // 12, and the remainder makes that step 0.
    return int(std::floor(Wrapped(degrees) / (360 / float(steps)) + 0.5f)) % steps;
}

float HardSnap(float rawDegrees, int steps) { return StepDegrees(StepAt(rawDegrees, steps), steps); }

float ZRotation(float clockDegrees) { return -clockDegrees; }

float ClockDegrees(Vec2 pivot, Vec2 point) {
    const Vec2 direction = point - pivot;
    // With x before y, the angle is 0 along positive y and grows towards positive x, where it is
    // 90.
    return Wrapped(Degrees(std::atan2(direction.x, direction.y)));
}

Vec2 RimPoint(Vec2 pivot, float radius, int step, int steps) {
    const float angle = Radians(StepDegrees(step, steps));
    return pivot + Vec2(std::sin(angle), std::cos(angle)) * radius;
}

float Follow(float handAtPress, float pointerAtPress, float pointerNow) {
    const float turn = Wrapped(pointerNow - pointerAtPress);
    // From 350 to 10 the turn is 20; from 10 to 350 it is 340, which becomes -20. Without this,
    // the hand would jump when the finger crosses the top.
    return Wrapped(handAtPress + (turn > 180 ? turn - 360 : turn));
}

bool InDeadZone(float distanceFromPivot, float deadZone) { return distanceFromPivot < deadZone; }

bool IsSuccess(float releaseDegrees, int targetStep, int steps) { return StepAt(releaseDegrees, steps) == targetStep; }

}  // namespace TC::World::Game::AdventCalendar::AdventDialMath
