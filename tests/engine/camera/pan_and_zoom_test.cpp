/*
 * Feeds presses, fingers and wheel turns into a small world and checks how the camera follows. A
 * pan must pull the world along with the finger, stop at the bounds and take the tap away from
 * what lay under it, while a pinch or wheel changes the size within limits. Events go in one by
 * one with frames between them, and places are compared after another second of frames. TouchDiary
 * records the clicks; taking its text also empties it, so a test can look at one gesture at a
 * time.
 */
#include "engine/camera/pan_and_zoom.h"

#include "engine/input/touches.h"
#include "tests/engine/input/touched.h"
#include "tests/test_app.h"

using namespace Engine;

namespace {

using Kind = SystemEvent::Kind;

// The view is 10 units high on 720 pixels, so 72 pixels of finger movement make one unit of world.
// This holds while the half height is 5.
constexpr float Unit = 720 / 10.f;  // pixels, at the first size

// A wide world, with something to tap and a button.
struct Valley : TestApp {
    Valley()
        : TestApp(R"({ "children": {
        "Camera": { "position": [0, 0, -10], "Camera": { "size": 5 }, "PanAndZoom": { "closest": 4, "farthest": 2 },
            "CameraRig": { "bounds": { "left": -30, "right": 30, "bottom": -20, "top": 20 } } },
        "Tree": { "BoxCollider": [4, 4], "Clicked": {} },
        "Menu": { "Canvas": {}, "children": { "Home": { "Rect": { "at": "top-left", "size": [200, 200] },
            "Image": {} } } } } })") {}

    PanAndZoom& Look() { return Get<PanAndZoom>("Camera"); }
    CameraRig& Rig() { return Get<CameraRig>("Camera"); }
    // A frame follows each event, so that two events are never taken in together. The pan and
    // pinch tests rely on this to have the fingers act one after the other.
    void Finger(Kind kind, int id, Vec2 at) {
        Touches::Take({kind, at, id, 0, {}});
        Frame();
    }
    // Runs a second first, so that the place compared is where the view comes to rest, not a point
    // on the way.
    void ExpectAt(Vec2 place) {
        Run(1);
        EXPECT_LT(Distance(Rig().Center(), place), 0.01f) << Rig().Center().x << " " << Rig().Center().y;
    }
};

}  // namespace

TEST(PanAndZoom, PullsTheWorldAlongAndStopsAtItsEnd) {
    Valley app;
    int pans = 0;
    app.Look().Event_PanBegan.Add(&app, [&] { ++pans; });
    app.Press({640, 360});
    app.Move({650, 360});
    app.ExpectAt({0, 0});  // the finger only trembles
    app.Move({700, 360});  // lets go of the tree
    // The pan counts from 700, where it began, not from the press at 640. From there 144 pixels
    // left and 72 down move the camera 2 right and 1 up, since the world follows the finger.
    app.Move({700 - 2 * Unit, 360 - Unit});
    app.ExpectAt({2, 1});
    app.Move({-9000, 360 - Unit});
    // Half a view is 8.889 wide, so the bound at 30 stops the centre at 21.111, however far the
    // finger goes.
    app.ExpectAt({30 - 5 * 16 / 9.f, 1});
    app.Release();
    EXPECT_EQ(pans, 1);
    EXPECT_EQ(TouchDiary::Take().find("click"), std::string::npos);
}

// With top and bottom at 5 and -5 the view has no room to move up or down, so a slide that way may
// still be a tap. The tree spans 288 pixels, so the finger stays within its half of 144 even at
// 80, and a missing click can't come from sliding off it.
TEST(PanAndZoom, LeavesTapsThatSlideAtTheEndOfTheWorld) {
    Valley app;
    const auto pull = [&](Vec2 way) {
        TouchDiary::Take();
        app.Press("Tree");
        app.Move(app.ScreenPoint("Tree") + way);
        app.Release();
        app.Run(1);
        return TouchDiary::Take();
    };
    app.Rig().bounds.top = 5;
    app.Rig().bounds.bottom = -5;
    EXPECT_EQ(pull({0, 60}), "Tree click");
    EXPECT_EQ(pull({10, 60}), "Tree click") << "it hardly moves";
    // Sideways there is room, so 60 pixels are enough for a pan, which costs the tree its click.
    EXPECT_EQ(pull({60, 60}), "");
    EXPECT_EQ(pull({0, 80}), "") << "who goes further wants to look about";
}

TEST(PanAndZoom, GoesOnFromWhereOthersPutTheCamera) {
    Valley app;
    app.Press({640, 360});
    app.Move({700, 360});
    app.Move({700 - Unit, 360});
    app.ExpectAt({1, 0});
    app["Camera"].SetPosition({10, 0, -10});
    // The finger is still down, but the pan doesn't pull the camera back to where it had led it.
    // The next 72 pixels count from the new place, 10 to 9.
    app.ExpectAt({10, 0});
    app.Move({700, 360});
    app.ExpectAt({9, 0});
    app.Look().canPan = false;
    app.Move({100, 360});
    app.ExpectAt({9, 0});
    app.Look().canPan = true;
    app.Frame();
    // While panning was forbidden the finger went 600 pixels, over 8 units. These are not made up
    // for: the 72 pixels since then count, 9 to 8.
    app.Move({100 + Unit, 360});  // no jump
    app.ExpectAt({8, 0});
}

TEST(PanAndZoom, ForgetsWhoIsLiftedWhileTheRigIsOff) {
    Valley app;
    for (const auto& [kind, x] : {std::pair(Kind::MouseDown, 640.f), {Kind::MouseMoved, 700}, {Kind::MouseMoved, 750}}) {
        app.Finger(kind, 0, {x, 360});
    }
    EXPECT_TRUE(app.Look().isPanning);
    app.Rig().SetEnabled(false);
    // The release comes while the rig is off. If it were missed, the pan would go on with a button
    // that is no longer held.
    app.Finger(Kind::MouseUp, 0, {750, 360});
    app.Frame();
    app.Rig().SetEnabled(true);
    app.Frame();
    EXPECT_FALSE(app.Look().isPanning);
}

TEST(PanAndZoom, LeavesUiAlone) {
    Valley app;
    for (const bool isOn : {true, false}) {
        app.Look().leavesUiAlone = isOn;
        app.Press("Menu/Home");
        // The way from the button to the middle only starts the pan when the button doesn't
        // prevent it. The 72 pixels after it are what counts, and they take the camera from 0 to
        // -1.
        app.Move({640, 360});
        app.Move({640 + Unit, 360});
        app.Release();
        app.ExpectAt({isOn ? 0.f : -1.f, 0});
    }
}

// A hand beside the finger neither holds the world nor takes a tap away, whichever of them comes first.
TEST(PanAndZoom, BelongsToTheFirstFingerThatMoves) {
    constexpr int finger = 1, hand = 2;
    const Vec2 onTree{640, 360};
    Vec2 beside;
    const auto land = [&](Valley& app, int id) { app.Finger(Kind::FingerDown, id, id == finger ? onTree : beside); };
    // Both orders of landing and three pauses make six cases, each in a fresh world, since camera,
    // fingers and diary would carry over.
    for (const auto& [first, second] : {std::pair(hand, finger), {finger, hand}}) {
        for (const float between : {0.f, 0.2f, 2.f}) {
            SCOPED_TRACE(std::to_string(first) + " comes first, the other one after " + std::to_string(between) + " s");
            Valley app;
            beside = {900, 100};
            land(app, first);
            // The += also changes beside, so the later hand movements start from where the hand
            // has crept to.
            if (first == hand && between > 1) app.Finger(Kind::FingerMoved, hand, beside += Vec2(40, 0));  // it creeps
            app.Run(between);
            land(app, second);
            app.Finger(Kind::FingerMoved, hand, beside + Vec2(3, 0));  // it is never quite still
            app.Finger(Kind::FingerUp, finger, onTree);
            EXPECT_EQ(TouchDiary::Take(), "Tree click");

            // Without this, two moving fingers would be a pinch and change the size, and the
            // distances below would no longer hold.
            app.Look().canZoom = false;
            land(app, finger);
            app.Finger(Kind::FingerMoved, finger, onTree + Vec2(60, 0));
            app.Finger(Kind::FingerMoved, finger, onTree + Vec2(60 - Unit, 0));
            app.ExpectAt({1, 0});
            app.Finger(Kind::FingerMoved, hand, beside + Vec2(300, 0));
            app.ExpectAt({1, 0});
            app.Finger(Kind::FingerUp, finger, onTree);
            // The hand doesn't inherit the pan when the finger that led it lifts.
            app.Finger(Kind::FingerMoved, hand, beside);
            app.ExpectAt({1, 0});
        }
    }
}

// The same spread has the same effect at every size, up to the limits.
TEST(PanAndZoom, PinchesByParts) {
    Valley app;
    // Spreading the fingers by 0.28 of the screen width, 358.4 pixels, halves the size: 5 to 2.5,
    // then 2.5 to 1.25. Subtracting a fixed amount instead would give 0 the second time.
    const float doubling = 0.28f * 1280;
    const auto spread = [&](float by) {
        app.Finger(Kind::FingerDown, 1, {640, 360});
        app.Finger(Kind::FingerDown, 2, {500, 360});
        app.Finger(Kind::FingerMoved, 2, {500 - by, 360});
        app.Finger(Kind::FingerUp, 1, {640, 360});
        app.Finger(Kind::FingerMoved, 2, {100, 100});  // the finger that leads may go on alone
        app.Finger(Kind::FingerUp, 2, {100, 100});
        app.Run(1);
        return app.Rig().HalfHeight();
    };
    EXPECT_NEAR(spread(doubling), 2.5f, 0.001f);
    const Vec2 center = app.Rig().Center();
    EXPECT_NEAR(spread(doubling), 1.25f, 0.001f);
    // Closest is 4, and 5 / 4 = 1.25 is the limit, so a third spread changes nothing. Farthest is
    // 2, which stops the wheel below at 5 * 2 = 10.
    EXPECT_NEAR(spread(doubling), 1.25f, 0.001f);
    EXPECT_LT(app.Rig().Center().x, center.x);  // what lies between the fingers stays there
    app.Look().canZoom = false;
    EXPECT_NEAR(spread(-100), 1.25f, 0.001f);
    app.Look().canZoom = true;
    Touches::Take({Kind::Wheel, {}, 0, -30, {}});
    app.Run(1);
    EXPECT_NEAR(app.Rig().HalfHeight(), 10, 0.001f);
}

TEST(PanAndZoom, PinchesAgainWithAFingerThatStays) {
    for (const int lifted : {1, 2}) {
        Valley app;
        // The first place is unused, so that the finger numbers 1 and 2 serve as indices.
        Vec2 at[] = {{}, {700, 400}, {580, 320}};
        const auto spread = [&] {
            for (const int finger : {1, 2}) {
                // Moves the finger away from the middle by half its distance: 60 to the right
                // becomes 90, then 135 in the second round.
                at[finger] += (at[finger] - Vec2(640, 360)) / 2;
                app.Finger(Kind::FingerMoved, finger, at[finger]);
            }
            app.Run(1);
            return app.Rig().HalfHeight();
        };
        for (const int finger : {1, 2}) app.Finger(Kind::FingerDown, finger, at[finger]);
        const float once = spread();
        app.Finger(Kind::FingerUp, lifted, at[lifted]);
        app.Finger(Kind::FingerDown, lifted, at[lifted]);
        // Whichever finger was lifted and set down again, the pair must pinch anew. The view has
        // to be smaller than after the first spread by a clear margin, not by rounding.
        EXPECT_LT(spread(), once - 0.1f) << lifted;
    }
}
