/*
 * Works out boxes and darkness for the letterbox and keeps no state. Piece() lays four boxes
 * around a block, Opening() finds the hole between them again, and the shadow functions split the
 * rim of that hole into strips and corners. ShadowFalloff() is the one curve behind all the
 * darkness, so strips and corners fit together.
 */
#include "advent/presentation/letterbox/letterbox_fit.h"

#include <cmath>

#include "advent/presentation/frame/room_frame.h"

namespace TC::World::Game::AdventCalendar::AdventLetterboxFit {

using namespace Engine;
using enum AdventLetterboxSide;

Box Piece(const Box& block, AdventLetterboxSide side) {
    const Box wide = AdventRoomFrame::View(block, WIDE_ASPECT);
    const float height = block.Size().y, margin = Margin(block), depth = height * MIN_DEPTH_OF_HEIGHT;
    // The outer of the two edges counts, so a block wider than the wide view still gets its
    // margin.
    const float left = std::min(wide.min.x, block.min.x) - margin, right = std::max(wide.max.x, block.max.x) + margin;
    switch (side) {
        case Top: return {{left, block.max.y}, {right, block.max.y + depth}};
        case Bottom: return {{left, block.min.y - depth}, {right, block.min.y}};
        // The sides reach a margin past the block's top and bottom, into the pieces there, so no
        // gap opens at the corners.
        case Left: return {{left, block.min.y - margin}, {block.min.x, block.max.y + margin}};
        case Right: break;
    }
    return {{block.max.x, block.min.y - margin}, {right, block.max.y + margin}};
}

std::vector<std::pair<AdventLetterboxSide, Box>> Pieces(const Box& block) {
    std::vector<std::pair<AdventLetterboxSide, Box>> pieces;
    for (const auto side : SIDES) pieces.emplace_back(side, Piece(block, side));
    return pieces;
}

bool IsAtFit(const Box& now, const Box& lastFit) {
    const Vec2 size = now.Size(), lastSize = lastFit.Size();
    // Without a last fit there is nothing to differ from, so this counts as fitting.
    if (lastSize.x <= 0 || lastSize.y <= 0) return true;
    const auto isNear = [](Vec2 a, Vec2 b) {
        return std::abs(a.x - b.x) <= FIT_TOLERANCE && std::abs(a.y - b.y) <= FIT_TOLERANCE;
    };
    return isNear(now.min, lastFit.min) && isNear(size, lastSize);
}

Box Opening(const std::array<Box, 4>& pieces) {
    // Unpacked by position: boxes in another order than SIDES give a wrong opening without any
    // error.
    const auto& [top, bottom, left, right] = pieces;
    return {{left.max.x, bottom.max.y}, {right.min.x, top.min.y}};
}

float ShadowWidth(float blockHeight, float partOfHeight, const Box& opening) {
    const Vec2 size = opening.Size();
    // At most half the shorter side, so opposite shadows never overlap. The opening must not be
    // inside out, as std::clamp needs its limits in order.
    return std::clamp(blockHeight * partOfHeight, 0.f, std::min(size.x, size.y) / 2);
}

float ShadowFalloff(float t) {
    t = Clamp01(t);
    // Level at both ends, so no line shows where the shadow stops: 0 gives 1, 0.25 gives about
    // 0.84, 0.5 gives 0.5 and 1 gives 0.
    return 1 - t * t * (3 - 2 * t);
}

// The darker one wins. Where u reaches 1 its part is 0 and only v's is left, just as in the strip
// that joins there.
float CornerAlpha(float u, float v) { return std::max(ShadowFalloff(u), ShadowFalloff(v)); }

float ShadowAlphaAt(Vec2 point, const Box& opening, float width) {
    const Vec2 low = point - opening.min, high = opening.max - point;
    // The lower edges belong to the opening and the upper ones don't. A width of 0 must leave
    // here, before the division.
    if (width <= 0 || low.x < 0 || low.y < 0 || high.x <= 0 || high.y <= 0) return 0;
    return ShadowFalloff(std::min({low.x, low.y, high.x, high.y}) / width);
}

std::vector<AdventLetterboxShadow> ShadowPieces(const Box& opening, float width) {
    using enum AdventLetterboxShadowPart;
    const Vec2 size = opening.Size();
    if (width <= 0 || size.x <= 0 || size.y <= 0) return {};
    // Limited again, for any width passed in: an opening of 4 x 2 with a width of 3 gets a band of
    // 1, which leaves the left and right strips no height.
    const float band = std::min(width, std::min(size.x, size.y) / 2);
    const Vec2 low = opening.min, high = opening.max;
    const Vec2 innerLow = low + Vec2::One * band, innerHigh = high - Vec2::One * band;
    return {
        {Top, {{innerLow.x, innerHigh.y}, {innerHigh.x, high.y}}, -90},
        {Bottom, {{innerLow.x, low.y}, {innerHigh.x, innerLow.y}}, 90},
        {Left, {{low.x, innerLow.y}, {innerLow.x, innerHigh.y}}, 0},
        {Right, {{innerHigh.x, innerLow.y}, {high.x, innerHigh.y}}, 180},
        {BottomLeft, {low, innerLow}, 0},
        {BottomRight, {{innerHigh.x, low.y}, {high.x, innerLow.y}}, 90},
        {TopRight, {innerHigh, high}, 180},
        {TopLeft, {{low.x, innerHigh.y}, {innerLow.x, high.y}}, 270},
    };
}

Vec2 ShadowScale(const Box& rect, float turn) {
    // Rounding down handles negative turns too: -90 and 270 both come to 90, and 180 to 0. At 90
    // the sides are swapped, since the picture is scaled before it is turned.
    const float half = turn - std::floor(turn / 180) * 180;
    const Vec2 size = rect.Size();
    return std::abs(half - 90) < 1 ? Vec2(size.y, size.x) : size;
}

// No duration means gone at once; otherwise 0.5 of 2 seconds leaves 0.75.
float FadeAlpha(float elapsed, float seconds) { return seconds <= 0 ? 0 : Clamp01(1 - elapsed / seconds); }

}  // namespace TC::World::Game::AdventCalendar::AdventLetterboxFit
