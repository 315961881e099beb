#include <gtest/gtest.h>

#include <cmath>
#include <string>

#include "advent/activity/show/reaction_plan.h"
#include "advent/activity/show/success_line_plan.h"

namespace TC::World::Game::AdventCalendar {
namespace {

constexpr float Unknown = NAN;

TEST(SuccessLine, SaysTheSpeechAndThenThePraise) {
    using namespace AdventSuccessLinePlan;
    const AdventActivity::VoiceLine moo("moo"), ten("ten"), well("well-done"), none;
    EXPECT_EQ(Cues({}, well, -1), (std::vector<Cue>{{well, 0}}));
    EXPECT_EQ(Cues({{ten, 1.5f}, {none, 0}, {moo, 0.2f}}, well, 0.5f),
              (std::vector<Cue>{{moo, 0.2f}, {ten, 1.5f}, {well, 1.5f}}));
    EXPECT_EQ(Cues({{moo, -2}, {ten, -1}}, none, 3), (std::vector<Cue>{{moo, 0}, {ten, 0}}));
}

TEST(SuccessLine, SendsItsClipsOneByOne) {
    using namespace AdventSuccessLinePlan;
    EXPECT_EQ(DueCount({0, 1, 2}, 1.00005f), 2);
    EXPECT_EQ(DueCount({0, 3, 1}, 1), 1);
    EXPECT_FALSE(NextCueGoes(0, 1, true));
    EXPECT_TRUE(NextCueGoes(0, 1, false));
    EXPECT_TRUE(IsPending(false, 1, 2));
    EXPECT_FALSE(IsPending(false, 2, 2));

    EXPECT_EQ(EndSeconds({}), 0);
    EXPECT_EQ(EndSeconds({{-0.5f, 2}, {1, 0.5f}}), 2);
    EXPECT_TRUE(std::isnan(EndSeconds({{0, Unknown}, {1, 2}})));
}

TEST(SuccessLine, PlacesClipsWhereTheirWordsFall) {
    using namespace AdventSuccessLinePlan;
    EXPECT_EQ(SpeechStarts({{1, 0.5f, 2}, {2, 0.2f, 1}}), (std::vector{0.5f, 2.5f}));
    EXPECT_EQ(SpeechStarts({{0.2f, 0.7f, 1}, {2, 0, 1}}), (std::vector{0.f, 2.5f}));
    EXPECT_FLOAT_EQ(ClosingAt({}, 0.7f), 0.7f);
    EXPECT_FLOAT_EQ(ClosingAt({{1, 0.5f, 2}}, 1), 2.5f);
}

TEST(Reaction, LastsUntilItsLastStepEnds) {
    using namespace AdventReactionPlan;
    EXPECT_EQ(TotalSeconds({}), 0);
    EXPECT_EQ(TotalSeconds({{0, 1}, {2, 0.5f}, {2.2f, 9, true}}), 2.5f);
    EXPECT_EQ(RoomFramedAtSeconds({{-1, 0.5f}, {1, -3}}), 1);
    EXPECT_EQ(SuccessLineEndSeconds(-1, 2), 2);
    EXPECT_EQ(AudioCapExtraSeconds(3.45f), 0);
    EXPECT_FLOAT_EQ(AudioCapExtraSeconds(5), 1.55f);
    EXPECT_EQ(LeaveCapSeconds(Unknown), 5);
}

TEST(Reaction, KeepsToTheTimeBudget) {
    using namespace AdventReactionPlan;
    EXPECT_TRUE(FitsSuccessLineStart(1.2f));
    EXPECT_FALSE(FitsSuccessLineStart(1.21f));
    EXPECT_FALSE(FitsSuccessLineStart(-0.1f));
    EXPECT_TRUE(FitsPayoff(2.5f, 0));
    EXPECT_TRUE(FitsPayoff(2.75f, 2.5f));
    EXPECT_FALSE(FitsPayoff(2.75f, 1));
    EXPECT_TRUE(FitsSolveToLeave(2.5f, 6));
    EXPECT_FALSE(FitsSolveToLeave(3.5f, 3));
    EXPECT_FALSE(FitsSolveToLeave(1, Unknown));
}

TEST(Reaction, SpeaksWhenEverythingIsInView) {
    using namespace AdventReactionPlan;
    EXPECT_TRUE(FramesRoomFirst({}, {0}));
    EXPECT_TRUE(FramesRoomFirst({{0, 0.8f}}, {0.8f, 2}));
    EXPECT_FALSE(FramesRoomFirst({{0, 0.8f}}, {0.5f}));
    EXPECT_FALSE(FramesRoomFirst({{0, 0.8f}, {1, 1}}, {}));
    EXPECT_TRUE(HoldsHandsFirst(0, {{0, 3}}));
    EXPECT_FALSE(HoldsHandsFirst(1, {{0, 0.5f}, {0.8f, 0.5f}}));
    EXPECT_FALSE(SpeaksOnceRoomFramed(0.5f, 0.8f));
}

}  // namespace
}  // namespace TC::World::Game::AdventCalendar
