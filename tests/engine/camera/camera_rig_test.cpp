/*
 * Drives a camera rig through the frames of a small test app and checks where the view rests, how
 * large it is and what listeners hear. The tests that use Stage call the rig, run frames and
 * compare. Their numbers follow from a 16 to 9 screen: a half height of 5 shows 10 units upwards
 * and about 17.8 across. The centre keeps half a view away from a bound that is given.
 */
#include "engine/camera/camera_rig.h"

#include "engine/draw/screen.h"
#include "tests/test_app.h"

using namespace Engine;

namespace {

constexpr const char* Stage = R"({ "children": { "Camera": { "position": [1, 2, -10], "Camera": { "size": 5 },
    "CameraRig": { "bounds": { "left": -20, "right": 20 } } } } })";

void ExpectAt(Vec2 a, Vec2 b) { EXPECT_LT(Distance(a, b), 1e-3f) << a.x << " " << a.y; }

// Sizes the camera before the rig's own hooks have run.
class EarlyFit : public Component {
public:
    static constexpr int Order = -10;
    void OnCreated() override { Get<CameraRig>()->Show({{0, 0}, {8, 6}}); }
};
const Registered<EarlyFit> registered;

}  // namespace

TEST(ViewBounds, HoldTheSidesThatAreGiven) {
    const struct {
        ViewBounds bounds;
        Vec2 asked, held;
    } cases[] = {
        {{}, {90, -90}, {90, -90}},
        {{.left = 0}, {-5, 7}, {2, 7}},
        {{.right = 10, .top = 10}, {50, 50}, {8, 9}},
        {ViewBounds::Of({{0, 0}, {10, 10}}), {-1, -1}, {2, 1}},
        {ViewBounds::Of({{0, 0}, {3, 1}}), {9, 9}, {1.5f, 0.5f}},  // too small for the view
    };
    // The view is 4 by 2, so its centre keeps 2 from the sides and 1 from top and bottom: right 10
    // and top 10 turn {50, 50} into {8, 9}. A side that isn't given holds nothing, and bounds
    // smaller than the view put it at their middle.
    for (const auto& [bounds, asked, held] : cases) EXPECT_EQ(bounds.Hold(asked, {4, 2}), held);
}

TEST(CameraRig, TellsEachNewSizeAndTheEndOfATimedChange) {
    TestApp app(Stage);
    auto& rig = app.Get<CameraRig>("Camera");
    std::vector<Vec2> sizes;
    int ends = 0;
    rig.Event_SizeChanged.Add(&app, [&](Vec2 size) { sizes.push_back(size); });
    rig.Event_ResizeOver.Add(&app, [&] { ++ends; });

    rig.SetHalfHeight(9);
    rig.MoveTo({-50, 3});
    // Half of the 32 units of width is 16, so the left bound stops the centre at -4. No bound is
    // given for y, which stays 3.
    ExpectAt(rig.Center(), {-20 + 16, 3});
    rig.Resize(4.5f, 0.5f);
    app.Run(0.7f);
    EXPECT_EQ(sizes.front(), Vec2(32, 18));
    EXPECT_EQ(sizes.back(), Vec2(16, 9));
    EXPECT_GT(sizes.size(), 10u);
    EXPECT_EQ(ends, 1);
    // Neither SetHalfHeight nor Resize touches the home size, which is still the 5 of the stage.
    EXPECT_EQ(rig.HomeHalfHeight(), 5);

    rig.Resize(4.5f, 0);  // changes nothing, and is over all the same
    app.Run(0.1f);
    EXPECT_EQ(ends, 2);

    Screen::Set({2000, 500}, 160, {{0, 0}, {2000, 500}});
    // At 4 to 1 the height of 9 stays and the width grows to 36. Half of that is 18, which leaves
    // the centre the range from -2 to 2, so -2 is the nearest place.
    EXPECT_EQ(sizes.back(), Vec2(36, 9));
    ExpectAt(rig.Center(), {-2, 3});
}

TEST(CameraRig, LeavesTheCameraToOthersWhileItIsOff) {
    TestApp app(Stage);
    auto& rig = app.Get<CameraRig>("Camera");
    rig.Resize(9, 1);
    app.Run(0.1f);
    rig.SetEnabled(false);
    rig.SetHalfHeight(9);
    rig.GetCamera().size = 2;
    app["Camera"].SetPosition({3, 3, -10});
    app.Run(0.5f);
    // Neither the resize that was under way nor the half height set while the rig was off has
    // overwritten the 2.
    EXPECT_EQ(rig.HalfHeight(), 2);

    Vec2 told;
    rig.Event_SizeChanged.Add(&app, [&](Vec2 size) { told = size; });
    rig.SetEnabled(true);
    rig.TakeOver();
    // TakeOver adopts the size that others gave the camera and tells it as a full height: a half
    // height of 2 is told as 4.
    EXPECT_EQ(told.y, 4);
    rig.GetCamera().size = 3;
    rig.TakeOver();
    EXPECT_EQ(told.y, 6);
    ExpectAt(rig.Center(), {3, 3});
}

TEST(CameraRig, WorksBeforeItsOwnBeginning) {
    TestApp app(R"({ "children": { "Camera": { "Camera": {}, "CameraRig": {}, "EarlyFit": {} } } })");
    // The rectangle is 8 by 6. Its height needs a half height of 3 and its width just 2.25, so the
    // larger one wins, and it counts as home.
    EXPECT_EQ(app.Get<CameraRig>("Camera").HomeHalfHeight(), 3);
    ExpectAt(app.Get<CameraRig>("Camera").Center(), {4, 3});
}

// A shaken camera can be led at the same time, and rests exactly where it was led.
TEST(CameraRig, ShakesAboutItsPlace) {
    TestApp app(Stage);
    auto& rig = app.Get<CameraRig>("Camera");
    rig.Shake({.seconds = 0.5f, .strength = {0.5f, 0}, .wildness = 0, .angle = 0, .rotation = 4});
    float farthest = 0, mostTurned = 0;
    for (int i = 0; i < 40; ++i) {
        if (i == 10) rig.MoveTo({4, 2});
        app.Frame();
        // Center leaves the shake out, so this difference is the shake alone, also after the move
        // in the tenth round.
        farthest = std::max(farthest, std::abs(app["Camera"].Position().x - rig.Center().x));
        mostTurned = std::max(mostTurned, std::abs(app["Camera"].LocalAngles().z));
        EXPECT_EQ(rig.Center(), (i < 10 ? Vec2(1, 2) : Vec2(4, 2)));
    }
    EXPECT_GT(farthest, 0.2f);
    EXPECT_LE(farthest, 0.5f);
    EXPECT_GT(mostTurned, 2);
    EXPECT_EQ(Vec2(app["Camera"].Position()), Vec2(4, 2));
    EXPECT_NEAR(app["Camera"].LocalAngles().z, 0, 1e-4f);
}
