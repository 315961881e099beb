#pragma once

// How hanging things swing: baubles on a branch, gifts in a window. Angles are degrees.
namespace TC::World::Game::AdventCalendar::AdventBaubleSwing {

inline constexpr float PHASE_STEP = 0.618034f;  // spreads the phases of neighbours evenly

float Fraction(float value);
float SwayPhase(int dayNumber);  // from 0 to 1

// A steady swing: one way takes `swingSeconds`.
float SwayDegrees(float seconds, float amplitude, float swingSeconds, float phase);

// A swing that has died out at progress 1, from rest or from an angle.
float DampedSwingDegrees(float progress, float amplitude, float swings, float fromDegrees = 0);

}  // namespace TC::World::Game::AdventCalendar::AdventBaubleSwing
