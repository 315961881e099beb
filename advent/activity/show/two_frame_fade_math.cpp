/*
 * Works out how two stacked pictures blend over time: B's alpha comes from the clock, and A's
 * alpha and the drawing order follow from B's. Times pass through the clamps first, so that the
 * divisions by a fade or a cycle never meet zero. The rest places B against A.
 */
#include "advent/activity/show/two_frame_fade_math.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "advent/tolerance.h"

using Engine::Box;
using Engine::Vec2;
using Engine::Vec3;

namespace TC::World::Game::AdventCalendar::AdventTwoFrameFadeMath {

// std::max keeps its first value when the second is not a number.
float Safe(float seconds) { return std::max(0.f, seconds); }
float SafeFade(float seconds) { return std::max(MIN_FADE_SECONDS, seconds); }
// Unlike the times, a scale must also be finite; zero and negative ones become 1 too.
float SafeScale(float scale) { return std::isfinite(scale) && scale > 0 ? scale : 1; }
bool IsFinite(Vec2 point) { return std::isfinite(point.x) && std::isfinite(point.y); }

float EaseInOutSine(float progress) {
    const float part = std::min(1.f, std::max(0.f, progress));
    return 0.5f - 0.5f * std::cos(std::numbers::pi_v<float> * part);
}

// With a fade of 1 and a hold of 2 the cycle is 6: B fades in until 1, stays until 3, fades out
// until 4, and A shows until 6.
float LoopFrameBAlpha(float seconds, float fade, float hold, float delay) {
    const float looping = Safe(seconds) - Safe(delay);
    // Written as a negation so that a value that is not a number also shows A.
    if (!(looping > 0)) return 0;

    fade = SafeFade(fade);
    hold = Safe(hold);
    const float time = std::fmod(looping, CycleSeconds(fade, hold));
    if (time < fade) return EaseInOutSine(time / fade);
    if (time < fade + hold) return 1;
    if (time < 2 * fade + hold) return 1 - EaseInOutSine((time - fade - hold) / fade);
    return 0;
}

float OneShotFrameBAlpha(float seconds, float fade) { return EaseInOutSine(Safe(seconds) / SafeFade(fade)); }

// Starts from the alpha B had reached, so a fade that was broken off doesn't jump: from 0.6,
// halfway back gives 0.3.
float ReleaseFrameBAlpha(float seconds, float fade, float fromAlpha) {
    return std::min(1.f, std::max(0.f, fromAlpha)) * (1 - OneShotFrameBAlpha(seconds, fade));
}

float CycleSeconds(float fade, float hold) { return 2 * (Safe(hold) + SafeFade(fade)); }

// Rounds up to whole cycles: a fade of 1 and a hold of 2.5 make a cycle of 7, so 86 cycles or 602
// seconds, plus the delay.
float LoopSpanSeconds(float fade, float hold, float delay) {
    const float cycle = CycleSeconds(fade, hold);
    return Safe(delay) + cycle * std::ceil(LOOP_SPAN_MIN_SECONDS / cycle);
}

// A doesn't fade against B, or the background would shine through both.
float FrameAAlpha(float frameBAlpha) { return frameBAlpha >= FULL ? 0 : 1; }

int FrameBSortingOrder(int frameAOrder, float frameBAlpha) {
    return frameBAlpha > 0 && frameBAlpha < FULL ? frameAOrder + 1 : frameAOrder;
}

Vec3 FrameBLocalPosition(Vec2 offset, bool isFlippedX, bool isFlippedY, float z) {
    if (!IsFinite(offset)) offset = Vec2::Zero;
    return {isFlippedX ? -offset.x : offset.x, isFlippedY ? -offset.y : offset.y, z};
}

Vec2 FeetOffset(const Box& frameA, const Box& frameB) {
    return {frameA.Center().x - frameB.Center().x, frameA.min.y - frameB.min.y};
}

bool OffsetRegisters(Vec2 offset, Vec2 frameASize) {
    return IsFinite(offset) && std::abs(offset.x) <= frameASize.x / 2 + TOLERANCE &&
           std::abs(offset.y) <= frameASize.y / 2 + TOLERANCE;
}

}  // namespace TC::World::Game::AdventCalendar::AdventTwoFrameFadeMath
