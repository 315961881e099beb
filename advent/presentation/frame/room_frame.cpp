/*
 * Works out what the camera shows around a block and which parts of that the buttons cover. View
 * extends the block to the screen's aspect, HudRects lays the zones into such a view, and Problems
 * compares named content with both. Zone sizes in pixels become world units through CANVAS_HEIGHT,
 * and nothing is kept between calls.
 */
#include "advent/presentation/frame/room_frame.h"

#include <algorithm>

#include "engine/text/format.h"

namespace TC::World::Game::AdventCalendar::AdventRoomFrame {

using namespace Engine;

static constexpr float tolerance = 0.0001f;

std::span<const AdventHudZone> HudFor(bool hasTray) {
    if (hasTray) return TRAY_HUD;
    return ACTIVITY_HUD;
}

Box View(const Box& block, float aspect) {
    aspect = std::max(aspect, 0.01f);
    float height = block.Size().y;
    // On a screen narrower than 4:3 the height must grow, or the block's sides would be cut off:
    // 12.8 x 9.6 at aspect 1 needs a view 12.8 high. Wider screens keep the height of 9.6 and gain
    // width, about 17.07 at 16:9.
    if (aspect < BLOCK_ASPECT) height = std::max(height, block.Size().x / aspect);
    return Box::Around(block.Center(), {aspect * height, height});
}

Box ViewRect(Vec2 centre, float halfHeight, float aspect) {
    return Box::Around(centre, {2 * halfHeight * aspect, 2 * halfHeight});
}

AdventRoomFraming Frame(const Box& block, float aspect, const std::vector<Box>& content) {
    const Box view = View(block, aspect);
    const float halfHeight = view.Size().y / 2;
    const bool isClear = std::ranges::all_of(content, [&](const Box& part) { return Contains(view, part); });
    return {view.Center(), halfHeight, halfHeight, isClear, view};
}

std::vector<Box> HudRects(const Box& view, std::span<const AdventHudZone> zones, Vec4 safeInsets) {
    const Vec2 size = view.Size();
    // In a view 9.6 high a pixel is 9.6 / 1080 units, so a button of 150 x 165 covers about 1.33 x
    // 1.47.
    const float unitsPerPixel = size.y / CANVAS_HEIGHT;
    const Box inner{{view.min.x + size.x * safeInsets.x, view.min.y + size.y * safeInsets.z},
                    {view.max.x - size.x * safeInsets.y, view.max.y - size.y * safeInsets.w}};
    std::vector<Box> rects;
    for (const AdventHudZone& zone : zones) {
        using enum AdventScreenCorner;
        const Vec2 extent = zone.Size * unitsPerPixel;
        Box rect = inner;
        // A band keeps the whole width between the insets; the zone's own width is not used.
        if (zone.Corner == BottomBand) {
            rect.max.y = rect.min.y + extent.y;
        } else {
            const bool isLeft = zone.Corner == TopLeft || zone.Corner == BottomLeft;
            const bool isBottom = zone.Corner == BottomLeft || zone.Corner == BottomRight;
            rect.min = {isLeft ? inner.min.x : inner.max.x - extent.x, isBottom ? inner.min.y : inner.max.y - extent.y};
            rect.max = rect.min + extent;
        }
        rects.push_back(rect);
    }
    return rects;
}

Vec4 SafeInsets(const Box& safeArea, float screenWidth, float screenHeight) {
    const Vec2 safe = safeArea.Size();
    // Left, right, lower, upper is the order that HudRects reads. On a screen 2400 wide, a safe
    // area that begins at x = 120 gives 0.05 on the left.
    if (screenWidth <= 0 || screenHeight <= 0 || safe.x <= 0 || safe.y <= 0) return {};
    return {Clamp01(safeArea.min.x / screenWidth), Clamp01((screenWidth - safeArea.max.x) / screenWidth),
            Clamp01(safeArea.min.y / screenHeight), Clamp01((screenHeight - safeArea.max.y) / screenHeight)};
}

float TrayTop(const Box& block) { return block.min.y + block.Size().y * DECORATE_TRAY_HEIGHT / CANVAS_HEIGHT; }

std::vector<std::string> Problems(const Box& view, const std::vector<std::pair<std::string, Box>>& content,
                                  const std::vector<Box>& hud) {
    std::vector<std::string> problems;
    for (const auto& [name, rect] : content) {
        if (!Contains(view, rect)) problems.push_back(name + " reaches outside the view");
        for (std::size_t i = 0; i < hud.size(); ++i) {
            if (Overlaps(rect, hud[i])) problems.push_back(Format("{0} is under the HUD zone {1} button", name, i));
        }
    }
    return problems;
}

bool Contains(const Box& outer, const Box& inner) {
    return inner.min.x >= outer.min.x - tolerance && inner.max.x <= outer.max.x + tolerance &&
           inner.min.y >= outer.min.y - tolerance && inner.max.y <= outer.max.y + tolerance;
}

// The tolerance works against an overlap here, whereas in Contains it works in favour: rects that
// merely touch don't overlap, and one that lies right on the edge is still contained.
bool Overlaps(const Box& a, const Box& b) {
    return a.min.x < b.max.x - tolerance && a.max.x > b.min.x + tolerance && a.min.y < b.max.y - tolerance &&
           a.max.y > b.min.y + tolerance;
}

}  // namespace TC::World::Game::AdventCalendar::AdventRoomFrame
