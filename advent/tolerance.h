#pragma once

namespace TC::World::Game::AdventCalendar {

// What lies closer than this counts as the same, in seconds as in units of the world.
inline constexpr float TOLERANCE = 0.0001f;

}  // namespace TC::World::Game::AdventCalendar
