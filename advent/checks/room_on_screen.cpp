/*
 * Looks up a room by its key in a fixed table and derives from the row how large the room is shown
 * and which block it fills in its own units. DayOf, Factor and BlockInRoom all search through
 * RowOf, and a key without a row gets a default from each: day 0, factor 1 or DefaultBlockInRoom.
 */
#include "advent/checks/room_on_screen.h"

#include <algorithm>

#include "advent/presentation/frame/region_layout.h"

namespace TC::World::Game::AdventCalendar::AdventRoomOnScreen {

using namespace Engine;

// The search stops at the first match, so a second row with the same key would not be found by it.
static constexpr AnchorScale rows[] = {
    {1, "Activity-tc-disco-ball", 1, {0, 0.494f}},
    {2, "Activity-lw-snowman-hat", 1, {}},
    {3, "Activity-tk-red-gold-pattern", 1, {}},
    {4, "Activity-zp-open-door", 1, {}},
    {5, "Activity-tc-missing-shoe", 1, {}},
    {6, "Activity-lw-sleepy-z", 1, {}},
    {7, "Activity-tk-orange-oranges", 1, {}},
    {8, "Activity-zp-cosy-socks", 1, {}},
    {9, "Activity-tc-heavier-gift", 1, {}},
    {10, "Activity-lw-bed", 1, {}},
    {11, "Activity-tk-lost-red", 1, {-0.0102f, -0.0011f}},
    {12, "Activity-zp-animal-sound", 1, {-0.1242f, 0.0027f}},
    {13, "Activity-tc-make-ten", 1, {}},
    {14, "Activity-lw-sled", 1, {}},
    {15, "Activity-tk-green-tree", 1, {}},
    {16, "Activity-zp-festive-dance", 1, {}},
    {17, "Activity-tc-candy-canes", 1, {}},
    {18, "Activity-lw-bells", 1, {}},
    {19, "Activity-tk-gold-silver-tinsel", 1, {-0.2636f, 0.1977f}},
    {20, "Activity-zp-banner-pattern", 1, {-0.0391f, 0}},
    {21, "Activity-tc-clock-four", 1, {}},
    {22, "Activity-lw-cup", 1, {0, -0.4643f}},
    {23, "Activity-tc-mince-pie", 1, {}},
    {24, "Activity-all-decorate-tree", 1, {}},
};
const std::span<const AnchorScale> ANCHOR_SCALES = rows;

static const AnchorScale* RowOf(std::string_view activity) {
    const auto* row = std::ranges::find(rows, activity, &AnchorScale::Activity);
    return row == std::end(rows) ? nullptr : row;
}

int DayOf(std::string_view activity) {
    const AnchorScale* row = RowOf(activity);
    return row ? row->Day : 0;
}

float Factor(std::string_view activity, bool isFramedByFocus, float regionHeight) {
    const AnchorScale* row = RowOf(activity);
    // A room that the focus frames counts as filling the screen, whatever scale its row has.
    return isFramedByFocus || !row ? 1 : AdventRegionHeight::ScreenFactor(row->Scale, regionHeight);
}

Box BlockInRoom(std::string_view activity, float regionHeight) {
    const AnchorScale* row = RowOf(activity);
    if (!row) return AdventRegionAnchor::DefaultBlockInRoom;
    const float scale = std::max(row->Scale, AdventRegionAnchor::MIN_SCALE);
    // The scale divides here because the block is wanted in the room's units: at a scale of 0.5 it
    // is twice as large as in the world. MIN_SCALE bounds the divisor from below.
    return Box::Around(row->Offset, AdventRegionHeight::Size(regionHeight) / scale);
}

// Turns a length on the screen back into the room's units: 1 at a factor of 0.5 gives 2. The floor
// of 0.01 prevents a division by zero.
float RoomLocal(float onScreen, float factor) { return onScreen / std::max(factor, 0.01f); }

}  // namespace TC::World::Game::AdventCalendar::AdventRoomOnScreen
