#pragma once
#include <vector>

#include "engine/math/box.h"

// Lets areas that can be tapped grow until a small finger hits them, but never into each other. Areas keep their
// middle; sizes are world units.
namespace TC::World::Game::AdventCalendar::AdventTapTargets {

inline constexpr float MIN_TAP_CM = 1.5f;

// That many centimetres on the smallest phone (5.5 inches, 16:9), where a room is 7.68 units high.
inline constexpr float MIN_SIDE_ON_SCREEN = 1.6820098f;

// `halfHeight` is that of the whole view, not of a closer look at it.
float PixelsPerUnit(float pixelHeight, float halfHeight);
float CentimetresToWorld(float centimetres, float dpi, float pixelsPerUnit);
float WorldToCentimetres(float world, float dpi, float pixelsPerUnit);

// Areas of one kind: they share the gaps between them.
std::vector<Engine::Vec2> Sizes(const std::vector<Engine::Box>& doors, float minSide);

// How large each may become at most; infinite where nothing is in the way.
std::vector<Engine::Vec2> FreeSizes(const std::vector<Engine::Box>& doors);

// Areas among others that also want room: up to the line in the middle, and up to walls, which never grow.
std::vector<Engine::Vec2> SizesAround(const std::vector<Engine::Box>& growing, const std::vector<Engine::Box>& sharing,
                                      const std::vector<Engine::Box>& walls, float minSide);

// Never smaller than it was made.
Engine::Vec2 Grow(Engine::Vec2 authored, float minSide, Engine::Vec2 free);

float SmallestSide(const std::vector<Engine::Vec2>& sizes);

}  // namespace TC::World::Game::AdventCalendar::AdventTapTargets
