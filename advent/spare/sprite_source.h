#pragma once
#include "engine/draw/picture.h"

namespace TC::World::Game::AdventCalendar::AdventSpriteSource {

// How large a picture is in its layout, in units, with its transparent edges.
inline Engine::Vec2 LayoutSize(const Engine::Picture& picture) { return picture.size / Engine::PixelsPerUnit; }

}  // namespace TC::World::Game::AdventCalendar::AdventSpriteSource
