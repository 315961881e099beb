/*
 * Checks how far touch areas grow towards a wished size, and how such a size is converted between
 * centimetres on the glass and units of the world. Sizes is given boxes that make room for one
 * another, SizesAround also others that share the room and walls that don't give way.
 */
#include "advent/presentation/touch/tap_targets.h"

#include <gtest/gtest.h>

namespace TC::World::Game::AdventCalendar::AdventTapTargets {
namespace {

using Engine::Box;
using Engine::Vec2;
using Boxes = std::vector<Box>;

constexpr Vec2 one{1, 1};

// A wrong count leaves this helper before the loop could read past the end of `expected`.
void ExpectSizes(const std::vector<Vec2>& sizes, const std::vector<Vec2>& expected, const char* what) {
    ASSERT_EQ(sizes.size(), expected.size()) << what;
    for (std::size_t i = 0; i < sizes.size(); ++i) {
        EXPECT_LT(Distance(sizes[i], expected[i]), 0.0001f) << what << ": " << sizes[i].x << " x " << sizes[i].y;
    }
}

Boxes Pair(float distance) { return {Box::Around({0, 0}, one), Box::Around({distance, 0}, one)}; }

TEST(TapTargets, GrowUntilTheyTouch) {
    // Centres 1.4 apart leave a gap of 0.4. Both take half of it, so the width ends at 1.4, while
    // the height reaches 2.
    ExpectSizes(Sizes(Pair(1.4f), 2), {{1.4f, 2}, {1.4f, 2}}, "they share the gap");
    ExpectSizes(Sizes(Pair(0.9995f), 2), {{1, 2}, {1, 2}}, "a hair's overlap is none");
    ExpectSizes(Sizes(Pair(0.99f), 2), {one, one}, "overlapping ones stay as they are");
    ExpectSizes(Sizes({Box::Around({0, 0}, {3, 1})}, 2), {{3, 2}}, "none ever shrinks");
    ExpectSizes(Sizes({}, 2), {}, "none");

    // The wall begins at 1.8 - 1 = 0.8, which is 0.3 beside the box. Growing by that on both sides
    // gives 1.6.
    const Box wall = Box::Around({0.5f + 0.3f + 1, 0}, {2, 20}), around = Box::Around({0, 0}, {4, 4});
    ExpectSizes(SizesAround(Pair(5), {}, {}, 2), {{2, 2}, {2, 2}}, "far apart");
    ExpectSizes(SizesAround(Pair(1.4f), {}, {}, 2), {{1.4f, 2}, {1.4f, 2}}, "close together");
    ExpectSizes(SizesAround({Pair(0)[0]}, {}, {wall}, 2), {{1.6f, 2}}, "up to a wall");
    ExpectSizes(SizesAround({Pair(0)[0]}, {}, {around}, 2), {{2, 2}}, "in front of a wall");
    ExpectSizes(SizesAround({Pair(0)[0]}, {Pair(1.5f)[1]}, {}, 2), {{1.5f, 2}}, "beside what shares the room");
}

TEST(TapTargets, AreMeasuredOnTheScreen) {
    const float pixels = PixelsPerUnit(768, 3.84f);
    EXPECT_FLOAT_EQ(pixels, 100);
    // 2.54 cm are one inch, thus 160 pixels, and at 100 pixels per unit 1.6 units.
    EXPECT_FLOAT_EQ(CentimetresToWorld(2.54f, 160, pixels), 1.6f);
    EXPECT_FLOAT_EQ(WorldToCentimetres(1.6f, 160, pixels), 2.54f);
    EXPECT_EQ(PixelsPerUnit(768, 0), 0);
    EXPECT_EQ(CentimetresToWorld(1, 160, 0), 0);
    EXPECT_EQ(WorldToCentimetres(1, 0, 100), 0);
    EXPECT_EQ(SmallestSide({{3, 2}, {1, 4}}), 1);
    EXPECT_EQ(SmallestSide({}), 0);
}

}  // namespace
}  // namespace TC::World::Game::AdventCalendar::AdventTapTargets
