/*
 * Checks that input and time come out alike however seldom pictures are drawn. Touches are handed
 * in as the system would, with times of their own, and app.Picture then plays the time since the
 * last picture, which may take several frames.
 */
#include "engine/input/touches.h"
#include "tests/engine/input/touched.h"
#include "tests/test_app.h"

namespace Engine {
namespace {

using Kind = SystemEvent::Kind;

constexpr float Slow = 0.2f, Usual = 1 / 30.f;  // seconds from one picture to the next

// A finger that moves steadily, while pictures come at that pace.
struct Hand {
    TestApp& app;
    float pictureTime;
    float waited = 0;

    void Tell(Kind kind, Vec2 at, float seconds = 0.01f) {
        Touches::Take({kind, at, 1, 0, {}});
        Pass(seconds);
    }
    void Pass(float seconds) {
        // Shows a picture for each full pictureTime and keeps the rest for the next call. At 0.2
        // seconds a picture, the 17 touches of a swipe take 0.17 seconds, so all of them wait for
        // one picture; at 1/30 about five pictures fall among them.
        for (waited += seconds; waited >= pictureTime; waited -= pictureTime) app.Picture(pictureTime);
    }
    void Swipe(Vec2 from, Vec2 to) {
        Tell(Kind::FingerDown, from);
        for (int step = 1; step <= 15; ++step) Tell(Kind::FingerMoved, Lerp(from, to, float(step) / 15));
        Tell(Kind::FingerUp, to);
        // Two more seconds let the movement run out before anyone measures.
        Pass(2);
    }
};

TEST(Picture, IsAsFarAfterAQuickSwipeOnASlowComputer) {
    const auto wayOf = [](const char* scene, const char* moved, float pictureTime) {
        // A new app for each run, so that the usual and the slow run begin from the same place.
        TestApp app(scene);
        const Vec3 before = app[moved].Position();
        Hand{app, pictureTime}.Swipe({640, 260}, {640, 560});
        return app[moved].Position().y - before.y;
    };
    const std::pair<const char*, const char*> cases[] = {
        {R"({ "children": { "Camera": { "position": [0, 0, -10], "Camera": { "size": 5 }, "PanAndZoom": {},
            "CameraRig": { "bounds": { "left": -30, "right": 30, "bottom": -30, "top": 30 } } } } })",
         "Camera"},
        {R"({ "Canvas": {}, "children": { "List": { "Rect": [900, 900], "Image": {},
            "ScrollView": { "content": "Rows", "horizontal": false }, "children": {
                "Rows": { "Rect": { "at": "wide-top" }, "Column": {}, "children": { "Row": { "Rect": [900, 9000] } } } } } } })",
         "List/Rows"},
    };
    for (const auto& [scene, moved] : cases) {
        const float way = wayOf(scene, moved, Usual);
        // Makes sure first that something moved at all, or two runs that stand still would agree.
        // The slow run may then differ by a third: for a way of 3, anything from 2 to 4 will do.
        EXPECT_GT(std::abs(way), 1.5f) << moved;
        EXPECT_NEAR(wayOf(scene, moved, Slow), way, std::abs(way) / 3) << moved;
    }
}

TEST(Picture, MissesNoQuickTap) {
    TestApp app(R"({ "Canvas": {}, "children": { "Drum": { "Image": {}, "Rect": [300, 300], "Clicked": {} } } })");
    TouchDiary::Take();
    for (int tap = 0; tap < 3; ++tap) {
        Touches::Take({Kind::FingerDown, {640, 360}, 1, 0, {}});
        Touches::Take({Kind::FingerUp, {640, 360}, 1, 0, {}});
    }
    // All six touches wait for this one picture, and each tap must still become a click of its
    // own.
    app.Picture(Slow);
    EXPECT_EQ(TouchDiary::Take(), "Drum click, Drum click, Drum click");
}

// Its frames take longer than what they live.
struct Snail : Component {
    void OnUpdate() override {
        ++frames;
        if (app) app->Sleep(0.05);
    }
    // Empty at first, so the Snail counts its frames without delay until the test sets it.
    Ref<TestApp> app;
    int frames = 0;
};
const Registered<Snail> registered;

TEST(Picture, IsNotLateOnAComputerThatIsSlowAtAll) {
    TestApp app(R"({ "children": { "Snail": { "Snail": {} } } })");
    auto& snail = app.Get<Snail>("Snail");
    snail.frames = 0;
    const double before = Clock::Unscaled();
    app.Picture(0.1f);
    EXPECT_EQ(snail.frames, 3);
    EXPECT_NEAR(Clock::Unscaled() - before, 0.1, 1e-4);

    snail.app = &app;
    for (int picture = 0; picture < 20; ++picture) app.Picture(0.02f);
    // The 3 frames from before, and at most two for each of the 20 pictures: 43. Each frame now
    // costs 0.05 seconds for a picture of 0.02, so an app that tried to catch up would fall
    // further behind with every picture.
    EXPECT_LE(snail.frames, 3 + 2 * 20);
}

}  // namespace
}  // namespace Engine
