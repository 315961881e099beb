#pragma once
#include "engine/tween/tween.h"

// The last bit of a way, slower and slower. Without any time, or when it is there already, the thing is put there at
// once, and the tween that is returned is over.
namespace TC::World::Game::AdventCalendar::AdventGlide {

Engine::Tween To(Engine::SceneObject& object, Engine::Vec3 place, float seconds);
Engine::Tween ToScale(Engine::SceneObject& object, Engine::Vec3 localScale, float seconds);

}  // namespace TC::World::Game::AdventCalendar::AdventGlide
