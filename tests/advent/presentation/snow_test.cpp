/*
 * Checks which camera the snow follows and how large it then is, and that a white fade holds off
 * touches while it covers the screen. The rules for the snow are first called alone, then the snow
 * of a loaded scene is measured against them. The fade is followed by running the app for parts of
 * a second and reading its CanvasGroup.
 */
#include "advent/presentation/snow.h"
#include "advent/presentation/white_fade.h"
#include "engine/draw/particles.h"
#include "tests/test_app.h"

namespace TC::World::Game::AdventCalendar {
namespace {

using namespace Engine;

TEST(Snow, FollowsTheCameraThatSeesIt) {
    using namespace AdventSnowRules;
    // Cameras 0, 3 and 4 lack one flag, so their higher numbers don't help them. 1 and 2 are
    // equal, and the earlier one wins.
    EXPECT_EQ(PickCamera(std::array<AdventSnowCamera, 5>{{{true, false, true, 10},
                                                          {true, true, true, 0},
                                                          {true, true, true, 0},
                                                          {true, true, false, 5},
                                                          {false, true, true, 5}}}),
              1);
    EXPECT_EQ(PickCamera({}), -1);
    EXPECT_EQ(ScaleFor(NAN), 1);

    TestApp app(R"({ "children": {
        "Camera": { "position": [3, 1, -10], "Camera": { "size": 2.5 } },
        "Room": { "scale": 2, "children": { "Snow": { "template": "advent/snow" } } } } })",
                "content");
    const SceneObject& snow = app["Room/Snow"];
    EXPECT_LT(Distance(snow.Position(), {3, 1 + 2.875f, 0}), 0.001f);
    EXPECT_FLOAT_EQ(snow.Scale().x, 0.5f);
    // The room doubles what is in it, so a local 0.25 gives the 0.5 in the world.
    EXPECT_FLOAT_EQ(snow.LocalScale().x, 0.25f);

    const auto& flakes = app.Get<Particles>("Room/Snow");
    EXPECT_TRUE(CoversEveryScreen(flakes.shapeSize.x));
    EXPECT_TRUE(ReachesTheBottom(flakes.life.x, flakes.speed.x));
    EXPECT_FALSE(CoversEveryScreen(23.3f));
}

TEST(WhiteFade, LetsNobodyTouchWhatItHides) {
    TestApp app(
        R"({ "children": { "White": { "Canvas": {}, "CanvasGroup": {}, "AdventWhiteFade": { "_canvasGroup": "." } } } })");
    auto& fade = app.Get<AdventWhiteFade>("White");
    const auto& group = app.Get<CanvasGroup>("White");
    fade.SetOpaque();
    fade.FadeOut(0.5f);
    app.Run(0.4f);
    EXPECT_TRUE(group.takesTouches);
    EXPECT_LT(group.alpha, 0.2f);
    app.Run(0.2f);
    EXPECT_FALSE(group.takesTouches);

    fade.FadeIn(0.5f, 0.2f);
    // These 0.15 seconds lie within the delay of 0.2: nothing can be seen yet, but touches are
    // already taken.
    app.Run(0.15f);
    EXPECT_EQ(group.alpha, 0);
    EXPECT_TRUE(group.takesTouches);
    app.Run(0.6f);
    EXPECT_EQ(group.alpha, 1);
    EXPECT_TRUE(group.takesTouches);
    fade.FadeOut(0.5f);
    // This must also end the running fade, or the group would be clear after the next second.
    fade.SetOpaque();
    app.Run(1);
    EXPECT_EQ(group.alpha, 1);
}

}  // namespace
}  // namespace TC::World::Game::AdventCalendar
