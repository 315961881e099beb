/*
 * Moves, colours and scales things over time and checks the values that tweens leave on their
 * targets. A static method of Tween makes one for a target, chained calls such as Ease, Delay,
 * From, Repeat and Then shape it, and the app's frames advance it. It takes its start value when
 * it really begins, calls Then when it has arrived, and ends with its target. Stop leaves the
 * value where it is, whereas Complete lands it and makes the calls. A Tween is only a handle, so
 * copies control the same running tween and a dead one can still be asked.
 */
#include "engine/tween/tween.h"

#include <gtest/gtest.h>

#include <cmath>

#include "engine/draw/camera.h"
#include "engine/draw/sprite.h"
#include "engine/scene/component.h"
#include "engine/time/task.h"
#include "engine/time/wait.h"
#include "tests/test_app.h"

namespace Engine {
namespace {

// A scene with a ball and a wall, in steps of a tenth of a second.
class Tweens : public testing::Test {
protected:
    Tweens() { app.frameTime = 0.1f; }
    float X() { return ball.LocalPosition().x; }
    Callback<> Write(char letter) {
        return {&app, [this, letter] { written += letter; }};
    }

    TestApp app{R"({ "children": { "Ball": { "position": [2, 3] }, "Wall": {} } })"};
    SceneObject& ball = app["Ball"];
    std::string written;
};

TEST_F(Tweens, StartWhereTheTargetIsAfterTheDelay) {
    Tween::LocalX(&ball, 10, 1).Ease(Ease::Linear).Delay(0.5f);
    EXPECT_EQ(X(), 2);
    app.Run(0.4f);
    ball.SetLocalPosition({6, 3});
    app.Run(0.1f);
    ball.SetLocalPosition({8, 3});  // as long as no time has passed
    // The start is read when the delay is over and time begins to count, so it is 8 and neither 2
    // nor 6. Half of the way from 8 to 10 is 9.
    app.Run(0.5f);
    EXPECT_FLOAT_EQ(X(), 9);
    app.Run(0.5f);
    EXPECT_EQ(ball.LocalPosition(), Vec3(10, 3));
}

TEST_F(Tweens, AFromValueWaitsForTheBeginning) {
    // The value given must not show during the delay: x stays 2 until 0.3 s and then jumps to 4.
    // Half of the way to 10 is 7.
    Tween::LocalX(&ball, 10, 1).From(4).Ease(Ease::Linear).Delay(0.3f);
    app.Run(0.2f);
    EXPECT_EQ(X(), 2);
    app.Run(0.1f);
    EXPECT_EQ(X(), 4);
    app.Run(0.5f);
    EXPECT_FLOAT_EQ(X(), 7);
}

TEST_F(Tweens, RunAsOftenAsTheyAreTold) {
    struct Case {
        const char* what;
        // Takes the tween by value, which is enough to change it, as the copy stands for the same
        // one.
        std::function<void(Tween)> set;
        float duration;
        float afterOneAndAHalf, atTheEnd;
    };
    // The values are taken at 1.5 s and 4 s. Three legs go to 10, back and to 10 again, so at 1.5
    // s they are half way back, at 5. Repeating no times has no length and leaves the ball at 0.
    // The curve that ends at 0 brings the ball back to its start.
    const std::vector<Case> cases{
        {"once", [](Tween) {}, 1, 10, 10},
        {"again", [](Tween t) { t.Repeat(3); }, 3, 5, 10},
        {"no time", [](Tween t) { t.Repeat(0); }, 0, 0, 0},
        {"a trip", [](Tween t) { t.ThereAndBack(); }, 2, 5, 0},
        {"a leg more", [](Tween t) { t.Legs(3); }, 3, 5, 10},
        {"without end", [](Tween t) { t.ThereAndBack(Tween::Endless); }, INFINITY, 5, 0},
        {"by a curve", [](Tween t) { t.Ease([](float part) { return 1 - part; }); }, 1, 0, 0},
    };
    for (const auto& [what, set, duration, middle, end] : cases) {
        SCOPED_TRACE(what);
        ball.SetLocalPosition(Vec3::Zero);
        Tween tween = Tween::LocalX(&ball, 10, 1).Ease(Ease::Linear);
        set(tween);
        EXPECT_EQ(tween.Duration(), duration);
        app.Run(1.5f);
        EXPECT_NEAR(X(), middle, 1e-4f);
        app.Run(2.5f);
        EXPECT_NEAR(X(), end, 1e-4f);
        EXPECT_EQ(tween.IsAlive(), std::isinf(duration));
        // The endless one would otherwise keep moving the ball during the next case.
        tween.Stop();
    }
}

TEST_F(Tweens, ReachWhatEachIsAbout) {
    SceneObject &child = SceneObject::Create("Child", &ball), &below = SceneObject::Create("Below", &child);
    ball.SetLocalScale(2);
    auto& near = child.Add<Sprite>();
    auto& far = below.Add<Sprite>();
    auto& camera = ball.Add<Camera>();
    // A position in the world: the parent stands at (2, 3) with scale 2, so (8, 3) becomes (3, 0)
    // locally.
    Tween::Position(&child, {8, 3}, 0.1f);
    Tween::LocalPosition(&below, {1, 2}, 0.1f);
    Tween::Angles(&below, {0, 0, 30}, 0.1f);
    Tween::Color(&near, Color::Hex(0x00ff00), 0.1f);
    Tween::AlphaOfAll(&child, 0.5f, 0.1f);
    Tween::ViewSize(&camera, 3, 0.1f);
    app.Frame();
    EXPECT_EQ(child.LocalPosition(), Vec3(3, 0));
    EXPECT_EQ(below.LocalPosition(), Vec3(1, 2));
    EXPECT_EQ(below.LocalAngles().z, 30);
    EXPECT_EQ(near.color.g, 1);
    EXPECT_EQ(near.color.a, 0.5f);
    EXPECT_EQ(far.color.a, 0.5f);
    EXPECT_EQ(camera.size, 3);
}

// Both write the same value in each frame, and the one made later writes last. Once it is over,
// the earlier one, which has run on all the while, shows again.
TEST_F(Tweens, TheLaterOneWins) {
    Tween::LocalX(&ball, 10, 1);
    Tween::LocalX(&ball, -10, 0.5f);
    app.Run(0.5f);
    EXPECT_EQ(X(), -10);
    app.Run(0.5f);
    EXPECT_EQ(X(), 10);
}

// Whenever in a frame it is made, a tween without length has ended when the frame is drawn, and a start value shows.
TEST_F(Tweens, ActBeforeTheFrameIsDrawnButNeverInsideTheCall) {
    const auto jump = [&] {
        // The dot is written before the "j", which shows that even a tween without length does
        // nothing while it is being made.
        Tween::LocalX(&ball, X() + 1, 0).Then(Write('j'));
        Tween::Scale(&ball, 1, 1).From(0);
        written += '.';
    };
    jump();
    app.Frame();
    EXPECT_EQ(X(), 3);

    Tween::Value(&app, 0, 1, 0.1f, [](float) {}).Then({&app, jump});
    app.Frame();
    EXPECT_EQ(X(), 4);
    EXPECT_EQ(ball.LocalScale(), Vec3::Zero);

    // The function comes as a parameter because a coroutine keeps its parameters in its own frame,
    // while captures live only as long as the lambda object.
    const auto late = [](std::function<void()> then) -> Task<> {
        co_await EndOfFrame();
        then();
    };
    late(jump).Run();
    // The first frame makes the jump at its very end, after the tweens had their turn, so it takes
    // the second to see it done.
    app.Frame(2);
    EXPECT_EQ(X(), 5);
    EXPECT_EQ(written, ".j.j.j");
}

TEST_F(Tweens, WithoutLengthMayFollowEachOtherForever) {
    // Each tween is over at once and makes the next. Without a limit within a frame the update
    // would never return; the rest is put off and a line is logged.
    std::function<void()> again = [&] { Tween::LocalX(&ball, 0, 0).Then({&app, again}); };
    again();
    app.Frame(2);
    EXPECT_TRUE(app.HasLogged("the next one has to wait"));
}

TEST_F(Tweens, PunchesAndShakesEndWhereTheyBegan) {
    app.frameTime = 0.03f;
    const Vec3 strength{0.3f, 0.2f, 0.1f};
    Tween::PunchScale(&ball, strength, 0.3f);
    Tween::PunchPosition(&ball, strength, 0.7f, 3);
    Tween::ShakeAngles(&ball, {0, 0, 5}, 0.5f, 10, false).Repeat(2);
    Tween::ShakePosition(&app["Wall"], strength, 0.5f);
    // Stops in the middle of all four, where each must be away from its start.
    app.Run(0.12f);
    EXPECT_NE(ball.LocalScale(), Vec3::One);
    EXPECT_NE(X(), 2);
    EXPECT_NE(ball.LocalAngles().z, 0);
    EXPECT_NE(app["Wall"].LocalPosition(), Vec3::Zero);
    // The longest lasts 1 s, twice 0.5 s, and 1.12 s have passed by now. The values must be
    // exactly those of the beginning, with no rounding left over.
    app.Run(1);
    EXPECT_EQ(ball.LocalScale(), Vec3::One);
    EXPECT_EQ(ball.LocalPosition(), Vec3(2, 3));
    EXPECT_EQ(ball.LocalAngles(), Vec3::Zero);
    EXPECT_EQ(app["Wall"].LocalPosition(), Vec3::Zero);
}

TEST_F(Tweens, StopLeavesTheValueAndCompleteLandsIt) {
    Tween stopped = Tween::LocalX(&ball, 12, 1).Ease(Ease::Linear).Then(Write('s'));
    Tween completed = Tween::LocalY(&ball, 7, 1).Delay(5).Then(Write('a')).Then(Write('b'));
    Tween endless = Tween::Angle(&ball, 90, 1).ThereAndBack(Tween::Endless).Then(Write('e'));
    app.Run(0.5f);
    EXPECT_FLOAT_EQ(stopped.Elapsed(), 0.5f);
    // The delay doesn't count as elapsed time, and Complete skips what is left of it.
    EXPECT_EQ(completed.Elapsed(), 0);
    stopped.Stop();
    completed.Complete();
    EXPECT_EQ(written, "ab");
    // Lands at the end of a trip, which is the start, so the angle is 0 and not 90.
    endless.Complete();
    EXPECT_EQ(written, "abe");
    EXPECT_EQ(ball.LocalPosition(), Vec3(7, 7));
    EXPECT_EQ(ball.LocalAngles().z, 0);

    // Stopped, completed, never made or made for no target: each takes any call without effect,
    // and "x" is never written.
    for (Tween dead : {stopped, completed, Tween(), Tween::LocalX(nullptr, 1, 1)}) {
        EXPECT_FALSE(dead.IsAlive());
        dead.From(1).Delay(1).Then(Write('x')).Complete();
        dead.Stop();
        EXPECT_EQ(dead.Duration(), 0);
    }
    app.Run(1);
    EXPECT_EQ(written, "abe");
    EXPECT_EQ(X(), 7);
}

TEST_F(Tweens, BelongToTheirTarget) {
    // An inactive object is still moved; only its destruction ends a tween, and then without the
    // call of Then.
    ball.SetActive(false);
    Tween::LocalX(&ball, 10, 0.5f).Then(Write('x'));
    const Tween orphan = Tween::LocalY(&ball, 10, 2).Then(Write('y'));
    app.Run(1);
    EXPECT_EQ(X(), 10);
    Destroy(&ball);
    app.Run(2);
    EXPECT_FALSE(orphan.IsAlive());
    EXPECT_EQ(written, "x");
}

class Mark : public Component {};

TEST_F(Tweens, StopTogether) {
    Mark& mark = ball.Add<Mark>();
    const auto make = [&] {
        return std::vector<Tween>{Tween::LocalX(&ball, 1, 1), Tween::Value(&mark, 0, 1, 1, [](float) {}),
                                  Tween::LocalX(&app["Wall"], 1, 1), Tween::LocalY(&app["Wall"], 1, 1)};
    };
    const auto alive = [](const std::vector<Tween>& tweens) {
        std::string all;
        for (const Tween& tween : tweens) all += tween.IsAlive() ? '+' : '-';
        return all;
    };
    auto tweens = make();
    // Stops what was made for the object itself but not what belongs to its component; StopAllOn
    // below takes both. The wall keeps its tweens either way.
    Tween::StopAll(&ball);
    EXPECT_EQ(alive(tweens), "-+++");
    tweens = make();
    Tween::StopAllOn(ball);
    EXPECT_EQ(alive(tweens), "--++");
}

// What isn't there has no tweens: those that belong to nobody go on.
TEST_F(Tweens, StoppingThoseOfNothingStopsNone) {
    Sequence ownerless;
    ownerless.AppendPause(1).AppendCall(Write('c'));
    Tween::StopAll(nullptr);
    EXPECT_TRUE(ownerless.IsAlive());
}

// What waits or never ends arrives, too, and what begins only then.
TEST_F(Tweens, AreAllCompletedWithinAnObject) {
    Mark& mark = SceneObject::Create("Child", &ball).Add<Mark>();
    Tween::LocalX(&ball, 5, 1).Delay(3).Then({&ball, [this] { Tween::LocalY(&ball, 7, 1).Then(Write('y')); }});
    Sequence(&mark).AppendPause(1).AppendCall(Write('c'));
    Tween::Angle(&ball, 360, 1).Repeat();
    const Tween other = Tween::LocalX(&app["Wall"], 1, 1);
    // Finishing the first move makes a new one, which has to be completed in the same go. The call
    // of the child's sequence comes before it, hence "cy". The endless turn lands at the end of a
    // round, at 360.
    Tween::CompleteAllWithin(ball);
    EXPECT_EQ(ball.LocalPosition(), Vec3(5, 7, 0));
    EXPECT_EQ(ball.LocalAngles().z, 360);
    EXPECT_EQ(written, "cy");
    EXPECT_TRUE(other.IsAlive());
    EXPECT_EQ(app["Wall"].LocalPosition().x, 0);
}

TEST_F(Tweens, FollowTheClockTheyAreTold) {
    Tween::LocalX(&ball, 10, 1).Ease(Ease::Linear).From(0);
    Tween::LocalY(&ball, 10, 1).Ease(Ease::Linear).From(0).Unscaled();
    Tween paused = Tween::Angle(&ball, 10, 1).Ease(Ease::Linear).Paused();
    Clock::SetScale(0.5f);
    // 0.4 s at half speed are 0.2 s for x, which comes to 2, while the unscaled y comes to 4. The
    // paused turn counts its time only from the moment it goes on.
    app.Run(0.4f);
    EXPECT_NEAR(X(), 2, 1e-4f);
    EXPECT_NEAR(ball.LocalPosition().y, 4, 1e-4f);
    EXPECT_EQ(ball.LocalAngles().z, 0);
    paused.Paused(false);
    app.Run(0.4f);
    EXPECT_NEAR(ball.LocalAngles().z, 2, 1e-4f);
}

TEST_F(Tweens, SurviveWhatTheirCallsDo) {
    app.ExpectError("no marbles");
    // An exception in the setter is logged and the tween runs on, so its "t" still comes after 0.5
    // s, as the last letter.
    Tween::Value(&app, 0, 1, 0.5f, [](float) { throw std::runtime_error("no marbles"); }).Then(Write('t'));
    Tween self = Tween::LocalX(&ball, 10, 1);
    self.OnUpdate({&app, [&](float) { self.Stop(); }}).Then(Write('n'));
    // The first call destroys the target, yet the second call of the finished tween is still made.
    Tween::LocalY(&app["Wall"], 10, 0.1f).Then({&app, [&] { DestroyNow(&app["Wall"]); }}).Then(Write('w'));
    Tween hasty;
    // Captured before it is assigned, which works because the setter isn't called before the next
    // update.
    hasty = Tween::Value(&app, 0, 1, 1, [&](float) { hasty.Complete(); }).Then(Write('h'));
    app.Run(1);
    EXPECT_EQ(written, "wht");
    EXPECT_LT(X(), 10);
}

}  // namespace
}  // namespace Engine
