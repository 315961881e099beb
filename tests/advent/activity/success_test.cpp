/*
 * Checks when the lines and clips of a success are played and how long a reaction lasts. Spoken
 * lines become a sorted list of cues, with the praise after the speech, and the cues are then sent
 * in order as they fall due. The length of a reaction comes from the step that ends last.
 */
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
    // The empty line drops out and the rest is sorted by time. The praise is due at 0.5 but waits
    // for the last cue at 1.5.
    EXPECT_EQ(Cues({{ten, 1.5f}, {none, 0}, {moo, 0.2f}}, well, 0.5f),
              (std::vector<Cue>{{moo, 0.2f}, {ten, 1.5f}, {well, 1.5f}}));
    EXPECT_EQ(Cues({{moo, -2}, {ten, -1}}, none, 3), (std::vector<Cue>{{moo, 0}, {ten, 0}}));
}

TEST(SuccessLine, SendsItsClipsOneByOne) {
    using namespace AdventSuccessLinePlan;
    EXPECT_EQ(DueCount({0, 1, 2}, 1.00005f), 2);
    // Counting stops at the first cue that is not yet due, so the 3 holds back the 1 behind it.
    EXPECT_EQ(DueCount({0, 3, 1}, 1), 1);
    EXPECT_FALSE(NextCueGoes(0, 1, true));
    EXPECT_TRUE(NextCueGoes(0, 1, false));
    EXPECT_TRUE(IsPending(false, 1, 2));
    EXPECT_FALSE(IsPending(false, 2, 2));

    EXPECT_EQ(EndSeconds({}), 0);
    // A negative start counts as 0, so the first clip ends at 2 and not at 1.5, later than the
    // second.
    EXPECT_EQ(EndSeconds({{-0.5f, 2}, {1, 0.5f}}), 2);
    // An unknown length makes the whole end unknown, even when a later clip has a known one.
    EXPECT_TRUE(std::isnan(EndSeconds({{0, Unknown}, {1, 2}})));
}

TEST(Reaction, LastsUntilItsLastStepEnds) {
    using namespace AdventReactionPlan;
    EXPECT_EQ(TotalSeconds({}), 0);
    // The step marked true is left out, otherwise the total would be 11.2.
    EXPECT_EQ(TotalSeconds({{0, 1}, {2, 0.5f}, {2.2f, 9, true}}), 2.5f);
    // A start of -1 and a length of -3 both count as 0, so the steps end at 0.5 and 1.
    EXPECT_EQ(RoomFramedAtSeconds({{-1, 0.5f}, {1, -3}}), 1);
    EXPECT_EQ(SuccessLineEndSeconds(-1, 2), 2);
    EXPECT_EQ(AudioCapExtraSeconds(3.45f), 0);
    // What goes beyond 3.45 s is extra: 5 minus 3.45 is 1.55.
    EXPECT_FLOAT_EQ(AudioCapExtraSeconds(5), 1.55f);
}

}  // namespace
}  // namespace TC::World::Game::AdventCalendar
