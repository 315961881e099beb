/*
 * Works out, from plain numbers and without touching a scene, where the parts of a room's shell
 * stand. A band's insets become a span, the caps take its ends, and the middle left between them
 * is filled with tiles, from whose count and width the marks get their places. Spans and middles
 * are measured from the room's middle, marks from the left end of the tiles. MovedPictures stands
 * apart and compares two lists of picture rectangles.
 */
#include "advent/house/finished/room_shell_layout.h"

#include <algorithm>
#include <cmath>
#include <map>

namespace TC::World::Game::AdventCalendar::AdventRoomShellLayout {

using namespace Engine;

static constexpr float EPSILON = 0.0001f;  // an exact multiple counts as whole

// Written so that a width that is not a number fails the comparison and becomes the minimum too.
float ClampWidth(float width) { return width >= MIN_WIDTH ? width : MIN_WIDTH; }

Box RoomRect(Vec2 centre, float width, float height) { return Box::Around(centre, {width, height}); }

float SideCentreX(float width, float sideWidth, bool isLeft) {
    const float right = width / 2 - sideWidth / 2;
    return isLeft ? -right : right;
}

// Bands

Insets InsetsOf(float width, float xMin, float xMax) { return {width / 2 + xMin, width / 2 - xMax}; }

// Insets of 1 and 0.5 in a width of 10 give -4 to 4.5. Insets that overlap give an empty span at
// the left inset, never a negative one.
Span BandSpan(float width, Insets insets) {
    const float left = insets.Left - width / 2;
    return {left, std::max(left, width / 2 - insets.Right)};
}

float CapCentreX(float width, Insets insets, float capWidth, bool isLeft) {
    const Span span = BandSpan(width, insets);
    return isLeft ? span.Left + capWidth / 2 : span.Right - capWidth / 2;
}

Middle BandMiddle(float width, Insets insets, float capWidth, float wholeTile) {
    const Span span = BandSpan(width, insets);
    // Caps too wide for the span meet at its centre, which leaves a middle of zero width.
    const float left = std::min(span.Left + capWidth, (span.Left + span.Right) / 2);
    const float right = std::max(span.Right - capWidth, left);
    Middle middle{(left + right) / 2, right - left};
    // The centre stays, so the remainder is shared by both ends: a middle of 6.5 with tiles of 2
    // becomes 6, with 0.25 free at each side.
    if (wholeTile > 0 && middle.Width > 0) middle.Width = float(WholeTileCount(middle.Width, wholeTile)) * wholeTile;
    return middle;
}

int WholeTileCount(float middle, float tile) {
    if (tile <= 0 || !std::isfinite(middle)) return 0;
    // At least one tile is kept, even where the middle is narrower than it.
    return std::max(1, int(std::floor(std::max(middle, 0.f) / tile + EPSILON)));
}

// Marks

float Phase(float phase) { return std::isfinite(phase) ? phase - std::floor(phase) : 0; }

// Both ends of the range count, since rounding can turn a phase of 0 into one just below 1.
bool IsJoin(float phase) {
    const float part = Phase(phase);
    return part < EPSILON || part > 1 - EPSILON;
}

int MarkCount(int tiles, float phase) {
    if (tiles <= 0) return 0;
    return IsJoin(phase) ? tiles + 1 : tiles;
}

// Three tiles of 2 give 0, 2, 4, 6 at the joins, and 1, 3, 5 for a phase of 0.5.
std::vector<float> MarkXs(int tiles, float tileWidth, float phase) {
    const float first = IsJoin(phase) ? 0 : Phase(phase);
    std::vector<float> xs;
    for (int i = 0; i < MarkCount(tiles, phase); ++i) xs.push_back((first + float(i)) * tileWidth);
    return xs;
}

// A check

std::vector<std::string> MovedPictures(const Pictures& before, const Pictures& after, float tolerance) {
    struct Places {
        std::vector<Box> before, after;
    };
    // Several pictures may share a path, so their rectangles are gathered and compared in the
    // order given.
    std::map<std::string, Places> byPath;
    for (const auto& [path, rect] : before) byPath[path].before.push_back(rect);
    for (const auto& [path, rect] : after) byPath[path].after.push_back(rect);

    const auto isSame = [tolerance](const Box& a, const Box& b) {
        return std::ranges::max({std::abs(a.min.x - b.min.x), std::abs(a.max.x - b.max.x), std::abs(a.min.y - b.min.y),
                                 std::abs(a.max.y - b.max.y)}) <= tolerance;
    };
    std::vector<std::string> moved;
    for (const auto& [path, places] : byPath) {
        // Lists of different length are unequal, so a path that appeared or vanished is reported
        // too.
        if (!std::ranges::equal(places.before, places.after, isSame)) moved.push_back(path);
    }
    return moved;
}

}  // namespace TC::World::Game::AdventCalendar::AdventRoomShellLayout
