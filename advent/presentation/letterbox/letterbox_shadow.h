#pragma once
namespace Engine {
class Picture;
}

// The two soft pictures of which the shadow around a room is made.
namespace TC::World::Game::AdventCalendar::AdventLetterboxShadowArt {

inline constexpr int SIZE = 64;

Engine::Picture& Edge();    // dark along its left side
Engine::Picture& Corner();  // dark along its left and its lower side

}  // namespace TC::World::Game::AdventCalendar::AdventLetterboxShadowArt
