#pragma once
#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/math/vec.h"

// How long the parts of a reveal take, and how large they are. What an author has written is kept within what the
// pacing of the reward counts with. Times are seconds.
namespace TC::World::Game::AdventCalendar::AdventRewardRevealMath {

inline constexpr int MAX_PARTICLES = 500;
inline constexpr float MIN_SECONDS = 0.05f;
inline constexpr float MIN_OVERSHOOT_AT = 0.1f;
inline constexpr float DIM_OVERSCAN = 1.05f;
inline constexpr float MIN_SPIN_DEGREES_PER_SECOND = 0.01f;

constexpr float BaubleSide(float layerHeight, float share) {
    return std::max(layerHeight, 0.f) * std::clamp(share, 0.f, 1.f);
}

constexpr float PopSeconds(float seconds) { return std::clamp(seconds, MIN_SECONDS, 0.5f); }
constexpr float StoreSeconds(float seconds) { return std::clamp(seconds, MIN_SECONDS, 0.45f); }
constexpr float FadeSeconds(float seconds) { return std::clamp(seconds, 0.f, 0.45f); }

// The way up to the overshoot, and from there to rest.
struct Pop {
    float rise, settle;
};
constexpr Pop PopPhases(float popSeconds, float overshootAt) {
    const float pop = PopSeconds(popSeconds), rise = pop * std::clamp(overshootAt, MIN_OVERSHOOT_AT, 1.f);
    return {rise, pop - rise};
}

inline Engine::Vec2 DimSize(Engine::Vec2 layer) {
    return Engine::Vec2(std::max(layer.x, 0.f), std::max(layer.y, 0.f)) * DIM_OVERSCAN;
}

inline float SpinPeriodSeconds(float degreesPerSecond) {  // infinite: it doesn't spin
    const float speed = std::abs(degreesPerSecond);
    return speed < MIN_SPIN_DEGREES_PER_SECOND ? std::numeric_limits<float>::infinity() : 360 / speed;
}

constexpr int CapParticles(int limit) { return std::clamp(limit, 1, MAX_PARTICLES); }

}  // namespace TC::World::Game::AdventCalendar::AdventRewardRevealMath
