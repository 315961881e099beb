/*
 * Computes swing angles from sine waves and keeps no state, so the same arguments give the same
 * angle.
 */
#include "advent/presentation/bauble_swing.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace TC::World::Game::AdventCalendar::AdventBaubleSwing {
namespace {

float SineOfTurns(float turns) { return std::sin(2 * std::numbers::pi_v<float> * turns); }

}  // namespace

float Fraction(float value) { return value - std::floor(value); }
float SwayPhase(int dayNumber) { return Fraction(float(dayNumber) * PHASE_STEP); }

float SwayDegrees(float seconds, float amplitude, float swingSeconds, float phase) {
    // A full sine is two one-way swings: with swingSeconds 2 and phase 0, second 1 is a quarter
    // turn and gives the full amplitude.
    return amplitude * SineOfTurns(seconds / (2 * std::max(swingSeconds, 0.0001f)) + phase);
}

float DampedSwingDegrees(float progress, float amplitude, float swings, float fromDegrees) {
    const float p = std::clamp(progress, 0.f, 1.f);
    // The squared factor damps the starting angle too: halfway, a quarter of both is left.
    return (1 - p) * (1 - p) * (fromDegrees + amplitude * SineOfTurns(swings * p));
}

}  // namespace TC::World::Game::AdventCalendar::AdventBaubleSwing
