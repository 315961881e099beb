/*
 * Checks how a camera turns screen places into world places and back, how it follows the size of
 * the screen, and how it draws into a texture. Scenes are built from JSON, and expected places are
 * worked out from the camera's position, size and the screen's shape. Screen::Set changes the
 * screen for the cameras at once, while the surface that is drawn on follows with a frame. Colours
 * are read from pixels of a texture or at places in the world.
 */
#include "engine/draw/camera.h"

#include "engine/draw/screen.h"
#include "engine/draw/sprite.h"
#include "tests/engine/draw/seen.h"

namespace Engine {
namespace {

void ExpectNear(Vec3 a, Vec3 b) { EXPECT_LT(Distance(a, b), 1e-3f) << a.x << " " << a.y << " " << a.z; }

TEST(Camera, LeadsFromTheWorldToTheScreenAndBack) {
    const char* cameras[] = {
        R"("position": [3, -2, -10], "Camera": { "size": 4 })",
        R"("position": [3, -2, -10], "angle": 30, "scale": 5, "Camera": { "size": 4 })",
        R"("position": [3, -2, -25], "Camera": { "perspective": true, "fieldOfView": 40 })",
        R"("position": [3, -2, -25], "angles": [10, 20, 30], "Camera": { "perspective": true })",
    };
    for (const char* text : cameras) {
        SCOPED_TRACE(text);
        TestApp app(std::string(R"({ "children": { "Eye": { )") + text + "} } }");
        const Camera& camera = app.Get<Camera>("Eye");
        EXPECT_EQ(camera.PixelSize(), Vec2(1280, 720));
        // A place on the screen is taken to a depth of 8 and back again, which must hold for
        // turned, scaled and perspective cameras alike.
        ExpectNear(camera.ToScreen(camera.ToWorld({200, 500}, 8)), {200, 500});
        // At depth 0 the middle of the screen is the camera's own place.
        ExpectNear(camera.ToWorld({640, 360}, 0), camera.Object().Position());
        // A viewport runs from 0 to 1, so its far corner is the pixel corner 1280, 720.
        ExpectNear(camera.ViewportToWorld({1, 1}, 12), camera.ToWorld({1280, 720}, 12));
    }
}

TEST(Camera, FollowsTheScreen) {
    TestApp app(R"({ "children": { "Eye": { "position": [1, 0], "Camera": { "size": 5, "narrowest": 12 } } } })");
    const Camera& camera = app.Get<Camera>("Eye");
    // The size is half the height, so the view is 10 high. At 600 by 500 it is 12 wide, which just
    // meets the narrowest width.
    Screen::Set({600, 500}, 160, {{0, 0}, {600, 500}});
    EXPECT_EQ(camera.ViewSize(), Vec2(12, 10));
    // A square screen would show a width of 10 only. The width is held at 12, and the height grows
    // to 12 to keep the shape.
    Screen::Set({500, 500}, 160, {{0, 0}, {500, 500}});
    EXPECT_EQ(camera.ViewSize(), Vec2(12, 12));
    // The upper right corner lies 6 right of and 6 above the camera at 1, 0; without a given
    // depth, z comes out as 10.
    ExpectNear(camera.ToWorld({500, 500}), {7, 6, 10});
    Screen::Set({1000, 500}, 160, {{0, 0}, {1000, 500}});
    EXPECT_EQ(camera.ViewSize(), Vec2(20, 10));
    EXPECT_EQ(camera.View(), (Box{{-9, -5}, {11, 5}}));
    app.Frame();
    EXPECT_EQ(Renderer::Surface().Size(), Vec2(1000, 500));
}

// Cameras already see the new screen when it is told, once for each change; a listener who throws stops nothing.
TEST(Screen, TellsOfItsChanges) {
    TestApp app(R"({ "children": { "Eye": { "Camera": {} } } })");
    std::vector<float> aspects;
    app.ExpectError("On a new size of the screen: std::runtime_error: too small");
    Screen::Event_Resized().Add(&app, [] { throw std::runtime_error("too small"); });
    Screen::Event_Resized().Add(&app, [&] { aspects.push_back(Camera::Main()->Aspect()); });
    // The third size equals the second and tells nobody, so there are two aspects: 1600 / 400 and
    // 800 / 400.
    for (const float width : {1600.f, 800.f, 800.f}) Screen::Set({width, 400}, 0, {{0, 0}, {width, 400}});
    EXPECT_EQ(aspects, (std::vector{4.f, 2.f}));
    // The density was given as 0, which counts as 160.
    EXPECT_EQ(Screen::Dpi(), 160);
}

// Another camera can draw at any moment, with some things hidden, and what it has drawn can be shown and read.
TEST(Camera, DrawsIntoATexture) {
    TestApp app(R"({ "children": {
        "Eye": { "Camera": { "background": "#000000" } },
        "Spare": { "position": [5, 0], "Camera": { "size": 1, "background": "#0000ff" } },
        "Left": { "position": [4, 0], "Sprite": {} }, "Right": { "position": [6, 0], "Sprite": {} },
        "Screen": { "position": [-4, 0], "Sprite": {} } } })");
    Painted white(Square(Color::White)), red(Square(Color::Hex(0xff0000)));
    app.Get<Sprite>("Left").picture = white.GetPicture();
    app.Get<Sprite>("Right").picture = red.GetPicture();
    app.Get<Sprite>("Right").isHidden = true;

    RenderTexture texture(400, 200);
    Camera& spare = app.Get<Camera>("Spare");
    // DrawInto works for a camera that is switched off and so takes no part in the frames.
    spare.SetEnabled(false);
    spare.DrawInto(texture);
    const Pixels drawn = Pixels::Of(texture.GetPicture());
    // The view is four units wide around x = 5, so pixel 100 lies at x = 4 on the left sprite.
    // Pixel 300 lies at x = 6, where the hidden sprite leaves the background.
    EXPECT_EQ(HexAt(drawn, 100, 100), "#ffffff");  // twice as wide as high: two units to each side
    EXPECT_EQ(HexAt(drawn, 300, 100), "#0000ff");
    EXPECT_EQ(spare.PixelSize(), Vec2(1280, 720));

    spare.depth = 1;
    spare.SetEnabled(true);
    // The texture is destroyed at the end of this statement. With its depth of 1 the camera would
    // draw over the other one if it fell back to the screen, and the colours below would be wrong.
    spare.target = std::make_unique<RenderTexture>(9, 9).get();  // gone at once: it doesn't turn to the screen instead
    app.Get<Sprite>("Screen").picture = texture.GetPicture();
    app.Frame();
    EXPECT_EQ(SeenAt({-5, 0}), "#ffffff");
    EXPECT_EQ(SeenAt({-3, 0}), "#0000ff");
}

}  // namespace
}  // namespace Engine
