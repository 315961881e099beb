/*
 * These tests pin down the rules that steer a day in the house: how a touch is answered, when the
 * success line may begin, what a replay gives, how the reward is timed and which voice line comes
 * next. Where the rules are plain functions of their arguments, a test is a table of inputs and
 * expected results, and a loop reports the row that fails. The voice pool is different: it
 * remembers its last picks between calls, so its test first resets that memory and then draws many
 * times in a row.
 */
#include <gtest/gtest.h>

#include <cmath>

#include "advent/house/day/day_store.h"
#include "advent/house/day/reward/reward_reveal_math.h"
#include "advent/house/day/reward/reward_source.h"
#include "advent/house/day/solve/solve_plan.h"
#include "advent/house/day/task_answer.h"
#include "advent/season/item.h"
#include "advent/season/vo_pool.h"

namespace TC::World::Game::AdventCalendar {
namespace {

// Infinity stands for a moment that doesn't come. It equals itself, so EXPECT_EQ can compare it
// exactly, and every finite time lies before it.
constexpr float Never = std::numeric_limits<float>::infinity();
constexpr auto Back = AdventRewardExit::ReturnToCalendar, Finale = AdventRewardExit::Finale;

// What the house answers to each verdict, in rooms of each kind.
TEST(TaskAnswer, SuitsWhatWasDone) {
    using Goal = AdventGoalModel;
    using Role = AdventElementRole;
    using Verdict = AdventActivityVerdict;
    using enum AdventTaskAnswer::Sound;
    using enum AdventTaskAnswer::Sparkle;
    using enum AdventTaskAnswer::Line;
    // This room has a single goal, at index 0. The lamp belongs to no goal, so its row in the
    // table carries -1.
    const AdventActivityModel taps({Goal::Tap("ball", 3)}, {{"ball", Role::Goal}, {"lamp", Role::Fixed}});
    const AdventActivityModel drags({Goal::Slot("jar", AdventAcceptRule::Ids({"cane"}), AdventSlotMode::Keep, 1),
                                     Goal::Dial("clock", 12, 0, 4), Goal::Done("tree")},
                                    {{"cane", Role::Piece}, {"lamp", Role::Fixed}});
    const AdventTaskAnswer nothing, ding{Ding, OnElement}, piece{Piece, OnElement};

    const struct {
        // The rooms are held by reference, so both must be declared before the table and outlive
        // it.
        const AdventActivityModel& room;
        Verdict verdict;
        // This is an index into the goals of the room in the order they were listed: in drags 0 is
        // the jar, 1 the clock and 2 the tree. -1 means that the step concerns no goal.
        int goal;
        const char* element;
        // Values without names fill Hears, then Sees, then Says. What a row leaves out keeps its
        // default, so {TapSoft} alone expects a sound with no sparkle and no line.
        AdventTaskAnswer answer;
    } cases[] = {
        {taps, Verdict::Progress, 0, "ball", ding},
        {taps, Verdict::Background, -1, "", {TapSoft, AtFinger}},
        {taps, Verdict::CoolingDown, 0, "ball", nothing},
        {taps, Verdict::AlreadyDone, 0, "ball", nothing},
        {taps, Verdict::Ignored, -1, "lamp", {.Says = Content}},
        {drags, Verdict::GoalComplete, 0, "cane", piece},
        {drags, Verdict::GoalComplete, 1, "clock", piece},
        {drags, Verdict::Solved, 2, "tree", ding},
        {drags, Verdict::Wrong, 0, "cane", {.Hears = TapSoft, .Says = ContentOnce}},
        {drags, Verdict::AlreadyDone, 0, "cane", {.Says = ContentOnce}},
        {drags, Verdict::Background, -1, "", {.Sees = AtFinger}},
        {drags, Verdict::Away, -1, "cane", {TapSoft}},
        {drags, Verdict::Ignored, -1, "cane", nothing},
        {drags, Verdict::Reset, 0, "cane", piece},
        {drags, Verdict::Reset, 1, "clock", nothing},
    };
    for (const auto& is : cases) {
        const AdventActivityStep step{.Verdict = is.verdict, .GoalIndex = is.goal, .ElementId = is.element};
        EXPECT_EQ(AdventTaskAnswer::To(step, is.room), is.answer) << step.Text();
    }
}

TEST(SolvePlan, WaitsForThePayoffButNotForEver) {
    using namespace AdventHouseSolvePlan;
    // The cases fit one second of grace after the given end, with the limit itself still in time:
    // 2 + 1 = 3 is not overdue, 3.01 is. A negative end counts as 0, so -5 gives a limit of 1 and
    // 1.01 is past it.
    EXPECT_FALSE(CompletedIsOverdue(3, 2));
    EXPECT_TRUE(CompletedIsOverdue(3.01, 2));
    EXPECT_TRUE(CompletedIsOverdue(1.01, -5)) << "it can't be shorter than nothing";
    // A line meant for second 0 has nothing to wait for.
    EXPECT_FALSE(SuccessLineWaits(0));

    const struct {
        bool isAlive;
        // These are the payoff's own time now, its time one frame earlier, and the clock since the
        // start. The first two tell whether the payoff stands still; the third takes over when it
        // does, or when it has ended.
        double sequence, previous, sinceStart;
        bool isOverdue, isDue;
        const char* why;
    } cases[] = {
        {true, 0.4, 0.3, 1.2, false, false, "the payoff's own time counts while it runs"},
        {true, 1, 0.9, 1, false, true, "exactly then"},
        {true, 0.4, 0.4, 1.2, false, true, "a payoff that stands still"},
        {true, 0.4, 0.4, 0.8, false, false, "it stands still, but there is time"},
        {true, 0, -1, 1.2, false, false, "the first frame has nothing to compare with"},
        {false, 0, 0.4, 1, false, true, "it is over: the clock counts"},
        {true, 0.4, 0.3, 0.4, true, true, "nobody waits for one that is overdue"},
    };
    for (const auto& is : cases) {
        const bool isStalled = SequenceStalled(is.isAlive, is.sequence, is.previous);
        // The line is meant for second 1 in each row. In the first row the payoff has moved from
        // 0.3 to 0.4, so its 0.4 counts and the 1.2 on the clock doesn't. In the third it stays at
        // 0.4, so the 1.2 counts and the line is due.
        EXPECT_EQ(WaitingSuccessLineIsDue(1, is.isAlive, is.sequence, isStalled, is.sinceStart, is.isOverdue), is.isDue)
            << is.why;
    }
    // The first flag must be set and neither of the other two; each of the next three lines breaks
    // one of these conditions.
    EXPECT_TRUE(ReadyForReward(true, false, false));
    EXPECT_FALSE(ReadyForReward(true, false, true));
    EXPECT_FALSE(ReadyForReward(true, true, false));
    EXPECT_FALSE(ReadyForReward(false, false, false));
}

TEST(ReplayRule, GivesNothingTwice) {
    const struct {
        bool wasCompleted, wasCollected;
        // Having completed the day or having collected its reward is enough to make a replay and
        // to withhold the reward, but completing the day depends on wasCompleted alone. The last
        // row keeps the two apart: a reward collected on a day not yet completed gives nothing
        // more, yet the day still gets completed.
        bool isReplay, givesReward, completesDay, marksLast, marksLastWithoutReward;
    } cases[] = {
        {false, false, false, true, true, true, true},
        {true, true, true, false, false, false, false},
        {true, false, true, false, false, false, false},
        {false, true, true, false, true, false, true},
    };
    for (const auto& is : cases) {
        using namespace AdventReplayRule;
        const auto given = testing::PrintToString(is.wasCompleted) + " " + testing::PrintToString(is.wasCollected);
        EXPECT_EQ(IsReplay(is.wasCompleted, is.wasCollected), is.isReplay) << given;
        EXPECT_EQ(GivesReward(is.wasCompleted, is.wasCollected), is.givesReward) << given;
        EXPECT_EQ(CompletesDay(is.wasCompleted), is.completesDay) << given;
        // The first argument says whether the day has a reward. With one, the day is marked under
        // the same condition as the reward is given; without one, a day not completed before is
        // enough, even if something was collected.
        EXPECT_EQ(MarksLastCompleted(true, is.wasCompleted, is.wasCollected), is.marksLast) << given;
        EXPECT_EQ(MarksLastCompleted(false, is.wasCompleted, is.wasCollected), is.marksLastWithoutReward) << given;
        EXPECT_EQ(Lines(is.givesReward, true).size(), is.givesReward ? 1u : 0u) << given;
    }
}

TEST(DayStore, LeadsToTheFinaleOnceAllIsDone) {
    const struct {
        AdventDayStore store;
        bool givesReward;
        AdventRewardExit exit;
        const char* text;
    } cases[] = {
        {AdventDayStore::None, false, Back, "None"},
        {{.Day = 3, .RewardId = "tc-1", .CompletedDayCountAfter = 23, .Recorded = true, .SolvedAt = 1.5f},
         true,
         Back,
         "Day 3, reward tc-1, 23 completed after, recorded yes, at 1.50 s"},
        {{.Day = 24, .CompletedDayCountAfter = 24, .Recorded = true, .SolvedAt = 2},
         false,
         Finale,
         "Day 24, no reward, 24 completed after, recorded yes, at 2.00 s"},
        {{.Day = 5,
          .RewardId = "a",
          .WasCompletedBefore = true,
          .RewardCollectedBefore = true,
          .CompletedDayCountAfter = 24,
          .SolvedAt = 0},
         false,
         Back,
         "Day 5, reward a (replay, no reward), 24 completed after, completed before, reward collected before, "
         "recorded NO, at 0.00 s"},
    };
    for (const auto& is : cases) {
        // A count of 24 alone doesn't lead to the finale: the last row has it too, but it is a
        // replay of day 5 and goes back to the calendar.
        EXPECT_EQ(is.store.GivesReward(), is.givesReward) << is.text;
        EXPECT_EQ(AdventReplayRule::Exit(is.store), is.exit) << is.text;
        EXPECT_EQ(is.store.ToString(), is.text);
    }

    using namespace AdventHouseRewardPlan;
    const AdventItem item;
    // This takes the third row by its position, the one for day 24 without a reward, so new rows
    // belong after it.
    const AdventDayStore last = cases[2].store, withReward{.Day = 24, .RewardId = "a"};
    EXPECT_TRUE(IsRewardless(nullptr, AdventDayStore::None, 24));
    EXPECT_TRUE(IsRewardless(nullptr, last, 24));
    EXPECT_FALSE(IsRewardless(nullptr, withReward, 24));
    // A default item will do, because here it matters that there is an item and not what is in it.
    EXPECT_FALSE(IsRewardless(&item, last, 24));
    EXPECT_FALSE(IsRewardless(nullptr, AdventDayStore::None, 12)) << "only the last day may have none";
    EXPECT_EQ(ExitWithoutReward(last, 24), Finale);
    EXPECT_EQ(ExitWithoutReward(last, 12), Back) << "of another day";
}

TEST(RewardPlan, HoldsTheBaubleLongEnough) {
    using namespace AdventHouseRewardPlan;
    // The expected second depends on the second argument: raising it from 1.2 to 2.4 moves the
    // result from 4.3 to 4.9. Left empty, it yields no time at all, and the cap has to end the
    // wait.
    EXPECT_FLOAT_EQ(StoreAt(1, 1.2f, 0.3f, 2.5f), 4.3f);
    EXPECT_FLOAT_EQ(StoreAt(1, 2.4f, 0.3f, 2.5f), 4.9f);
    EXPECT_EQ(StoreAt(1, {}, 0.3f, 2.5f), Never);
    // The store begins a little before the cap of 5 is reached: 4.6 is late enough and 4.5 is not.
    EXPECT_TRUE(StoreDue(4.6f, Never, 5)) << "the cap alone";
    EXPECT_FALSE(StoreDue(4.5f, Never, 5));

    EXPECT_FLOAT_EQ(CapSeconds(0.75f, 2.5f, -1), 8.25f);
    EXPECT_FLOAT_EQ(RewardCapSeconds(20, 8.25f, 0.75f), 1.7f);
    EXPECT_FLOAT_EQ(RewardCapSeconds(-1, 8.25f, 0.75f), 8.25f);
    // The cap has a small tolerance: 8.3 still passes against 8.25, while 8.36 doesn't.
    EXPECT_FALSE(ExceedsCap(8.3f, 8.25f));
    EXPECT_TRUE(ExceedsCap(8.36f, 8.25f));
    // The extra is what sticks out beyond the third argument: 3 + 4 - 5 = 2. For 1 + 2 against 5
    // it would be negative and is held at 0.
    EXPECT_FLOAT_EQ(RewardLineExtraSeconds(3, 4, 5), 2);
    EXPECT_EQ(RewardLineExtraSeconds(1, 2, 5), 0);
    EXPECT_TRUE(ChainEndsByTheStore(3.75f, 0.3f, 2.5f));
    EXPECT_FALSE(ChainEndsByTheStore(3.8f, 0.3f, 2.5f));
    EXPECT_EQ(PaceSeconds(false, 2), 0);
    EXPECT_EQ(PaceSeconds(true, -2), 0);
}

TEST(RewardReveal, KeepsToItsTimes) {
    using namespace AdventRewardRevealMath;
    EXPECT_EQ(BaubleSide(-3, 0.5f), 0);
    EXPECT_EQ(PopSeconds(2), 0.5f);
    // The rise is a share of the whole pop: 0.45 * 0.65 = 0.2925. A share of 0.02 is raised to
    // 0.1, which gives 0.045, so the rise doesn't shrink to nothing.
    EXPECT_FLOAT_EQ(PopPhases(0.45f, 0.65f).rise, 0.2925f);
    EXPECT_FLOAT_EQ(PopPhases(0.45f, 0.02f).rise, 0.045f);
    EXPECT_EQ(StoreSeconds(0), 0.05f);
    EXPECT_EQ(FadeSeconds(1), 0.45f);
    // The speed is in degrees per second and its sign doesn't matter: 360 / 18 = 20. A speed close
    // to zero counts as standing still, where the division would give a period of many hours.
    EXPECT_EQ(SpinPeriodSeconds(-18), 20);
    EXPECT_EQ(SpinPeriodSeconds(0.005f), Never);
    EXPECT_EQ(CapParticles(2000), 500);
    EXPECT_EQ(CapParticles(0), 1);
}

TEST(VoPool, NeverRepeatsItself) {
    using namespace AdventVoPool;
    const struct {
        int count, previous;
        float random;
        int picked;
    } cases[] = {
        {0, 0, 0.5f, NONE}, {1, 0, 0.9f, 0}, {2, 0, 0, 1}, {2, 0, 1, 1},  {2, 1, 0.9f, 0},
        {3, 1, 0, 0},       {3, 1, 0.6f, 2}, {3, 1, 1, 2}, {3, -1, 1, 2}, {3, 7, 0.5f, 1},
    };
    // The previous pick is left out and the random number is spread over the rest. For {3, 1,
    // 0.6f} the choices are 0 and 2, and 0.6 * 2 = 1.2 takes the second of them. A random number
    // of exactly 1 must still give a valid index, a previous of -1 or 7 excludes nothing, and a
    // pool of one has to repeat itself.
    for (const auto& is : cases) {
        EXPECT_EQ(Pick(is.count, is.previous, is.random), is.picked) << is.count << " " << is.previous;
    }

    // The memory of earlier picks outlives a test, so it is cleared to make the draws independent
    // of what ran before.
    ResetPicks();
    // The empty reference in the middle must be skipped. That leaves two to draw from, so each
    // pool has to alternate between them.
    const std::vector<AdventAudioReference> pool{AdventAudioReference("a"), {}, AdventAudioReference("b")};
    EXPECT_FALSE(Next("empty", {{}, {}}).IsValid());
    AdventAudioReference last;
    // If both pools shared one memory, PRAISE would draw a, REWARD would then draw b, and the next
    // PRAISE would have to be a again, which the comparison with last would catch.
    for (int draw = 0; draw < 20; ++draw) {
        const AdventAudioReference next = Next(PRAISE, pool);
        EXPECT_TRUE(next.IsValid());
        EXPECT_NE(next, last);
        last = next;
        Next(REWARD, pool);  // has a memory of its own
    }
}

TEST(RewardSource, IsNothingWithoutARoom) {
    EXPECT_FALSE(AdventRewardSource::FromActivity(nullptr).IsValid());
    EXPECT_EQ(AdventRewardSource::None.ToString(), "None");
}

}  // namespace
}  // namespace TC::World::Game::AdventCalendar
