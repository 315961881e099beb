/*
 * Plays whole days in the house, from the task through solving and praise to the reward and the
 * way back to the calendar. DayVisit starts in the task and solves the room by following its
 * hints, while the tests watch the state, the sounds being played and the saved progress. The
 * exact frame matters: a room is solved one step before the day is counted, and leaving in between
 * must not lose it.
 */
#include "advent/house/day/reward/reward_reveal.h"
#include "advent/rooms/activity_room.h"
#include "advent/season/game_data.h"
#include "tests/advent/house/house_visit.h"

namespace TC::World::Game::AdventCalendar {
namespace {

using namespace Engine;

// A day as it is played, with a look at every frame.
class DayVisit : public HouseVisit {
public:
    // Runs through the entry first, so a test begins when the room can be played.
    explicit DayVisit(int day) : HouseVisit(day) { RunUntil("TaskActivity"); }

    // Where a tap solves the room, this ends in the very frame of that tap.
    void SolveNow() {
        // After each hint the room gets up to a second to react, and both loops ask before they
        // run on, so no time passes once it is solved. The limit of 30 hints turns a room that
        // cannot be solved into a failed check instead of an endless loop.
        for (int hints = 0; !Room().IsSolved() && hints < 30; ++hints) {
            FollowHint();
            for (int wait = 0; !Room().IsSolved() && wait < 10; ++wait) Run(0.1f);
        }
        EXPECT_TRUE(Room().IsSolved());
    }
    // Looks for a part of a name among the sounds playing now, so a line that is over is no longer
    // heard.
    bool IsHeard(std::string_view part) const { return Sounds().find(part) != std::string::npos; }
    // Returns the time waited in steps of 0.1 s, so callers must allow for that much error. It
    // gives up after 10 s.
    float WaitFor(std::string_view sound) {
        float waited = 0;
        for (; !IsHeard(sound) && waited < 10; waited += 0.1f) Run(0.1f);
        EXPECT_TRUE(IsHeard(sound)) << sound;
        return waited;
    }
    bool IsBaubleShown() { return In("Fx/Layer").GetInChildren<AdventRewardReveal>(); }
};

TEST(DayPlay, GivesItsBaubleOnce) {
    DayVisit visit(1);
    visit.SolveNow();
    // One frame is enough for the day to be counted and saved.
    visit.Frame();
    EXPECT_TRUE(visit.Progress().HasCompletedDay(1)) << "before anything is celebrated";

    visit.RunUntil("Reward");
    EXPECT_EQ(visit.House().RewardLines.size(), visit.Data().Config()->VoRewardPool().size());
    for (const auto& line : visit.House().RewardLines) EXPECT_TRUE(line->IsReady()) << "it begins with its bauble";
    visit.RunUntil([&] { return visit.IsBaubleShown(); });
    const double start = Clock::Unscaled();
    visit.RunUntil([&] {
        // Taps at each look while the bauble is shown. The check below that more than 3 s went by
        // proves that the taps did not cut it short.
        visit.TapOn("Hud/Calendar");  // impatient, and in vain
        return !visit.IsBaubleShown();
    });
    EXPECT_GT(Clock::Unscaled() - start, 3);
    visit.Frame();
    EXPECT_EQ(visit.State(), "ReturnToCalendar");
    EXPECT_EQ(visit.Data().LastCompletedDay, 1);

    visit.Reopen();
    visit.RunUntil("TaskActivity");
    // Reset so that a second win which wrote the day again would show: it has to stay 0 to the
    // end.
    visit.Data().LastCompletedDay = 0;
    visit.SolveNow();
    // A day already completed goes back without a bauble, so each step on the way is looked at.
    for (int step = 0; visit.State() != "ReturnToCalendar" && step < 100; ++step) {
        visit.Run(0.1f);
        EXPECT_FALSE(visit.IsBaubleShown());
    }
    EXPECT_EQ(visit.Progress().completedDayCount(), 1);
    EXPECT_EQ(visit.Data().LastCompletedDay, 0);
    EXPECT_EQ(visit.Problems(), "");
}

// Whoever leaves at the first sign of success has still won; whoever leaves before has not.
TEST(DayPlay, KeepsWhatWasSolvedAtTheLastMoment) {
    for (const bool isSolved : {true, false}) {
        DayVisit visit(1);
        if (isSolved) visit.SolveNow();
        else visit.FollowHint();
        // True in both cases: SolveNow stops before the frame that counts the day, so leaving now
        // falls right into that gap.
        EXPECT_FALSE(visit.Progress().HasCompletedDay(1));
        visit.House().GoToReturnToCalendar();
        visit.Run(1);
        EXPECT_EQ(visit.Progress().HasCompletedDay(1), isSolved);
        EXPECT_EQ(visit.Progress().HasCollectedItem(visit.House().DayEntry()->Reward()->Id()), isSolved);
        EXPECT_TRUE(visit.HasClosed());
        EXPECT_EQ(visit.Problems(), "");
    }
}

// The cow has to sing first.
TEST(DayPlay, WaitsWithItsPraiseForTheRoom) {
    DayVisit visit(12);
    visit.SolveNow();
    const float lineAt = visit.Room().SuccessLineAtSeconds();
    // Without a real delay in this room the comparison below would prove nothing, so the test
    // stops here.
    ASSERT_GT(lineAt, 1);
    // The wait starts in the frame of solving, and the tolerance covers the steps of 0.1 s.
    EXPECT_NEAR(visit.WaitFor("praise"), lineAt, 0.2f);
    visit.RunUntil("ReturnToCalendar");
    EXPECT_EQ(visit.Problems(), "");
}

TEST(DayPlay, SaysWhatWasCountedBeforeItPraises) {
    for (const auto& [day, number] : {std::pair{1, "numberling/3"}, {7, "numberling/4"}, {17, "numberling/5"}}) {
        DayVisit visit(day);
        visit.SolveNow();
        visit.WaitFor(number);
        // The number and the praise must not overlap: praise is silent when the number begins, and
        // the number is over when praise begins. Both are spoken before the reward.
        EXPECT_FALSE(visit.IsHeard("praise")) << day;
        visit.WaitFor("praise");
        EXPECT_FALSE(visit.IsHeard(number)) << day;
        EXPECT_EQ(visit.State(), "TaskActivity");
    }
}

TEST(DayPlay, LetsNoEarlyTouchCutItsTaskOff) {
    for (const int day : {1, 14, 15}) {  // a number, a letter and a colour have something to say, too
        DayVisit visit(day);
        // Taken right at the start, while the task is being spoken. The hint is followed at once,
        // and the same sound must still be playing 0.2 s later.
        const std::string task = visit.Sounds();
        visit.FollowHint();
        visit.Run(0.2f);
        EXPECT_TRUE(visit.IsHeard(task)) << day << ": " << visit.Sounds();
    }
}

TEST(DayPlay, HelpsWhoMissesAgainAndAgain) {
    DayVisit visit(1);
    // Otherwise the prompt's own voice would be heard in the checks after the first misses.
    visit.Run(6);  // the prompt is over
    const auto tapWall = [&] {
        // A point near the lower left corner of the region, 1 to the right and 4 up, where a tap
        // counts as a miss.
        visit.Press(visit.OnScreen(visit.House().CurrentRegion()->WorldRect().min + Vec2(1, 4)));
        visit.Release();
        visit.Run(0.5f);
    };
    // The first two misses pass without a word; the third brings the encouragement.
    for (const int miss : {1, 2}) {
        tapWall();
        EXPECT_FALSE(visit.IsHeard("voice")) << miss;
    }
    tapWall();
    EXPECT_TRUE(visit.IsHeard("encourage")) << visit.Sounds();
    EXPECT_EQ(visit.Room().State().Misses, 3);
    EXPECT_EQ(visit.Problems(), "");
}

}  // namespace
}  // namespace TC::World::Game::AdventCalendar
