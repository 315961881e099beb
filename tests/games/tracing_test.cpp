/*
 * Checks how strokes are cut into targets, then traces letters on the screen with made-up touches.
 * Most tests with the fixture go the same way: Meet opens the game for a letter and taps the
 * letterling, TakeOver ends the demonstration, and the strokes of the configuration are turned
 * into screen points for the finger to follow. What counts afterwards is the state reached, the
 * number of mistakes, the sounds or the picture. Touches come either through the app's own finger
 * or straight through Touches, where several can arrive within one frame.
 */
#include "core/audio/audio_manager.h"
#include "core/player/player_manager.h"
#include "engine/draw/camera.h"
#include "engine/input/touches.h"
#include "engine/scene/state_machine.h"
#include "games/tracing/tracing_activity.h"
#include "hub/launch/load_game_manager.h"
#include "tests/engine/draw/seen.h"
#include "tests/hub/hub_app.h"

using namespace Engine;

namespace Tracing {

TEST(TraceAction, PlacesItsTargetsEvenlyAlongTheWay) {
    using Points = std::vector<Vec2>;
    TraceAction line;
    line.endPosition = {6, 0};
    line.UpdateValues();
    EXPECT_EQ(line.subsectionPositions, (Points{{0, 0}, {1, 0}, {2, 0}, {3, 0}, {4, 0}, {5, 0}, {6, 0}}));
    EXPECT_EQ(line.length, 6);

    TraceAction point;
    // Being a point wins over being a curve. The end at (9, 9) is ignored, and the start stands in
    // for both ends, so that there are still two targets.
    point.isSinglePoint = point.isCurve = true;
    point.startPosition = {2, 3};
    point.endPosition = {9, 9};
    point.UpdateValues();
    EXPECT_EQ(point.subsectionPositions, (Points{{2, 3}, {2, 3}}));
    EXPECT_EQ(point.length, 0);

    TraceAction curve;  // a straight one, which stops counting one of its 151 samples before the end
    curve.isCurve = true;
    curve.apexPositionA = {2, 0};
    curve.apexPositionB = {4, 0};
    curve.endPosition = {6, 0};
    curve.UpdateValues();
    EXPECT_NEAR(curve.length, 6 * 150 / 151.f, 1e-4);
    ASSERT_EQ(curve.subsectionPositions.size(), 7u);
    // One sample is 6 / 151 long, about 0.04, so the tolerance of 0.08 lets a target lie about two
    // samples off.
    for (std::size_t i = 0; i < 7; ++i) EXPECT_NEAR(curve.subsectionPositions[i].x, float(i), 0.08f);
    // Zero sections must not lead to a division by zero: the start and the end remain as targets.
    curve.subsections = 0;
    curve.UpdateValues();
    EXPECT_EQ(curve.subsectionPositions, (Points{{0, 0}, {6, 0}}));
}

TEST(TraceAction, IsReadFromADrawing) {
    // The 2 is the distance between targets: the first line is 10 long, which makes 5 sections and
    // 6 targets. An M gives the next stroke a start point, while the curve goes on from where the
    // line ended. A line to its own start becomes a single point.
    const auto strokes = StrokesOf("M0 0 L10 0 C10 5 5 10 0 10 M3 3 L3 3", 2, [](Vec2 drawn) { return drawn; });
    ASSERT_EQ(strokes.size(), 3u);
    EXPECT_TRUE(strokes[0].hasStartPoint && !strokes[1].hasStartPoint && strokes[2].hasStartPoint);
    EXPECT_TRUE(strokes[1].isCurve && strokes[2].isSinglePoint);
    EXPECT_EQ(strokes[0].subsectionPositions.size(), 6u);
    EXPECT_THROW(StrokesOf("M0 0 L10", 2, [](Vec2 drawn) { return drawn; }), std::runtime_error);
}

// Traces with the finger of a child.
class ChalkYard : public testing::Test {
protected:
    // The letter has to be chosen before the scene opens. The touch lands 1.5 above the
    // letterling's position, on its body rather than at its feet, and leads on to the
    // demonstration, where TakeOver expects to begin.
    void Meet(const std::string& letter) {
        Hub::LoadGameManager::Instance()->Character = letter;
        app.Open("Game_MeetTheLw");
        WaitFor("StateTap");
        app.Run(0.5f);
        app.Press(Camera::Main()->ToScreen(Game().letterling->Object().Position() + Vec3(0, 1.5f)));
        app.Release();
        WaitFor("StateTraceTutorial");
    }
    void TakeOver() {
        // A touch in the corner, far from the letter, is enough to end the demonstration.
        app.Press(Vec2(5, 5));
        app.Release();
        ASSERT_TRUE(IsIn("StateTraceInteraction"));
    }
    // A thumb that holds the tablet, or the palm beside the finger.
    void Rest(SystemEvent::Kind kind, Vec2 at) { Touches::Take({kind, at, 2, 0, {}}); }
    bool IsIn(std::string_view state) {
        // Between states there may be no current one, which counts as not being in the state.
        const SceneObject* present = app.Get<StateMachine>("Game").CurrentState();
        return present && present->Name() == state;
    }
    void WaitFor(std::string_view state) {
        // Long frames make the waiting quick: 240 of them at 0.25 seconds cover a minute of the
        // game. Afterwards the step goes back to 0.05, as drawing needs finer frames.
        app.frameTime = 0.25f;
        for (int i = 0; i < 240 && !IsIn(state); ++i) app.Frame();
        app.frameTime = 0.05f;
        ASSERT_TRUE(IsIn(state)) << state;
    }
    TracingActivity& Game() { return app.Get<TracingActivity>("Game"); }
    Vec2 OnScreen(Vec2 target) { return Camera::Main()->ToScreen(app["Tracing"].Position() + Vec3(target)); }

    // Draws stroke after stroke, up to a number of them.
    void Trace(std::size_t strokes = 100) {
        const auto& all = Game().config().TraceActions();
        for (std::size_t i = 0; i < std::min(strokes, all.size()); ++i) {
            // A stroke without a start point carries on with the finger still down. The last
            // stroke is not lifted here, so the caller decides when to release.
            if (all[i].hasStartPoint) {
                if (i > 0) app.Release();
                app.Press(OnScreen(all[i].startPosition));
            }
            for (const Vec2 target : all[i].subsectionPositions) {
                // The finger keeps about 0.28 away from each target, as a child's would, and that
                // must still count as following the line.
                app.Move(OnScreen(target + Vec2(0.2f, -0.2f)));
                app.Frame();
            }
        }
    }

    Hub::HubApp app;
};

TEST_F(ChalkYard, LetsAChildTraceALetterAndWinIt) {
    for (const char* letter : {"i", "air", "a_e", "y_y"}) {
        SCOPED_TRACE(letter);
        Meet(letter);
        TakeOver();
        Trace();
        app.Release();
        WaitFor("StateTraceComplete");
        EXPECT_EQ(Game().ErrorCount, 0);
        WaitFor("StateReward");
        app.Run(0.5f);
        EXPECT_TRUE(Player::PlayerManager::Instance()->IsStickerUnlocked(letter, letter));
    }
}

// It shows four pictures a second, and the finger has passed several dots by then.
TEST_F(ChalkYard, FollowsTheFingerOnASlowComputer) {
    for (const char* letter : {"a", "s", "w"}) {
        SCOPED_TRACE(letter);
        Meet(letter);
        TakeOver();
        int moves = 0;
        const auto tell = [&](SystemEvent::Kind kind, Vec2 target) {
            Touches::Take({kind, OnScreen(target), 1, 0, {}});
            // The touches pile up unseen until 25 have come, and then one picture has to deal with
            // them together. At four pictures a second that makes 100 touches a second.
            if (++moves % 25 == 0) app.Picture(0.25f);
        };
        Vec2 finger;
        for (const TraceAction& stroke : Game().config().TraceActions()) {
            if (stroke.hasStartPoint && moves > 0) tell(SystemEvent::Kind::FingerUp, finger);
            if (stroke.hasStartPoint) tell(SystemEvent::Kind::FingerDown, finger = stroke.startPosition);
            for (const Vec2 target : stroke.subsectionPositions) {
                // The start is kept aside because finger changes with each part. From 0 to 1 the
                // steps are 0.25, 0.5, 0.75 and 1; measured from the moving finger, the second
                // would already be at 0.625.
                for (const Vec2 start = finger; const float part : {0.25f, 0.5f, 0.75f, 1.f}) {
                    tell(SystemEvent::Kind::FingerMoved, finger = Lerp(start, target, part));
                }
            }
        }
        // Fewer than 25 touches may be left over, and this last picture takes them in.
        app.Picture(0.25f);
        EXPECT_TRUE(IsIn("StateTraceComplete"));
        EXPECT_EQ(Game().ErrorCount, 0);
    }
}

TEST_F(ChalkYard, FollowsTheFingerAndNotTheHand) {
    using Kind = SystemEvent::Kind;
    // The order matters, as the moments are compared with <= below: the palm comes first in the
    // first three cases, and time passes before the finger only in the first two.
    enum class Comes { LongBefore, JustBefore, AtOnce, JustAfter };
    for (const Comes hand : {Comes::LongBefore, Comes::JustBefore, Comes::AtOnce, Comes::JustAfter}) {
        SCOPED_TRACE(int(hand));
        Meet("l");
        TakeOver();
        const auto& strokes = Game().config().TraceActions();  // drawn in one go
        const Vec2 start = OnScreen(strokes[0].startPosition), palm = start + Vec2(200, -250);
        if (hand <= Comes::AtOnce) Rest(Kind::FingerDown, palm);
        if (hand <= Comes::JustBefore) app.Run(hand == Comes::LongBefore ? 1.5f : 0.1f);
        app.Press(start);
        if (hand == Comes::JustAfter) Rest(Kind::FingerDown, palm);
        for (const TraceAction& stroke : strokes) {
            for (const Vec2 target : stroke.subsectionPositions) {
                // The palm moves half as far as the finger, so following it instead would miss the
                // targets.
                Rest(Kind::FingerMoved, palm + (OnScreen(target) - start) / 2);  // it slides along
                app.Move(OnScreen(target));
                app.Frame();
            }
        }
        EXPECT_TRUE(IsIn("StateTraceComplete"));
        EXPECT_EQ(Game().ErrorCount, 0);
        Rest(Kind::FingerUp, palm);
        app.Release();
    }
}

TEST_F(ChalkYard, LetsAQuickFingerLiftWhereItEnds) {
    Meet("l");
    TakeOver();
    std::vector<Vec2> way;  // drawn in one go
    for (const TraceAction& stroke : Game().config().TraceActions()) {
        for (const Vec2 target : stroke.subsectionPositions) way.push_back(OnScreen(target));
    }
    app.Press(way.front());
    // The loop stops one short of the end. The last stretch has no move of its own and comes with
    // the lifting of the finger.
    for (std::size_t i = 0; i + 1 < way.size(); ++i) {
        app.Move(way[i]);
        app.Frame();
    }
    Touches::Take({SystemEvent::Kind::FingerUp, way.back(), 1, 0, {}});  // its last way and its end in one frame
    app.Frame(2);
    EXPECT_TRUE(IsIn("StateTraceComplete"));
}

TEST_F(ChalkYard, KeepsTheInkOfALetterOutOfItsNeighbour) {
    Meet("oa");
    TakeOver();
    // Without the dust, a change in the picture can be put down to the ink.
    app["Tracing/Drawing/Dust"].SetActive(false);
    app.Run(1);
    const auto& strokes = Game().config().TraceActions();
    const auto neighbour = std::ranges::find(strokes, 1u, &TraceAction::letter);
    Vec2 edge{100, 0};
    for (auto stroke = neighbour; stroke != strokes.end(); ++stroke) {
        // Finds the leftmost target of the second letter, starting from 100 as a value far to the
        // right. The picture is then compared 0.2 to the left of it, where ink of the first letter
        // would show if it spilled over.
        for (const Vec2 target : stroke->subsectionPositions) edge = target.x < edge.x ? target : edge;
    }
    const auto seenAt = [&](Vec2 place) { return SeenAt(Vec2(app["Tracing"].Position()) + place); };
    const Vec2 own = strokes[0].startPosition;
    const std::string ownBefore = seenAt(own), edgeBefore = seenAt(edge - Vec2(0.2f, 0));
    // The position of the neighbour's first stroke is also the number of strokes before it, so
    // just the first letter is traced.
    Trace(std::size_t(neighbour - strokes.begin()));
    EXPECT_NE(seenAt(own), ownBefore);
    EXPECT_EQ(seenAt(edge - Vec2(0.2f, 0)), edgeBefore);
}

TEST_F(ChalkYard, LetsTheLetterAnswerWhileTheNarratorSpeaks) {
    // Meet can't be used here, as it waits until the narrator is done before it taps.
    Hub::LoadGameManager::Instance()->Character = "a";
    app.Open("Game_MeetTheLw");
    const auto waitToHear = [&](std::string_view sound) {
        app.RunUntil([&] { return app.Sounds().find(sound) != std::string::npos; }, 20);
    };
    waitToHear("trace_meet");
    app.Press(Camera::Main()->ToScreen(Game().letterling->Object().Position() + Vec3(0, 1.5f)));
    app.Release();
    waitToHear("letters/a/sound");
    waitToHear("trace_meet");  // it was interrupted, and comes again
    WaitFor("StateTap");
}

TEST_F(ChalkYard, BeginsTheLetterAnewAfterAMistake) {
    Meet("l");
    TakeOver();
    const auto& strokes = Game().config().TraceActions();
    const Vec2 start = OnScreen(strokes[0].startPosition), astray = OnScreen(strokes[0].startPosition + Vec2(3, 0));

    app.Press(astray);  // a first touch beside the letter is no mistake
    app.Release();
    Trace(1);
    app.Release();  // neither is a finger that is lifted too early
    app.Frame(2);
    EXPECT_NE(app.Sounds().find("trace_lifted"), std::string::npos);
    EXPECT_EQ(Game().ErrorCount, 0);

    for (int mistakes = 1; mistakes <= 4; ++mistakes) {
        ASSERT_TRUE(IsIn("StateTraceInteraction"));
        app.Press(start);
        app.Move(astray);
        app.Release();
        // The count runs 1, 2, 3 and then 0: the fourth mistake starts it afresh and lets the
        // child go on to the end.
        EXPECT_EQ(Game().ErrorCount, mistakes % 4);
    }
    EXPECT_TRUE(IsIn("StateTraceComplete")) << "nobody is stuck";
}

TEST_F(ChalkYard, ShowsTheWayAgainWhenTheChildWaits) {
    Meet("i");
    WaitFor("StateTraceInteraction");  // the finger has drawn all of it
    // The demonstration must not return after 3.8 seconds but has to be back after 4.3.
    app.Run(3.8f);
    EXPECT_TRUE(IsIn("StateTraceInteraction"));
    app.Run(0.5f);
    EXPECT_TRUE(IsIn("StateTraceTutorial"));
    app.Tap("Menu/Back");
    EXPECT_FALSE(Tidewell::Audio::AudioManager::Instance()->IsPlayingVO());
}

TEST_F(ChalkYard, StaysCoveredWithoutALetter) {
    app.ExpectError("[TracingActivity] Unable to find Asset Referecnce for: ");
    app.Open("Game_MeetTheLw");
    app.Run(1);
    EXPECT_TRUE(app.IsSeen("Cover/Sky"));
    Hub::HubGlobals::SetCurrentMenu(Hub::HubGlobals::MenuType::Special);
    app.Tap("Menu/Back");
    EXPECT_EQ(app.Place(), "hub_main_menu");
}

}  // namespace Tracing
