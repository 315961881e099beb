#pragma once
#include <utility>
#include <vector>

#include "engine/math/box.h"

// Sizes and places of the rooms' blocks in the house, and of the rooms in them.
namespace TC::World::Game::AdventCalendar {

// Where the room of a day stands in its block, and how large.
namespace AdventRegionAnchor {

inline constexpr char CHILD_NAME[] = "Activity";
inline constexpr float REFERENCE_VIEW_HEIGHT = 7.68f;  // of a block in a room's own units
inline constexpr float MIN_SCALE = 0.01f;
inline constexpr Engine::Box DefaultBlockInRoom{{-5.12f, -3.84f}, {5.12f, 3.84f}};

float Sanitize(float scale);
float DefaultScale(const Engine::Box& block);
inline Engine::Vec2 DefaultPosition(const Engine::Box& block) { return block.Center(); }
float SpawnScale(float anchorScale, float worldScale);
float RelativeScale(float anchorScale, float layoutScale);  // both as they are in the world
Engine::Box RoomRect(Engine::Vec2 position, float scale);

}  // namespace AdventRegionAnchor

// All blocks have one height, so that everybody in the house is equally tall.
namespace AdventRegionHeight {

inline constexpr float DEFAULT_HEIGHT = 9.6f;
inline constexpr float MIN_HEIGHT = 1;

float Sanitize(float height);
Engine::Vec2 Size(float height);
Engine::Box Resize(const Engine::Box& block, float height);
Engine::Box ResizeKeepingLeftEdge(const Engine::Box& block, float height);
bool StandsRightOf(const Engine::Box& block, float houseRightWall);
// Blocks and whether they keep their left edge: those beyond the house's right wall grow outwards.
std::vector<Engine::Box> Plan(const std::vector<std::pair<Engine::Box, bool>>& blocks, float height);
float ScreenFactor(float anchorScale, float blockHeight);

}  // namespace AdventRegionHeight

// Keeps the shape of a block that is resized by hand: the side that was pulled counts.
namespace AdventRegionAspect {

inline constexpr float ASPECT = 4 / 3.f;

Engine::Vec2 Snap(Engine::Vec2 previous, Engine::Vec2 current, float aspect = ASPECT);
bool IsAt(Engine::Vec2 size, float aspect = ASPECT);
Engine::Vec2 FromHeight(Engine::Vec2 size, float aspect = ASPECT);

}  // namespace AdventRegionAspect
}  // namespace TC::World::Game::AdventCalendar
