/*
 * Puts tweens, calls and pauses into sequences and checks when each step runs, where it leaves the
 * ball and what happens if a step or the sequence itself goes away. A Sequence is filled by Append
 * (behind the last step), Join (beside it) and Insert (at a given time), and it starts with the
 * next update after it was made. Time advances by the app in frames of 0.1 s unless a test sets
 * another length. Calls leave letters in one string, which thereby shows both which of them ran
 * and in what order.
 */
#include <gtest/gtest.h>

#include <cmath>

#include "engine/tween/tween.h"
#include "tests/test_app.h"

namespace Engine {
namespace {

class Sequences : public testing::Test {
protected:
    Sequences() { app.frameTime = 0.1f; }
    float X() { return ball.LocalPosition().x; }
    Callback<> Write(char letter) {
        return {&app, [this, letter] { written += letter; }};
    }
    // Linear, so that the expected positions are plain fractions of the way.
    Tween MoveTo(float x, float seconds) { return Tween::LocalX(&ball, x, seconds).Ease(Ease::Linear); }

    TestApp app{R"({ "children": { "Ball": {}, "Wall": {} } })"};
    SceneObject& ball = app["Ball"];
    std::string written;
};

TEST_F(Sequences, WaitToBeFilledUntilTheirFirstUpdate) {
    Sequence empty, filled;
    filled.AppendCall(Write('a'));
    filled.Append(MoveTo(10, 1));
    EXPECT_EQ(written, "");
    EXPECT_TRUE(empty.IsAlive());
    empty.AppendCall(Write('b'));
    app.Frame();
    // Updates go in the order of making, and "empty" was made before "filled", although it got its
    // call later.
    EXPECT_EQ(written, "ba");
    EXPECT_FALSE(empty.IsAlive());
    EXPECT_FLOAT_EQ(filled.Elapsed(), 0.1f);
    EXPECT_FLOAT_EQ(X(), 1);
}

// One that is made during the tween update stands at 0 in that frame, but has made its first call.
TEST_F(Sequences, MadeByATweenBeginAtZero) {
    Tween made;
    MoveTo(5, 0.1f).Then({&app, [&] {
                              Sequence sequence;
                              sequence.AppendCall(Write('c')).Append(MoveTo(10, 1));
                              // The local handle is gone after this call, but the sequence runs
                              // on; the copy outside still reaches it.
                              made = sequence;
                          }});
    app.Frame();
    EXPECT_EQ(written, "c");
    EXPECT_TRUE(made.IsAlive());
    EXPECT_EQ(made.Elapsed(), 0);
    EXPECT_EQ(X(), 5);
    app.Frame();
    EXPECT_FLOAT_EQ(made.Elapsed(), 0.1f);
}

// In small frames and in one that covers everything.
TEST_F(Sequences, RunTheirStepsInTheOrderOfTime) {
    for (const float frame : {0.1f, 0.3f}) {
        app.frameTime = frame;
        written.clear();
        float begunAt = -1;
        Sequence sequence;
        sequence.InsertCall(0.2f, Write('2'));
        sequence.InsertCall(0.1f, Write('1'));
        sequence.Insert(0.1f, MoveTo(8, 0.1f).From(4).Then(Write('e')));  // ends at 0.2
        // Has no length and starts where the move ends, so it must already see the ball at 8.
        sequence.Insert(0.2f, Tween::LocalY(&ball, 1, 0).OnStart({&app, [&] { begunAt = X(); }}).Then(Write('y')));
        sequence.InsertCall(0.2f, Write('3'));
        sequence.AppendPause(0.1f).AppendCall(Write('p')).Then(Write('.'));
        app.Run(0.3f);
        EXPECT_EQ(written, "1e2y3p.") << frame;
        EXPECT_EQ(begunAt, 8);
    }
}

TEST_F(Sequences, StepsContinueFromEachOther) {
    Sequence sequence;
    // The joined step starts with the move back, at 0.25, and ends before it, so the next append
    // still begins at 0.75. At 0.5 the move back is half done: x is 5, and y has arrived at 6.
    sequence.Append(MoveTo(10, 0.25f)).Append(MoveTo(0, 0.5f)).Join(Tween::LocalY(&ball, 6, 0.25f));
    sequence.Append(MoveTo(1, 0.25f));
    EXPECT_EQ(sequence.Duration(), 1);
    app.Run(0.5f);
    EXPECT_FLOAT_EQ(X(), 5);
    EXPECT_EQ(ball.LocalPosition().y, 6);
    app.Run(0.5f);
    EXPECT_EQ(X(), 1);
    EXPECT_FALSE(sequence.IsAlive());
}

TEST_F(Sequences, WhatIsPutInRunsOnTheirClockAlone) {
    int updates = 0;
    Sequence inner;
    // Unscaled has no effect once the tween is inside a sequence, and the inner sequence follows
    // the outer one in turn.
    inner.Append(MoveTo(10, 1).Unscaled().OnUpdate({&app, [&](float) { ++updates; }}));
    Sequence outer;
    outer.AppendPause(0.2f).Append(inner);
    app.Run(0.2f);
    EXPECT_EQ(X(), 0);
    updates = 0;
    Clock::SetScale(0.5f);
    // Four frames at half speed are 0.2 s of the sequence: a fifth of the way to 10, with one
    // update in each frame.
    app.Run(0.4f);
    EXPECT_NEAR(X(), 2, 1e-4f);
    EXPECT_EQ(updates, 4);
    EXPECT_FLOAT_EQ(outer.Elapsed(), 0.4f);
}

TEST_F(Sequences, OutliveTheirSteps) {
    Tween stopped = MoveTo(10, 0.5f).Then(Write('s'));
    Sequence sequence;
    // The empty tween takes no time. The stopped one and that of the wall lose their effect but
    // keep their place, so the call still comes after 1 s.
    sequence.Append(Tween()).Append(stopped).Join(Tween::LocalX(&app["Wall"], 1, 1).Then(Write('w')));
    sequence.AppendCall(Write('e'));
    app.Run(0.1f);
    stopped.Stop();
    Destroy(&app["Wall"]);
    app.Run(0.8f);
    EXPECT_EQ(written, "");
    app.Run(0.1f);
    EXPECT_EQ(written, "e");
    // Where the move stood when it was stopped: 0.1 s of 0.5 s on the way to 10.
    EXPECT_FLOAT_EQ(X(), 2);
}

TEST_F(Sequences, CompleteLandsAllThatIsLeft) {
    Sequence inner;
    inner.AppendCall(Write('i')).Append(Tween::LocalY(&ball, 5, 3).Then(Write('y')));
    Sequence outer;
    outer.Append(MoveTo(10, 1)).Append(inner).AppendCall(Write('c'));
    // Put in last, since nothing can be appended behind an endless step. There and back, it lands
    // at its start when completed, so the angle ends at 0.
    outer.Insert(0, Tween::Angle(&ball, 90, 1).ThereAndBack(Tween::Endless)).Then(Write('o'));
    EXPECT_TRUE(std::isinf(outer.Duration()));
    app.Run(0.5f);
    outer.Complete();
    EXPECT_EQ(written, "iyco");
    EXPECT_EQ(ball.LocalPosition(), Vec3(10, 5));
    EXPECT_EQ(ball.LocalAngles().z, 0);
    EXPECT_FALSE(inner.IsAlive() || outer.IsAlive());
}

TEST_F(Sequences, TheirCallsMayEndThem) {
    Tween travel;
    // Hands each new sequence to "travel", so that a call can reach the very sequence it runs in.
    const auto sequenceWith = [&](std::function<void()> call) {
        Sequence sequence;
        sequence.AppendCall({&app, std::move(call)}).AppendCall(Write('n')).Then(Write('t'));
        return travel = sequence;
    };
    sequenceWith([&] { travel.Stop(); });
    app.Frame();
    EXPECT_EQ(written, "");

    // The old sequence writes nothing more; both letters come from the new one, which makes its
    // calls in the same frame.
    sequenceWith([&] {
        travel.Stop();
        sequenceWith([] {});
    });
    app.Frame();
    EXPECT_EQ(written, "nt");

    written.clear();
    // The rest must run once, not a second time when the update goes on after the call.
    sequenceWith([&] { travel.Complete(); });
    app.Frame();
    EXPECT_EQ(written, "nt");

    written.clear();
    Sequence owned(&app["Wall"]);
    // The sequence belongs to the wall, so it ends with it in the middle of its own calls.
    owned.AppendCall({&app, [&] { DestroyNow(&app["Wall"]); }}).AppendCall(Write('n')).Then(Write('t'));
    app.Frame();
    EXPECT_EQ(written, "");
}

TEST_F(Sequences, BeginAnewOrRunBackwards) {
    const auto make = [&] {
        ball.SetLocalPosition(Vec3::Zero);
        written.clear();
        Sequence sequence;
        sequence.Append(MoveTo(10, 0.5f)).AppendCall(Write('c')).Append(MoveTo(20, 0.5f));
        return sequence;
    };
    make().Repeat(2).Then(Write('.'));
    // 0.2 s into the second round, the first move starts from 0 again and has come to 4.
    app.Run(1.2f);
    EXPECT_NEAR(X(), 4, 1e-4f);
    app.Run(0.8f);
    EXPECT_EQ(X(), 20);
    EXPECT_EQ(written, "cc.");

    make().ThereAndBack().Then(Write('.'));
    // 0.2 s on the way back, 20 has become 16. After 0.5 s more the first move stands at 0.3 s of
    // its time, which is 6. The call isn't made again on the way back.
    app.Run(1.2f);
    EXPECT_NEAR(X(), 16, 1e-4f);
    app.Run(0.5f);
    EXPECT_NEAR(X(), 6, 1e-4f);
    app.Run(0.3f);
    EXPECT_EQ(X(), 0);
    EXPECT_EQ(written, "c.");
}

TEST_F(Sequences, RefuseWhatCannotBe) {
    Sequence first, second;
    const Tween step = MoveTo(1, 1);
    first.Append(step).Append(second);
    // Both are refused: the step already belongs to the first sequence, and so does the second,
    // which would then contain itself.
    second.Append(step).Append(first);
    EXPECT_TRUE(app.HasLogged("into two sequences, or into itself"));
    // Repeat without a number never ends, so the call behind it would never come.
    first.Append(MoveTo(2, 1).Repeat()).AppendCall(Write('n'));
    EXPECT_TRUE(app.HasLogged("behind an endless one"));
    first.Stop();
    const Tween late = MoveTo(3, 1);
    // A stopped sequence takes no steps, and the tween given to it is ended instead of running on
    // its own.
    first.Append(late);
    EXPECT_FALSE(late.IsAlive());
}

}  // namespace
}  // namespace Engine
