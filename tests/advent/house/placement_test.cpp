/*
 * Checks the arithmetic that places decorations, in a house of 20 by 10 whose two rooms meet at x
 * = 9.
 */
#include "advent/rooms/items/decorate_placement.h"

#include <gtest/gtest.h>

namespace TC::World::Game::AdventCalendar::AdventDecoratePlacement {
namespace {

using namespace Engine;

const Box house{{0, 0}, {20, 10}};
const Box left{{0, 0}, {9, 10}}, right{{9, 0}, {20, 10}};  // they share a wall

TEST(Placement, IsAPartOfTheHouse) {
    struct {
        Vec2 world, part;
    } const cases[]{{{10, 5}, {0.5f, 0.5f}}, {{20, 10}, {1, 1}}, {{-4, 12}, {0, 1}}};
    // (-4, 12) lies outside and is clamped to (0, 1).
    for (const auto& [world, part] : cases) EXPECT_EQ(Normalize(house, world), part);
    // Without a width, x becomes 0 instead of a division by zero.
    EXPECT_EQ(Normalize({{3, 0}, {3, 10}}, {7, 5}), Vec2(0, 0.5f));
    EXPECT_EQ(Denormalize(house, {0.5f, 1}), Vec2(10, 10));
}

TEST(Placement, NeedsARoomBehindTheMiddle) {
    // On the shared wall the first room in the list wins.
    EXPECT_EQ(RoomAt({left, right}, {9, 3}), 0);
    EXPECT_EQ(RoomAt({left, right}, {9.1f, 3}), 1);
    EXPECT_EQ(RoomAt({left, right}, {21, 3}), -1);
    // With no rooms at all, any place will do.
    EXPECT_TRUE(LandsInARoom({}, Box::Around({50, 50}, {1, 1})));
    EXPECT_FALSE(LandsInARoom({left}, Box::Around({50, 50}, {1, 1})));
}

TEST(Placement, MovesThingsIntoTheirRoom) {
    struct {
        const char* what;
        Vec2 middle, size, placed;  // the thing's own point is its middle
    } const cases[]{
        {"what fits stays", {4, 5}, {2, 2}, {4, 5}},
        {"from the wall into its room", {8.5f, 5}, {2, 2}, {8, 5}},
        {"from outside the house", {1, 9.8f}, {4, 2}, {2, 9}},
        {"wider than the room: its middle, then into the house", {3, 5}, {12, 2}, {6, 5}},
    };
    for (const auto& [what, middle, size, placed] : cases) {
        // The thing 12 wide is centred in the left room at 4.5, then pushed to 6, half its width
        // from the house's edge.
        EXPECT_EQ(ClampIntoRoom(house, {left, right}, Box::Around(middle, size), middle), placed) << what;
    }
}

TEST(Placement, CountsBesideTheHouse) {
    // A quarter of 20 by 10 adds 5 and 2.5 on each side; a negative share adds nothing.
    EXPECT_EQ(DropArea(house, 0.25f), (Box{{-5, -2.5f}, {25, 12.5f}}));
    EXPECT_EQ(DropArea(house, -1), house);
}

TEST(Placement, KnowsWhatAMirroredPictureCovers) {
    // Mirroring must not swap the corners: 1 by 2 at double size covers 2 by 4.
    EXPECT_EQ(DrawnRectAt({{0, 0}, {1, 2}}, {10, 10}, {2, 2}, {1, 0}, {-1, 1}), (Box{{10, 10}, {12, 14}}));
}

}  // namespace
}  // namespace TC::World::Game::AdventCalendar::AdventDecoratePlacement
