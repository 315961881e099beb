/*
 * Checks the time limits for what follows a solved room: when the praise may begin, how long the
 * celebration may last, and whether camera moves and held hands come before speech.
 */
#include "advent/checks/payoff_budget.h"

#include <gtest/gtest.h>

#include <cmath>

namespace TC::World::Game::AdventCalendar {
namespace {

TEST(PayoffBudget, HoldsNobodyUp) {
    using namespace AdventReactionPlan;
    // The start may lie from 0 to 1.2 s, and 1.2 itself still fits.
    EXPECT_TRUE(FitsSuccessLineStart(1.2f));
    EXPECT_FALSE(FitsSuccessLineStart(1.21f));
    EXPECT_FALSE(FitsSuccessLineStart(-0.1f));
    EXPECT_TRUE(FitsPayoff(2.5f, 0));
    EXPECT_TRUE(FitsPayoff(2.75f, 2.5f));
    EXPECT_FALSE(FitsPayoff(2.75f, 1));
    EXPECT_TRUE(FitsSolveToLeave(2.5f, 6));
    EXPECT_FALSE(FitsSolveToLeave(3.5f, 3));
    // An unknown length is refused, although the cap for it falls back to 5 s and 1 s would be
    // within that.
    EXPECT_FALSE(FitsSolveToLeave(1, NAN));
    EXPECT_EQ(LeaveCapSeconds(NAN), 5);
}

TEST(PayoffBudget, SpeaksWhenEverythingIsInView) {
    using namespace AdventReactionPlan;
    EXPECT_TRUE(FramesRoomFirst({}, {0}));
    // A line may begin at 0.8 s, the moment the move ends, but not at 0.5 s during it.
    EXPECT_TRUE(FramesRoomFirst({{0, 0.8f}}, {0.8f, 2}));
    EXPECT_FALSE(FramesRoomFirst({{0, 0.8f}}, {0.5f}));
    EXPECT_FALSE(FramesRoomFirst({{0, 0.8f}, {1, 1}}, {}));
    EXPECT_TRUE(HoldsHandsFirst(0, {{0, 3}}));
    EXPECT_FALSE(HoldsHandsFirst(1, {{0, 0.5f}, {0.8f, 0.5f}}));
    EXPECT_FALSE(SpeaksOnceRoomFramed(0.5f, 0.8f));
}

}  // namespace
}  // namespace TC::World::Game::AdventCalendar
