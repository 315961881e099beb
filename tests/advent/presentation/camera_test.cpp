/*
 * Tests how the camera frames the house, moves to a room and back and lets a child pan and zoom,
 * along with the zoom buttons, the world scales and the hint hand. Where a camera is needed, a
 * small scene is built from text, changed through its components or through touches, and given
 * time to run before the result is read. The rules that need no scene are called directly with
 * numbers.
 */
#include "advent/presentation/camera/camera_control.h"
#include "advent/presentation/camera/camera_fit.h"
#include "advent/presentation/camera/camera_intro.h"
#include "advent/presentation/camera/house_camera_setup.h"
#include "advent/presentation/camera/world_scale.h"
#include "advent/presentation/frame/house_region.h"
#include "advent/presentation/hud/zoom_buttons.h"
#include "advent/presentation/touch/hint_hand.h"
#include "engine/draw/screen.h"
#include "engine/input/touches.h"
#include "tests/test_app.h"

namespace TC::World::Game::AdventCalendar {
namespace {

using namespace Engine;

// The house is mirrored and made twice as wide by its scale, and its collider is off centre, so
// the bounds come out right only if position, scale and offset all count.
constexpr auto scene = R"({
  "AdventStage": { "cameraControl": "Camera" },
  "children": {
    "Camera": { "position": [0, 0, -10], "Camera": {}, "CameraRig": {}, "PanAndZoom": { "softness": 0 }, "AdventCameraControl": {},
                "AdventHouseCameraSetup": { "_houseBounds": "/House" } },
    "House": { "position": [1, 2], "scale": [-2, 1], "BoxCollider": { "size": [10, 10], "offset": [1, 0] }, "children": {
      "Day": { "BoxCollider": [3, 4], "AdventHouseRegion": { "_dayNumber": 7, "_rect": ".", "_activity": "Activity" }, "children": {
        "Activity": { "position": [0, 1] } } } } }
  } })";

void ExpectBox(const Box& box, const Box& expected) {
    EXPECT_LT(Distance(box.min, expected.min) + Distance(box.max, expected.max), 0.01f)
        << box.min.x << " " << box.min.y << " to " << box.max.x << " " << box.max.y;
}

TEST(HouseCamera, ShowsTheWholeHouseAndThenARoom) {
    TestApp app(scene);
    const auto& rig = app.Get<CameraRig>("Camera");
    auto& setup = app.Get<AdventHouseCameraSetup>("Camera");
    // The centre is 1 + -2 * 1 = -1 across, and the width 10 * 2 = 20.
    ExpectBox(setup.HouseBounds(), Box::Around({-1, 2}, {20, 10}));
    // The width decides: 20 across at 16:9 needs a height of 11.25, half of which is 5.625.
    EXPECT_NEAR(setup.HouseFitHalfHeight(), 5.625f, 0.001f);
    ExpectBox(rig.View(), Box::Around({-1, 2}, {20, 11.25f}));
    Screen::Set({768, 1024}, 160, {{0, 0}, {768, 1024}});
    EXPECT_TRUE(setup.IsFitStale());
    setup.ApplyHouseFit();
    EXPECT_FALSE(setup.IsFitStale());

    const auto& region = app.Get<AdventHouseRegion>("House/Day");
    EXPECT_EQ(region.RoomId(), "day-07");
    // 3 by 4 under a scale of -2 and 1 becomes 6 by 4; the width must come out positive although
    // the house is mirrored.
    ExpectBox(region.WorldRect(), Box::Around({1, 2}, {6, 4}));
    EXPECT_EQ(region.ActivityPosition(), Vec2(1, 3));
    EXPECT_EQ(region.ActivityScale(), 1) << "the scale of the house is no matter of the room";
}

TEST(HouseCamera, ComesCloserAndGoesBack) {
    const Box whole{{0, 0}, {8, 6}}, part{{6, 4}, {8, 5.5f}};
    // The numbers are the time, the delay and the length. With a length of 0 the fraction jumps
    // from 0 to 1 once the delay is over.
    EXPECT_EQ(AdventCameraIntro::ZoomFraction(1, 1, 0, Ease::Linear), 0);
    EXPECT_EQ(AdventCameraIntro::ZoomFraction(1.01f, 1, 0, Ease::Linear), 1);
    EXPECT_FLOAT_EQ(AdventCameraIntro::ZoomFraction(1.5f, 1, 1, Ease::Linear), 0.5f);
    ExpectBox(AdventCameraIntro::ViewAt(whole, part, -1), whole);
    ExpectBox(AdventCameraIntro::ViewAt(whole, part, 2), part);
    // Centre and size both go half the way: from (4, 3) to (7, 4.75), and from 8 by 6 to 2 by 1.5.
    ExpectBox(AdventCameraIntro::ViewAt(whole, part, 0.5f), Box::Around({5.5f, 3.875f}, {5, 3.75f}));
    EXPECT_FLOAT_EQ(AdventCameraOutro::Fraction(0.5f, Ease::Default), 0.5f);
    EXPECT_FALSE(AdventCameraOutro::Moves(whole, {{0.0009f, 0}, {8.0009f, 6}}));
    EXPECT_TRUE(AdventCameraOutro::Moves(whole, part));
}

TEST(CameraControl, LetsTheChildZoomBetweenTheWholeViewAndFourTimesCloser) {
    TestApp app(scene);
    auto& control = app.Get<AdventCameraControl>("Camera");
    EXPECT_FALSE(control.ZoomBy(2, 0.1f)) << "nobody has let the child in";
    const float whole = control.CurrentHalfHeight();
    // The camera is already twice as close when the child is let in, yet the limits follow the
    // whole view that is handed over, not the height of that moment.
    control.Rig().SetHalfHeight(whole / 2);
    control.EnableUserControl(whole);
    EXPECT_NEAR(control.MaxHalfHeight(), whole, 0.001f);
    EXPECT_NEAR(control.MinHalfHeight(), whole / 4, 0.001f);

    EXPECT_TRUE(control.ZoomBy(1.35f, 0.1f));
    app.Run(0.2f);
    EXPECT_NEAR(control.CurrentHalfHeight(), whole / 2 / 1.35f, 0.001f);
    control.SuppressPanAndZoom(true);
    EXPECT_FALSE(control.ZoomBy(1.35f, 0.1f));
    control.SuppressPanAndZoom(false);
    // There is still room, so the zoom is accepted, but it ends at the limit instead of a hundred
    // times closer.
    EXPECT_TRUE(control.ZoomBy(100, 0.1f));
    app.Run(0.2f);
    EXPECT_FALSE(control.CanZoomIn());
    EXPECT_FALSE(control.ZoomBy(1.35f, 0.1f));
    EXPECT_TRUE(control.CanZoomOut());

    const int before = control.GestureStamp();
    app.Press(Vec2{600, 300});
    for (int i = 0; i < 5; ++i) app.Move(Vec2{600 + 40.f * float(i), 300});
    app.Release();
    EXPECT_GT(control.GestureStamp(), before);
}

// Two fingers that land together pinch once one of them moves. One that lies still beside one that came earlier, or
// that it comes to, is the rest of a hand.
TEST(CameraControl, IsNotZoomedByARestingHand) {
    using Kind = SystemEvent::Kind;
    // The touch with id 1 lands first and 2 after it; finger is the id of the one that moves in
    // the end.
    const struct {
        const char* way;
        float between;  // seconds
        int hand, finger;
        bool zooms;
    } cases[] = {
        {"both at once", 0, 1, 2, true},
        {"a finger beside a hand", 0.5f, 1, 2, false},
        {"a hand beside a finger that pans", 0.5f, 2, 1, false},
    };
    for (const auto& [way, between, hand, finger, zooms] : cases) {
        SCOPED_TRACE(way);
        TestApp app(scene);
        auto& control = app.Get<AdventCameraControl>("Camera");
        const float whole = control.CurrentHalfHeight();
        control.EnableUserControl(whole);
        const auto touch = [&app](Kind kind, int id, float x) {
            Touches::Take({kind, {x, 300}, id, 0, {}});
            // Each event gets a frame of its own, so even the two that land at once are a frame
            // apart.
            app.Frame();
        };
        touch(Kind::FingerDown, 1, 700);
        if (finger == 1) touch(Kind::FingerMoved, 1, 650);
        app.Run(between);
        const int stamp = control.GestureStamp();
        touch(Kind::FingerDown, 2, 500);
        app.Run(0.5f);
        EXPECT_EQ(control.GestureStamp(), stamp) << "fingers that lie still only tap";
        for (float x = 700; x < 900; x += 20) touch(Kind::FingerMoved, finger, x);
        EXPECT_EQ(control.CurrentHalfHeight() != whole, zooms);
    }
}

TEST(ZoomButtons, ZoomUntilTheyGrowPale) {
    TestApp app(R"({ "AdventStage": { "cameraControl": "Camera" }, "children": {
        "Camera": { "position": [0, 0, -10], "Camera": {}, "CameraRig": {}, "PanAndZoom": {}, "AdventCameraControl": {} },
        "Hud": { "Canvas": {}, "AdventZoomButtons": { "_zoomInGroup": "In", "_zoomOutGroup": "Out" }, "children": {
            "In": { "CanvasGroup": {}, "Rect": { "at": "right", "size": [100, 100] }, "Image": {}, "Button": "..:UE_ZoomIn" },
            "Out": { "CanvasGroup": {}, "Rect": { "at": "left", "size": [100, 100] }, "Image": {}, "Button": "..:UE_ZoomOut" } } } } })");
    auto& control = app.Get<AdventCameraControl>("Camera");
    const float whole = control.CurrentHalfHeight();
    const auto alphas = [&] {
        return std::pair(app.Get<CanvasGroup>("Hud/In").alpha, app.Get<CanvasGroup>("Hud/Out").alpha);
    };
    // The child may come 1.5 times closer and starts at the whole view, so the button that zooms
    // out is the pale one.
    control.EnableUserControl(1.5f, whole);
    EXPECT_EQ(alphas(), std::pair(1.f, 0.4f));
    for (int presses = 0; presses < 2; ++presses) {
        app.Tap("Hud/In");
        app.Run(0.3f);
    }
    EXPECT_NEAR(control.CurrentHalfHeight(), whole / 1.5f, 0.001f);
    EXPECT_EQ(alphas(), std::pair(0.4f, 1.f));
    app.Get<AdventZoomButtons>("Hud").SetShown(false);
    EXPECT_EQ(alphas(), std::pair(0.f, 0.f));
}

TEST(WorldScale, MakesSafeWhateverItGets) {
    using namespace AdventWorldScale;
    // What is not a number becomes 1, and what is negative is lifted to 0.1.
    for (const auto& [scale, safe] : {std::pair{NAN, 1.f}, {-3.f, 0.1f}, {0.1f, 0.1f}, {2.f, 2.f}}) {
        EXPECT_EQ(Sanitize(scale), safe);
    }
    // The second scale is divided out, 3 / 2 = 1.5, except where it is close to 0, as 0.00005 is;
    // there the 3 stays.
    EXPECT_EQ(SpawnScale({1, 1, 1}, {0.00005f, 2, 1}, 3), Vec3(3, 1.5f, 1));
    EXPECT_EQ(EffectScale({1, 1, 1}, {2, 2, 1}, 3, ParticleScaling::Local), Vec3(3, 3, 1));
    EXPECT_EQ(ParticleFactor(ParticleScaling::Hierarchy, 5), 1);
    EXPECT_EQ(ClosestHalfHeight(10, 0.5f), 10);
}

TEST(HintHand, ShowsItselfAgainUntilItIsHidden) {
    // Each call gives back a new cycle and leaves the old one as it was, so first can still be
    // asked later on.
    const AdventHintHandCycle first = AdventHintHandCycle{}.Started(10);
    // Without word of its end, a play is due again 5 seconds after its start; with it, 2 seconds
    // after that end, here 11.4 + 2 = 13.4.
    EXPECT_FALSE(first.RepeatDue(14.9));
    EXPECT_TRUE(first.RepeatDue(15)) << "its end was lost";
    const AdventHintHandCycle ended = first.Ended(first.Play, 11.4);
    EXPECT_FALSE(ended.RepeatDue(13.3));
    EXPECT_TRUE(ended.RepeatDue(13.4));
    EXPECT_EQ(ended.Ended(first.Play, 12), ended);
    // A new start is a new play, so a late end of the old one must not shift its time.
    EXPECT_EQ(ended.Started(13.4).Ended(first.Play, 14), ended.Started(13.4)) << "an old play ends";
    EXPECT_FALSE(ended.Hide().Ended(first.Play, 14).RepeatDue(99));

    TestApp app("{}", "content");
    AdventHintHand none(nullptr);
    none.Show(AdventHintHand::Animation::default_click, {}, 1, 0);
    EXPECT_FALSE(none.IsShown());
}

}  // namespace
}  // namespace TC::World::Game::AdventCalendar
