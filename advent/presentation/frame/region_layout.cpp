/*
 * Computes sizes and places of blocks and rooms from plain values and keeps no state. Plan chooses
 * between two ways of resizing for each block, and both take their size from Size, so that the
 * results share one height and the 4:3 shape. Snap restores that shape after a side was pulled.
 */
#include "advent/presentation/frame/region_layout.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "advent/presentation/camera/world_scale.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

// Where a room stands

float AdventRegionAnchor::Sanitize(float scale) { return std::isfinite(scale) ? std::max(scale, MIN_SCALE) : 1; }

float AdventRegionAnchor::DefaultScale(const Box& block) {
    return std::max(block.Size().y / REFERENCE_VIEW_HEIGHT, MIN_SCALE);
}

float AdventRegionAnchor::SpawnScale(float anchorScale, float worldScale) {
    return std::max(AdventWorldScale::World(Sanitize(anchorScale), worldScale), MIN_SCALE);
}

// An anchor of 0.6 in a house of 0.5 gives 1.2. Signs are dropped, so a mirrored object counts by
// its size, and the floor of 0.0001 prevents a division by zero.
float AdventRegionAnchor::RelativeScale(float anchorScale, float layoutScale) {
    return Sanitize(std::abs(anchorScale) / std::max(std::abs(layoutScale), 0.0001f));
}

Box AdventRegionAnchor::RoomRect(Vec2 position, float scale) {
    const float side = DefaultBlockInRoom.Size().x * Sanitize(scale);
    return Box::Around(position, {side, side});
}

// How high the blocks are

float AdventRegionHeight::Sanitize(float height) {
    return std::isfinite(height) ? std::max(height, MIN_HEIGHT) : DEFAULT_HEIGHT;
}

Vec2 AdventRegionHeight::Size(float height) {
    return {Sanitize(height) * AdventRegionAspect::ASPECT, Sanitize(height)};
}

Box AdventRegionHeight::Resize(const Box& block, float height) { return Box::Around(block.Center(), Size(height)); }

Box AdventRegionHeight::ResizeKeepingLeftEdge(const Box& block, float height) {
    const Vec2 size = Size(height);
    return Box::Around({block.min.x + size.x / 2, block.Center().y}, size);
}

bool AdventRegionHeight::StandsRightOf(const Box& block, float houseRightWall) {
    return block.min.x >= houseRightWall - 0.001f;
}

std::vector<Box> AdventRegionHeight::Plan(const std::vector<std::pair<Box, bool>>& blocks, float height) {
    std::vector<Box> resized;
    for (const auto& [block, keepsLeftEdge] : blocks) {
        resized.push_back(keepsLeftEdge ? ResizeKeepingLeftEdge(block, height) : Resize(block, height));
    }
    return resized;
}

// An anchor of 1.25 in a block 9.6 high gives 1.25 * 7.68 / 9.6 = 1.
float AdventRegionHeight::ScreenFactor(float anchorScale, float blockHeight) {
    return std::max(anchorScale, AdventRegionAnchor::MIN_SCALE) * AdventRegionAnchor::REFERENCE_VIEW_HEIGHT /
           Sanitize(blockHeight);
}

// Their shape

namespace {

// The tolerance grows with the larger value; the denormal term keeps it above zero, so that two
// zeros count as equal.
bool IsAbout(float a, float b) {
    const float larger = std::max(std::abs(a), std::abs(b));
    return std::abs(a - b) < std::max(1e-6f * larger, 8 * std::numeric_limits<float>::denorm_min());
}

}  // namespace

bool AdventRegionAspect::IsAt(Vec2 size, float aspect) {
    return size.y > 0 && std::abs(size.x / size.y - aspect) <= 0.0001f;
}

Vec2 AdventRegionAspect::FromHeight(Vec2 size, float aspect) { return {std::max(aspect, 0.01f) * size.y, size.y}; }

Vec2 AdventRegionAspect::Snap(Vec2 previous, Vec2 current, float aspect) {
    aspect = std::max(aspect, 0.01f);
    const Vec2 change = current - previous;
    if (IsAt(current, aspect) || Dot(change, change) < 1e-10f) return current;
    // The width decides only when it alone was pulled: 12 x 9 pulled to 16 x 9 becomes 16 x 12.
    // When both sides changed the height wins, so 15 x 12 becomes 16 x 12 too.
    const bool onlyWidthChanged = !IsAbout(previous.x, current.x) && IsAbout(previous.y, current.y);
    return onlyWidthChanged ? Vec2{current.x, current.x / aspect} : FromHeight(current, aspect);
}

}  // namespace TC::World::Game::AdventCalendar
