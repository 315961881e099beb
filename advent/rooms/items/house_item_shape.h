#pragma once
#include <vector>

#include "engine/draw/drawable.h"
#include "engine/draw/picture.h"
#include "engine/math/box.h"

namespace Engine {
class Collider;
}

namespace TC::World::Game::AdventCalendar {

struct AdventBaubleLayers;

// What the art of a thing really covers, without transparent edges or a label that is drawn below it.
namespace AdventHouseItemShape {

inline constexpr float PLACEHOLDER_LABEL_BAND = 0.19f;  // of a picture's height, from below

using Outline = std::vector<Engine::Vec2>;

// Also for a mirrored object, with a negative scale.
Engine::Box ToWorld(const Engine::Box& local, Engine::Vec2 position, Engine::Vec2 scale);

// In the units of the object that draws it. Empty when there is nothing to draw.
Engine::Box DrawnRect(const Engine::Picture* picture, float labelBand);
Engine::Box DrawnRect(const std::vector<Outline>& outlines, const Engine::Box& whole, float labelBand);
Engine::Box DrawnRect(const AdventBaubleLayers& layers);
Engine::Box DrawnRect(const Engine::Drawable& drawable, float labelBand);

// In the world
Engine::Box DrawnWorldRect(const Engine::Drawable& drawable);
Engine::Box WorldRectOf(const Engine::Collider& collider);  // of a box or a circle; others are a point

Engine::Box Union(const std::vector<Engine::Box>& boxes);
std::vector<Outline> Outlines(const Engine::Picture* picture);

}  // namespace AdventHouseItemShape
}  // namespace TC::World::Game::AdventCalendar
