#pragma once
#include <vector>

#include "engine/math/vec.h"

namespace Engine {
class Drawable;
}

// Pictures of one thing that are shown in turn are not always drawn around the same point. Each has a shift: where its
// object must stand against where the author put it, in the units of the parent.
namespace TC::World::Game::AdventCalendar::AdventFrameShifts {

Engine::Vec2 At(const std::vector<Engine::Vec2>& shifts, int index);  // none for an index outside
Engine::Vec2 Move(Engine::Vec2 shown, Engine::Vec2 next);

// The picture of a body moves with all of the body's own motions.
void Apply(Engine::Drawable* renderer, Engine::Vec2 delta);

}  // namespace TC::World::Game::AdventCalendar::AdventFrameShifts
