/*
 * Checks the rules that keep pictures and rooms within the part of the house the camera frames,
 * using small boxes whose overhang can be worked out by hand. It also checks how a room's own
 * units are turned into those of its block, and how screen shapes are named in previews.
 */
#include "advent/checks/house_layout_rules.h"

#include <gtest/gtest.h>

#include <cmath>

#include "advent/checks/region_preview.h"
#include "advent/checks/room_on_screen.h"

namespace TC::World::Game::AdventCalendar {
namespace {

using namespace Engine;

TEST(HouseLayout, NamesWhatDoesNotFit) {
    using namespace AdventHouseLayoutRules;
    const Box block{{-6, -4.5f}, {6, 4.5f}};
    // The wall fills the block exactly and is no problem, as touching the edge counts as inside.
    // The tree reaches 6.25 where the block ends at 6, so it overhangs by 0.25.
    const std::vector<Picture> pictures{{"Props/Wall", block}, {"Props/Tree", {{0, 0}, {6.25f, 1}}}};
    const auto outside = Outside(pictures, block);
    EXPECT_EQ(outside, (std::vector<Overhanging>{{"Props/Tree", 0.25f}}));
    EXPECT_EQ(FitMessage(3, outside),
              "day 03: 1 picture(s) stand outside the region's 4:3 block (the camera frame): Props/Tree by 0.25; move "
              "them in, move the frame (Region-03/Centre), or move the Activity anchor");
    EXPECT_EQ(FitMessage(3, {}), "");
    EXPECT_EQ(UnderHudCorners({{"Lamp", {{-6, 4}, {-5, 4.5f}}}, {"Rug", {{-1, -1}, {1, 1}}}}, block),
              std::vector<std::string>{"Lamp"});
    // A point on the border, at 6, still belongs to the room; 6.1 does not.
    EXPECT_EQ(OutsideEveryRoom({{"hat", {6, 0}}, {"kite", {6.1f, 0}}}, {block}), std::vector<std::string>{"kite"});
    // The block keeps its size of 12 by 9 and moves its centre to x = 10, so its left edge is 10 -
    // 6 = 4.
    EXPECT_EQ(CentredOn(block, {10, 0}).min, Vec2(4, -4.5f));
}

TEST(RoomOnScreen, PutsEachRoomIntoItsBlock) {
    using namespace AdventRoomOnScreen;
    EXPECT_EQ(ANCHOR_SCALES.size(), 24u);
    EXPECT_FLOAT_EQ(Factor("Activity-lw-bed", false, 9.6f), 0.8f);
    EXPECT_EQ(Factor("Activity-lw-bed", true, 9.6f), 1);
    // A room without an entry is not an error: it gets the factor 1.
    EXPECT_EQ(Factor("Activity-none", false, 9.6f), 1);
    EXPECT_NEAR(BlockInRoom("Activity-none", 9.6f).Size().x, 10.24f, 0.001f);
    // Without a usable size the block is still 12.8 by 9.6, which is 4:3, with its centre 0.494
    // above the room's origin. The distances of both corners are added, so one small sum proves
    // both right.
    const Box block = BlockInRoom("Activity-tc-disco-ball", NAN);
    EXPECT_LT(Distance(block.min, Vec2(-6.4f, -4.306f)) + Distance(block.max, Vec2(6.4f, 5.294f)), 0.001f);
    // Going into the room's own units divides by the factor: 1.6 / 0.8 = 2.
    EXPECT_FLOAT_EQ(RoomLocal(1.6f, 0.8f), 2);
}

TEST(RegionPreview, NamesScreens) {
    using AdventRegionPreview::Label;
    // 13 / 6 is the same ratio as 19.5 / 9, and 7 / 3 the same as 21 / 9.
    EXPECT_EQ(Label(4 / 3.f) + " " + Label(13 / 6.f) + " " + Label(7 / 3.f), "4:3 19.5:9 21:9");
}

}  // namespace
}  // namespace TC::World::Game::AdventCalendar
