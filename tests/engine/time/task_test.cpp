/*
 * Runs coroutine tasks and delayed calls on a test app and checks when they go on and what ends
 * them. A task does nothing until it is begun: Start makes it a routine of a component, which ends
 * when the component is disabled, while Run begins it without that tie. The tests move time by the
 * app's Frame, Run and Sleep, so the steps counted afterwards are exact. A Task that is kept tells
 * later whether it is over, done or failed.
 */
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
    // Adds 1 so that a test can tell the answer from the bare signal.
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

// Begins while it is created.
class EarlyWalker : public Walker {
public:
    void Describe(Fields& field) override { FIELDS(field, staysOn); }
    void OnCreated() override {
        Start(Walk());
        CallLater(0, &Walker::Step);
        SetEnabled(staysOn);
    }
    bool staysOn = true;
};
// Makes both components known by name, as the scene texts below ask for them.
const Registered<Walker, EarlyWalker> registered;

class Tasks : public testing::Test {
protected:
    TestApp app{R"({ "children": { "Walker": { "Walker": {} } } })"};
    // Declared after the app because it refers to an object inside it.
    Walker& walker = app.Get<Walker>("Walker");
};

TEST_F(Tasks, ARoutineRunsAtOnceThenOnceAFrameUntilItsComponentIsDisabled) {
    walker.Start(walker.Walk());
    // The first step is made within Start; three frames then add three more.
    EXPECT_EQ(walker.steps, 1);
    app.Frame(3);
    EXPECT_EQ(walker.steps, 4);

    walker.Object().SetActive(false);
    walker.Start(walker.Walk());
    app.Frame(3);
    EXPECT_EQ(walker.steps, 4) << "neither the old nor a new one runs";
}

TEST_F(Tasks, ARoutineMayBeginBeforeItsComponentIsEnabled) {
    app.Put("scenes", "early", R"({ "children": { "On": { "EarlyWalker": {} }, "Off": { "EarlyWalker": false } } })");
    app.Load("early");
    app.Frame(2);
    EXPECT_EQ(app.Get<Walker>("On").steps, 3) << "at once, in the next frame, and the call";
    EXPECT_EQ(app.Get<Walker>("Off").steps, 1);
}

template <class Wait>
Task<> Count(int* count) {
    while (true) {
        co_await Wait();
        ++*count;
    }
}
Task<> CountAfterNoTime(int* count) {
    while (true) {
        co_await Seconds(0);
        ++*count;
    }
}

TEST_F(Tasks, EachWaitHasItsMoment) {
    // Two frames of 0.06 s cover 0.12 s, in which six fixed steps of 0.02 s fit.
    int frames = 0, ends = 0, steps = 0, noTimes = 0;
    app.frameTime = 0.06f;
    Count<NextFrame>(&frames).Run();
    Count<EndOfFrame>(&ends).Run();
    Count<NextFixedStep>(&steps).Run();
    CountAfterNoTime(&noTimes).Run();
    app.Frame(2);
    EXPECT_EQ(frames, 2);
    EXPECT_EQ(ends, 2);
    EXPECT_EQ(steps, 6) << "several in one frame";
    EXPECT_EQ(noTimes, 2) << "even the shortest wait lasts until the next frame";
}

Task<> WaitFor(Walker* walker, int* result) {
    co_await Until([walker] {
        if (walker->steps == 1) throw std::runtime_error("a stone on the way");
        if (walker->steps == 2) walker->SetEnabled(false);  // which ends this very task
        return walker->steps == 3;
    });
    *result = walker->steps;
}

// Each round makes the condition do something else: with 1 it throws and the task fails, with 2 it
// ends the task without a failure, and with 3 it holds and the result is written. The task is over
// in each of them, so Failure and result tell them apart.
TEST_F(Tasks, AConditionMayThrowOrEndItsTask) {
    for (int steps = 1; steps <= 3; ++steps) {
        walker.steps = 0;
        // The second round leaves the component disabled, and Start would then run nothing.
        walker.SetEnabled(true);
        int result = 0;
        const Task<> task = walker.Start(WaitFor(&walker, &result));
        app.Frame();
        EXPECT_FALSE(task.IsOver());
        walker.steps = steps;
        app.Frame();
        EXPECT_TRUE(task.IsOver());
        EXPECT_EQ(bool(task.Failure()), steps == 1);
        EXPECT_EQ(result, steps == 3 ? 3 : 0);
    }
}

TEST_F(Tasks, AMethodsTaskEndsWithItsObject) {
    // Run makes the first step at once. The frame after disabling makes the second, and only the
    // end of the object stops the walk.
    const Task<> walk = walker.Walk().Run();
    walker.SetEnabled(false);
    app.Frame();
    EXPECT_EQ(walker.steps, 2) << "it isn't the component's routine";
    DestroyNow(&walker);
    app.Frame(2);
    EXPECT_TRUE(walk.IsOver());
}

TEST_F(Tasks, ARoutineThatStopsItselfRunsToItsNextWait) {
    const Task<> task = walker.Start(walker.WalkAndStop());
    EXPECT_EQ(walker.steps, 1);
    EXPECT_TRUE(task.IsOver());
    // Over means that it won't go on; done means that it reached its end, which a stopped routine
    // never does.
    EXPECT_FALSE(task.IsDone());
    app.Frame(2);
    EXPECT_EQ(walker.steps, 1);
}

TEST_F(Tasks, WaitsForOthersAndGoesOnAtOnceWhenTheyAreDone) {
    walker.Start(walker.AskTwice());
    EXPECT_EQ(walker.steps, 0);
    // All of it happens inside this call: the first Ask gives 4 + 1 = 5, the second gives 5 again
    // without waiting, and the sum is 10.
    walker.signal.Complete(4);
    EXPECT_EQ(walker.steps, 10);
}

// The end of the awaited task arrives here as a TaskEnded exception. Anything that catches it has
// to throw it on, or this task would go on to finish like a successful one.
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
    // Ends only the first waiter: the task it waited for still gives its result, and the second
    // waiter alone writes the "2".
    first.End();
    walker.signal.Complete(1);
    EXPECT_EQ(notes, "2");
    EXPECT_EQ(asked.Result(), 2);

    const Task<int> never = walker.Start(Walker().Ask());  // an end is passed on, without a log line
    Notes(&notes, never).Run();
    // Ends the routine begun on the walker, and the one that waits for it hears of it at once.
    walker.SetEnabled(false);
    EXPECT_EQ(notes, "2ended");
}

TEST_F(Tasks, AFailureIsAValueOrALogLine) {
    const Task<> kept = walker.Start(walker.Fail());
    app.Frame(2);
    EXPECT_EQ(Log::MessageOf(kept.Failure()), "no wind");
    EXPECT_FALSE(app.HasLogged("no wind"));

    // Nobody keeps this task, so its failure goes to the log with the path of the object; the one
    // above was kept and stayed silent.
    walker.Start(walker.Fail());
    app.Frame(2);
    app.ExpectError("/test/Walker: A task has failed: std::runtime_error: no wind");
}

Task<> Wait(int* order, int* place, double seconds) {
    co_await Seconds(seconds);
    *place = ++*order;
}

// First gives the index of the task that was done first, so -1 in the test means that there is no
// winner yet.
Task<> Race(int* winner, std::vector<Task<>> runners) { *winner = co_await First(std::move(runners)); }

TEST_F(Tasks, WaitsForTheFirstOrForAll) {
    int order = 0, a = 0, b = 0, winner = -1;
    Race(&winner, {Wait(&order, &a, 0.5), Wait(&order, &b, 0.25)}).Run();
    app.Run(0.3f);
    EXPECT_EQ(winner, 1);
    // By now 0.8 s have passed, well beyond the 0.5 s of the loser, which would have set its place
    // if it still ran.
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
    // The next frame finds 100 s gone. The real clock counts them in full, the unscaled one takes
    // a third of a second, and the game clock half of that, 1/6 s.
    app.Sleep(100);
    app.Frame();
    EXPECT_NEAR(Clock::Now() - game, 0.25 + 1 / 6., 1e-4) << "a frame never advances by more than a third of a second";
    EXPECT_NEAR(Clock::Unscaled() - unscaled, 0.5 + 1 / 3., 1e-4);
    EXPECT_NEAR(Clock::Real() - real, 100.5 + 1 / 60., 1e-4);

    // 30 times 1/60 s would be half a second, so the limit holds for the scaled step, too.
    Clock::SetScale(30);
    app.Frame();
    EXPECT_FLOAT_EQ(Clock::Delta(), 1 / 3.f);
    EXPECT_FLOAT_EQ(Clock::UnscaledDelta(), 1 / 60.f);
}

template <class Wait>
Task<> After(double seconds, char name, std::string* order) {
    co_await Wait(seconds);
    *order += name;
}

TEST_F(Tasks, EachClockHasItsWait) {
    std::string order;
    Clock::SetScale(0.5f);
    After<Seconds>(0.5, 'g', &order).Run();
    After<UnscaledSeconds>(0.5, 'u', &order).Run();
    After<RealSeconds>(0.5, 'r', &order).Run();
    // After the sleep and one frame, the real clock has moved by more than a second, the unscaled
    // one by 1/3 s and the game clock by 1/6 s, so only the real wait is over. The unscaled clock
    // then reaches 0.5 s before the game clock does.
    app.Sleep(1);
    app.Frame();
    EXPECT_EQ(order, "r");
    app.Run(1);
    EXPECT_EQ(order, "rug");
}

TEST_F(Tasks, DelayedCallsGoByMethod) {
    walker.CallLater(0.1f, &Walker::Step);
    walker.CallLater(0.2f, &Walker::Step);
    app.Run(0.1f);
    EXPECT_EQ(walker.steps, 1);
    EXPECT_TRUE(walker.IsCallWaiting(&Walker::Step));
    walker.CallLater(0.1f, &Walker::Step);
    // Takes back each waiting call of the method: the one left from the 0.2 s and the new one.
    walker.CancelCalls(&Walker::Step);
    app.Run(0.3f);
    EXPECT_EQ(walker.steps, 1);

    walker.CallLater(0.1f, &Walker::Step);
    walker.CallLaterEvenDisabled(0.1f, &Walker::Step);
    // Drops the first of the two calls, so the count rises by one and not by two.
    walker.SetEnabled(false);
    app.Run(0.3f);
    EXPECT_EQ(walker.steps, 2);
}

}  // namespace
}  // namespace Engine
