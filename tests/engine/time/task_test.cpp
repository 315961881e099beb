#include "engine/time/task.h"

#include <gtest/gtest.h>

#include "engine/scene/component.h"
#include "engine/time/wait.h"
#include "tests/test_app.h"

namespace Engine {
namespace {

class Walker : public Component {
public:
    int steps = 0;
    TaskSource<int> signal;

    Task<> Walk() {
        while (true) {
            ++steps;
            co_await NextFrame();
        }
    }
    Task<> WalkAndStop() {
        StopRoutines();
        ++steps;  // the code around it runs on, up to the next wait
        co_await NextFrame();
        ++steps;
    }
    Task<int> Ask() { co_return co_await signal.GetTask() + 1; }
    Task<> AskTwice() {
        steps = co_await Ask();
        steps += co_await Ask();  // the signal has come already: no further wait
    }
    Task<> Fail() {
        co_await NextFrame();
        throw std::runtime_error("no wind");
    }
    void Step() { ++steps; }
};
const Registered<Walker> registered;

class Tasks : public testing::Test {
protected:
    TestApp app{R"({ "children": { "Walker": { "Walker": {} } } })"};
    Walker& walker = app.Get<Walker>("Walker");
};

TEST_F(Tasks, ARoutineRunsAtOnceThenOnceAFrameUntilItsComponentIsDisabled) {
    walker.Start(walker.Walk());
    EXPECT_EQ(walker.steps, 1);
    app.Frame(3);
    EXPECT_EQ(walker.steps, 4);

    walker.Object().SetActive(false);
    walker.Start(walker.Walk());
    app.Frame(3);
    EXPECT_EQ(walker.steps, 4) << "neither the old nor a new one runs";
}

TEST_F(Tasks, ARoutineThatStopsItselfRunsToItsNextWait) {
    const Task<> task = walker.Start(walker.WalkAndStop());
    EXPECT_EQ(walker.steps, 1);
    EXPECT_TRUE(task.IsOver());
    EXPECT_FALSE(task.IsDone());
    app.Frame(2);
    EXPECT_EQ(walker.steps, 1);
}

TEST_F(Tasks, WaitsForOthersAndGoesOnAtOnceWhenTheyAreDone) {
    walker.Start(walker.AskTwice());
    EXPECT_EQ(walker.steps, 0);
    walker.signal.Complete(4);
    EXPECT_EQ(walker.steps, 10);
}

Task<> Notes(std::string* notes, Task<int> task) {
    try {
        *notes += std::to_string(co_await task);
    } catch (const TaskEnded&) {
        *notes += "ended";
        throw;
    }
}

TEST_F(Tasks, SeveralCanWaitForOneAndTheirEndDoesNotEndIt) {
    std::string notes;
    const Task<int> asked = walker.Ask().Run();
    const Task<> first = Notes(&notes, asked).Run();
    Notes(&notes, asked).Run();
    first.End();
    walker.signal.Complete(1);
    EXPECT_EQ(notes, "2");
    EXPECT_EQ(asked.Result(), 2);

    const Task<int> never = walker.Start(Walker().Ask());  // an end is passed on, without a log line
    Notes(&notes, never).Run();
    walker.SetEnabled(false);
    EXPECT_EQ(notes, "2ended");
}

TEST_F(Tasks, AFailureIsAValueOrALogLine) {
    const Task<> kept = walker.Start(walker.Fail());
    app.Frame(2);
    EXPECT_EQ(Log::MessageOf(kept.Failure()), "no wind");
    EXPECT_FALSE(app.HasLogged("no wind"));

    walker.Start(walker.Fail());
    app.Frame(2);
    app.ExpectError("A task has failed: std::runtime_error: no wind");
}

Task<> Wait(int* order, int* place, double seconds) {
    co_await Seconds(seconds);
    *place = ++*order;
}

Task<> Race(int* winner, std::vector<Task<>> runners) { *winner = co_await First(std::move(runners)); }

TEST_F(Tasks, WaitsForTheFirstOrForAll) {
    int order = 0, a = 0, b = 0, winner = -1;
    Race(&winner, {Wait(&order, &a, 0.5), Wait(&order, &b, 0.25)}).Run();
    app.Run(0.3f);
    EXPECT_EQ(winner, 1);
    app.Run(0.5f);
    EXPECT_EQ(a, 0) << "what the race had begun ends with it";

    const Task<> all = All({Wait(&order, &a, 0.1), Wait(&order, &b, 0.2)}).Run();
    app.Run(0.1f);
    EXPECT_FALSE(all.IsOver());
    app.Run(0.1f);
    EXPECT_TRUE(all.IsDone());
}

TEST_F(Tasks, ClocksRunApart) {
    const double game = Clock::Now(), unscaled = Clock::Unscaled(), real = Clock::Real();
    Clock::SetScale(0.5f);
    app.Run(0.5f);
    app.Sleep(100);
    app.Frame();
    EXPECT_NEAR(Clock::Now() - game, 0.25 + 1 / 6., 1e-4) << "a frame never advances by more than a third of a second";
    EXPECT_NEAR(Clock::Unscaled() - unscaled, 0.5 + 1 / 3., 1e-4);
    EXPECT_NEAR(Clock::Real() - real, 100.5 + 1 / 60., 1e-4);
}

TEST_F(Tasks, DelayedCallsGoByMethod) {
    walker.CallLater(0.1f, &Walker::Step);
    walker.CallLater(0.2f, &Walker::Step);
    app.Run(0.1f);
    EXPECT_EQ(walker.steps, 1);
    EXPECT_TRUE(walker.IsCallWaiting(&Walker::Step));
    walker.CallLater(0.1f, &Walker::Step);
    walker.CancelCalls(&Walker::Step);
    app.Run(0.3f);
    EXPECT_EQ(walker.steps, 1);

    walker.CallLater(0.1f, &Walker::Step);
    walker.CallLaterEvenDisabled(0.1f, &Walker::Step);
    walker.SetEnabled(false);
    app.Run(0.3f);
    EXPECT_EQ(walker.steps, 2);
}

}  // namespace
}  // namespace Engine
