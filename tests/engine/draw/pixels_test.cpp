/*
 * Checks how pixels get into pictures and back out of them: painted by code, taken from the
 * screen, or read from the pages of the content. The later tests follow a page through its life,
 * which spans frames: it comes some frames after it is asked for, and leaves some frames after its
 * last use. That is why they run frames until a condition holds, or a fixed number of them before
 * looking again.
 */
#include "engine/draw/pixels.h"

#include <filesystem>
#include <fstream>

#include "engine/data/loading.h"
#include "engine/draw/screen_capture.h"
#include "engine/draw/sprite.h"
#include "engine/scene/component.h"
#include "tests/engine/draw/seen.h"

namespace Engine {
namespace {

TEST(Painted, ShowsWhatCodeHasPainted) {
    TestApp app(
        R"({ "children": { "Camera": { "Camera": { "background": "#ffffff" } }, "Canvas": { "Sprite": {} } } })");
    Painted canvas(100, 100);
    app.Get<Sprite>("Canvas").picture = canvas.GetPicture();
    // This changes only the canvas's own pixels; the picture stays transparent until Show takes
    // them over.
    std::copy_n(std::begin({255, 0, 255, 128}), 4, canvas.pixels.At(20, 90));  // near the upper edge
    EXPECT_EQ(HexAt(Pixels::Of(canvas.GetPicture()), 20, 90), "#00000000");
    canvas.Show();
    EXPECT_EQ(HexAt(Pixels::Of(canvas.GetPicture()), 20, 90), "#ff00ff80");

    canvas.pixels = Square(Color::Hex(0x00ff00, 0.5f));
    // Only a part beginning at (50, 50) is taken over, so the left and lower points below still
    // show the white background.
    canvas.Show(50, 50, 80, 80);
    app.Frame();
    // The alpha of 0.5 is stored as 127, which leaves 255 - 127 = 128, or 80 in hex, of the white
    // in red and blue.
    EXPECT_EQ(SeenAt({0.25f, 0.25f}), "#80ff80");
    EXPECT_EQ(SeenAt({-0.25f, 0.25f}), "#ffffff");
    EXPECT_EQ(SeenAt({0.25f, -0.25f}), "#ffffff");
}

TEST(ScreenCapture, ComesAfterTheLastCamera) {
    TestApp app(R"({ "children": {
        "First": { "Camera": { "background": "#ff0000" } },
        "Last": { "Camera": { "depth": 1, "background": "#00ff00" } } } })");
    // Both are asked for before the frame and are fulfilled within it, after the camera of depth 1
    // has covered the red one with green.
    const Task<Pixels> whole = ScreenCapture::Take(), part = ScreenCapture::Take({{10.7f, 20}, {110.2f, 5000}});
    EXPECT_FALSE(whole.IsOver());
    app.Frame();
    ASSERT_TRUE(whole.IsDone() && part.IsDone());
    EXPECT_EQ(HexAt(whole.Result(), 1279, 719), "#00ff00");
    EXPECT_EQ(part.Result().width, 100);
    // The area reaches far above the screen and is cut at its upper edge: 720 - 20 = 700.
    EXPECT_EQ(part.Result().height, 700);
}

// A picture of the content is trimmed on its page; its pixels have its full size.
TEST(Pixels, OfThePagesOfTheContent) {
    TestApp app;
    Picture* picture = Content::Find<Picture>("sparkle/star");
    ASSERT_TRUE(picture);
    // Asking for the pixels of a picture whose page hasn't come yet only leaves a message in the
    // log.
    Pixels::Of(*picture);
    EXPECT_TRUE(app.HasLogged("sparkle/star isn't loaded"));

    const LoadHandle load = Load<Picture>(nullptr, AssetReference("sparkle/star"));
    // Loading goes on from frame to frame; the bound lets a load that never ends fail the test
    // instead of hanging it.
    for (int i = 0; i < 1000 && !load.IsDone(); ++i) app.Frame();
    const Pixels pixels = Pixels::Of(*picture);
    EXPECT_EQ(Vec2(float(pixels.width), float(pixels.height)), picture->size);
    EXPECT_EQ(pixels.At(pixels.width / 2, pixels.height / 2)[3], 255);
    EXPECT_EQ(pixels.At(0, 0)[3], 0);

    // The page leaves when nobody holds or shows it any more.
    load.Release();
    app.Frame(2);
    EXPECT_TRUE(picture->texture->IsHere());
    app.Frame(100);
    EXPECT_FALSE(picture->texture->IsHere());
}

// What is seen from afar has a small copy of its page; the page itself comes only while it is drawn larger.
TEST(Pages, AreAsSharpAsTheyAreDrawn) {
    TestApp app(R"({ "children": { "Camera": { "position": [0, 0, -10], "Camera": {} }, "Star": {} } })");
    app.isWatched = true;
    Picture& picture = *Content::Find<Picture>("sparkle/star");
    const LoadHandle load = Load<Picture>(nullptr, AssetReference("sparkle/star"), Sharpness::Quarter);
    app.Await([&] { return load.IsDone(); });
    EXPECT_FALSE(picture.texture->IsHere());

    SceneObject& star = app["Star"];
    star.Add<Sprite>().picture = picture;
    star.SetLocalScale(0.25f);
    app.Frame(2);
    const std::string background = "#000000";
    EXPECT_NE(SeenAt({}), background);
    // At a quarter of its size the small copy is enough, so drawing it doesn't call for the page.
    EXPECT_FALSE(picture.texture->IsHere());

    star.SetLocalScale(2);
    // The check inside runs whenever the condition is asked, so the star has to be visible during
    // the whole wait.
    app.Await([&] {
        EXPECT_NE(SeenAt({}), background) << "the copy stands in for it";
        return picture.texture->IsHere();
    });
    star.SetLocalScale(0.25f);
    app.Frame(100);
    // The handle is still held, but it asked for a quarter of the sharpness only and doesn't keep
    // the full page.
    EXPECT_FALSE(picture.texture->IsHere());
    EXPECT_NE(SeenAt({}), background);
}

// A scene comes in although one of its pages is damaged.
TEST(Pages, ThatAreDamagedLeaveTheirPicturesOut) {
    // The process id keeps test runs at the same time out of each other's folders.
    const auto folder = std::filesystem::temp_directory_path() / ("pages_" + std::to_string(getpid()));
    std::filesystem::create_directories(folder);
    std::ofstream(folder / "broken.webp") << "no picture";
    std::ofstream(folder / "index.json")
        << R"({ "pages": [["broken.webp", 8, 8]], "pictures": [["star", 0, 0, 0, 8, 8, 8, 8, 0, 0, 0.5, 0.5, 0, []]] })";
    TestApp app;
    // Announced before the load that causes it.
    app.ExpectError("broken.webp can't be read");
    Content::Open(folder.string());
    app.Put("scenes", "night", R"({ "children": { "Star": { "Sprite": "star" } } })");
    app.Load("night");
    for (int i = 0; i < 1000 && !Scenes::Find("night"); ++i) app.Frame();
    app.Frame();
    EXPECT_TRUE(app.IsActive("night"));
    // Reached even when the check above fails, as EXPECT doesn't leave the test.
    std::filesystem::remove_all(folder);
}

}  // namespace
}  // namespace Engine
