#pragma once
#include "engine/draw/particles.h"

// The sparkle over a thing that the child may touch next.
namespace TC::World::Game::AdventCalendar::AdventSparkle {

inline constexpr float MIN_SECONDS = 0.05f;

// From the start, all over a rectangle of the world. False when there is no sparkle.
bool Play(Engine::Particles* sparkle, const Engine::Box& worldRect, float seconds);
bool Play(Engine::Particles* sparkle, float seconds);  // where it is, as large as it is
void Stop(Engine::Particles* sparkle);

}  // namespace TC::World::Game::AdventCalendar::AdventSparkle
