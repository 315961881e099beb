#pragma once
#include <string>
#include <vector>

#include "engine/math/box.h"

namespace Engine {
class Drawable;
class SceneObject;
}  // namespace Engine

// Checks of the content: whether a day's room fits into its place in the house. They name what doesn't, and change
// nothing.
namespace TC::World::Game::AdventCalendar::AdventHouseLayoutRules {

inline constexpr float FIT_TOLERANCE = 0.05f;  // units that a picture may stand over

struct Picture {
    std::string Path;  // with its parent's name
    Engine::Box Rect;  // in the world
};
struct Overhanging {
    std::string Path;
    float By = 0;
    bool operator==(const Overhanging&) const = default;
};
struct Sticker {
    std::string Name;
    Engine::Vec2 Point;
};

// How far a picture reaches over its block; negative inside.
float Overhang(const Engine::Box& picture, const Engine::Box& block);
std::vector<Overhanging> Outside(const std::vector<Picture>& pictures, const Engine::Box& block,
                                 float tolerance = FIT_TOLERANCE);
std::string FitMessage(int day, const std::vector<Overhanging>& outside);  // empty when all fits

std::vector<std::string> UnderHudCorners(const std::vector<Picture>& pictures, const Engine::Box& block);
std::vector<std::string> OutsideEveryRoom(const std::vector<Sticker>& stickers, const std::vector<Engine::Box>& rooms);

Engine::Box CentredOn(const Engine::Box& block, Engine::Vec2 centre);
Engine::Box DrawnRect(const Engine::Drawable* picture);
// All that a room shows, and what it keeps below "Reveal" for later.
std::vector<Picture> RoomContent(const Engine::SceneObject* room);

}  // namespace TC::World::Game::AdventCalendar::AdventHouseLayoutRules
