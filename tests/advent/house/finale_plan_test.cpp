/*
 * Checks the arithmetic of the finale as plain functions, without a scene or a camera. The view
 * starts on the room of the last day and widens to the whole house, the scenes that are still
 * missing are listed by day, and the rain is stretched to the wider view. Each result depends on
 * its arguments alone, so the tests need no order.
 */
#include "advent/house/free_roam/finale_plan.h"

#include <gtest/gtest.h>

namespace TC::World::Game::AdventCalendar::AdventHouseFinalePlan {
namespace {

using namespace Engine;
using Days = std::vector<int>;

TEST(FinalePlan, LeadsFromTheRoomToTheHouse) {
    // The house is 40 wide and 20 high, but a half height of 12 at aspect 2 shows 48 by 24 around
    // the middle (10, 0).
    const Box room{{0, 0}, {4, 3}}, house = WholeHouseView({{-10, -10}, {30, 10}}, 12, 2);
    EXPECT_EQ(house, (Box{{-14, -12}, {34, 12}}));
    EXPECT_EQ(PullOutViewAt(room, house, 0, 3, PULL_OUT_EASE), room);
    EXPECT_EQ(PullOutViewAt(room, house, 3.1f, 3, PULL_OUT_EASE), house);
    EXPECT_EQ(PullOutViewAt(room, house, 1.5f, 3, Ease::Default).Center(), (room.Center() + house.Center()) * 0.5f);
    // A move that takes no time is over at once, so there is no division by zero.
    EXPECT_EQ(PullOutProgress(0, 0), 1);
    EXPECT_TRUE(IsExactFit(12, {10, 0}, 12.0005f, {10, 0}, 0.001f));
    EXPECT_FALSE(IsExactFit(12, {10.1f, 0}, 12, {10, 0}, 0.001f));
}

TEST(FinalePlan, BringsInWhatIsNotShownYet) {
    const std::vector<int> completed{3, 3, 24, 30, 7};
    // Day 3 counts once, and 30 is no day of the calendar. Day 24 comes in only when the flag says
    // so.
    EXPECT_EQ(WholeHouseScenes(completed, 24, false), (Days{3, 7}));
    EXPECT_EQ(WholeHouseScenes(completed, 24, true), (Days{3, 7, 24}));
    EXPECT_EQ(ScenesRevealedAtPullOut(completed, 24, true, {3}), (Days{7, 24}));
}

TEST(FinalePlan, LetsItRainOverTheWholeView) {
    EXPECT_EQ(RainScale(10.8f, 5.4f), 2);
    EXPECT_EQ(RainScale(10, 0), 1);
    struct {
        // 40 / 1 * 1.1 gives 44. 19.2 / 2 * 1.1 is only 10.56, so the authored 21 stays, as it
        // does for a scale of 0.
        float viewWidth, scale, authoredWidth, width;
    } const cases[]{{19.2f, 2, 21, 21}, {40, 1, 21, 44}, {40, 0, 21, 21}};
    for (const auto& [view, scale, authored, width] : cases) {
        EXPECT_FLOAT_EQ(RainEmitterWidth(view, scale, authored, 1.1f), width);
    }
}

}  // namespace
}  // namespace TC::World::Game::AdventCalendar::AdventHouseFinalePlan
