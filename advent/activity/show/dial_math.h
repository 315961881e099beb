#pragma once
#include "engine/math/vec.h"

// A dial like a clock: steps lie evenly around it, step 0 at the top. Angles are clock degrees, from 0 at the top
// clockwise to 360.
namespace TC::World::Game::AdventCalendar::AdventDialMath {

float Wrapped(float degrees);  // into one turn

int HourLabel(int step);  // step 0 is 12 o'clock

float StepDegrees(int step, int steps);
int StepAt(float degrees, int steps);  // the nearest
float HardSnap(float rawDegrees, int steps);

float ZRotation(float clockDegrees);  // of a hand that shows them
float ClockDegrees(Engine::Vec2 pivot, Engine::Vec2 point);
Engine::Vec2 RimPoint(Engine::Vec2 pivot, float radius, int step, int steps);

// The angle of a hand that turns with the finger since the press, the shorter way round.
float Follow(float handAtPress, float pointerAtPress, float pointerNow);

// So near the middle, a finger's angle says nothing.
bool InDeadZone(float distanceFromPivot, float deadZone);

bool IsSuccess(float releaseDegrees, int targetStep, int steps);  // the target counts from 0 to steps - 1

}  // namespace TC::World::Game::AdventCalendar::AdventDialMath
