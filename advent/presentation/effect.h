#pragma once
#include "engine/draw/particles.h"
#include "engine/scene/template.h"

namespace TC::World::Game::AdventCalendar::AdventEffect {

// Plays an effect of particles at a point below `parent`, as large as the artwork of the scene (see AdventWorldScale).
// It goes away when it is over.
Engine::Particles* Play(const Engine::Template& effect, Engine::SceneObject& parent, Engine::Vec2 at, float worldScale);

}  // namespace TC::World::Game::AdventCalendar::AdventEffect
