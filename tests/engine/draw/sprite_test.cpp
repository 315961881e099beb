/*
 * Draws sprites and masks and compares single points of the screen with colours worked out by
 * hand. Scenes are laid out in JSON without pictures; each test paints one in code and hands it to
 * all sprites before the frame is run. A picture of 100 pixels is one unit of the world wide, so a
 * sprite at x = 4 reaches from 3.5 to 4.5. SeenAt draws anew and reads one pixel, so the colours
 * have to match exactly.
 */
#include "engine/draw/sprite.h"

#include "engine/draw/mask.h"
#include "tests/engine/draw/seen.h"

namespace Engine {
namespace {

// Red on the left, blue on the right, the lower half darker.
Pixels FourColors() {
    Pixels pixels(100, 100);
    for (int y = 0; y < 100; ++y) {
        for (int x = 0; x < 100; ++x) {
            // Writes one channel only, red or blue, and leaves the others at zero. 100 and 200 are
            // the 64 and c8 in the expected colours, so a single pixel tells which quarter of the
            // picture it came from.
            pixels.At(x, y)[x < 50 ? 0 : 2] = y < 50 ? 100 : 200;
            pixels.At(x, y)[3] = 255;
        }
    }
    return pixels;
}

// The objects stand far enough apart that each spot below belongs to one of them or to the group
// under "Cut" or "Window".
constexpr const char* Scene = R"({ "children": {
    "Camera": { "Camera": { "background": "#ffffff" } },
    "Plain": { "position": [-6, 0], "Sprite": {} },
    "Mirrored": { "position": [-4, 0], "Sprite": { "flipX": true, "flipY": true } },
    "Turned": { "position": [-2, 0], "angle": 90, "Sprite": {} },
    "Faint": { "position": [0, 0], "Sprite": { "color": "#ff00ff80" } },
    "Grey": { "position": [2, 0], "Sprite": { "look": { "saturation": 0 } } },
    "Framed": { "position": [4, 0], "Sprite": { "look": { "outline": 10, "outlineColor": "#00ff00" } } },
    "Sliced": { "position": [-4, 3], "Sprite": { "mode": "Sliced", "size": [4, 1] } },
    "Tiled": { "position": [2, 3], "Sprite": { "mode": "Tiled", "size": [2.5, 1] } },
    "Shifted": { "position": [6, 3], "Sprite": { "mode": "Tiled", "size": [1, 1], "shift": [0.5, 0] } },
    "Cut": { "position": [-4, -3], "children": {
        "Shape": { "position": [0.5, 0], "SpriteMask": {} },
        "Inside": { "Sprite": { "masking": "Inside" } },
        "Outside": { "position": [0, -1], "Sprite": { "masking": "Outside" } },
        "Across": { "position": [1, 0], "Sprite": { "masking": "Outside" } } } },
    "Window": { "position": [2, -3], "Sprite": {}, "Mask": { "showsShape": false }, "children": {
        "Wide": { "Sprite": { "mode": "Tiled", "size": [3, 3] } } } } } })";

struct Spot {
    const char* what;
    Vec2 at;
    const char* color;
};
// Some of them worked out: "Faint" has alpha 128, so its red is 200 * 0.502 + 255 * 0.498 = 227,
// or e3. The outline of 10 pixels ends at 4.5 + 0.1 = 4.6, between its two spots. The tiled one
// begins at 2 - 1.25 = 0.75, so its tiles start at 0.75, 1.75 and 2.75, and the last is cut at
// 3.25. "Shape" covers x from -4 to -3, which leaves the right half of "Inside" and the right half
// of "Across".
const Spot spots[] = {
    {"upper left", {-6.25f, 0.25f}, "#c80000"},
    {"lower right", {-5.75f, -0.25f}, "#000064"},
    {"mirrored both ways", {-4.25f, 0.25f}, "#000064"},
    {"turned to the left: what was on the right is up", {-2.25f, 0.25f}, "#0000c8"},
    {"half through, and tinted", {-0.25f, 0.25f}, "#e37f7f"},
    {"grey", {1.75f, 0.25f}, "#3c3c3c"},
    {"an outline around it", {4.55f, 0}, "#00ff00"},
    {"beyond the outline", {4.65f, 0}, "#ffffff"},
    {"a border keeps its width", {-5.6f, 3.4f}, "#c80000"},
    {"the middle of a sliced one is stretched", {-4.9f, 3.25f}, "#c80000"},
    {"the first tile", {1, 3.25f}, "#c80000"},
    {"the next tile begins", {2, 3.25f}, "#c80000"},
    {"the last tile is cut", {3.1f, 3.25f}, "#c80000"},
    {"a shift by half a tile", {5.75f, 3.25f}, "#0000c8"},
    {"inside of the sprite mask", {-3.75f, -2.75f}, "#0000c8"},
    {"not inside", {-4.25f, -2.75f}, "#ffffff"},
    {"outside", {-2.75f, -2.75f}, "#0000c8"},
    {"not outside", {-3.25f, -2.75f}, "#ffffff"},
    {"a mask shows what lies below it", {2.25f, -2.75f}, "#0000c8"},
    {"and cuts it", {2.75f, -2.75f}, "#ffffff"},
};

TEST(Sprites, ShowTheirPictures) {
    TestApp app(Scene);
    Painted picture(FourColors());
    // Leaves 20 of the 100 pixels in the middle to be stretched: the sliced sprite, 4 units wide,
    // has 0.4 of border at each end and stretches them over 3.2.
    picture.GetPicture().border = {40, 40, 40, 40};
    for (Sprite* sprite : Scenes::FindAll<Sprite>()) sprite->picture = picture.GetPicture();
    // The mask has a picture of its own, which the loop over the sprites doesn't set.
    app.Get<SpriteMask>("Cut/Shape").picture = picture.GetPicture();
    app.Frame();
    for (const auto& [what, at, color] : spots) EXPECT_EQ(SeenAt(at), color) << what;
}

// Each lies within the one before it, moved by half a unit to the right: together they leave half of the last one.
TEST(Masks, CutEachOther) {
    TestApp app(R"({ "children": { "Camera": { "Camera": {} }, "Outer": { "Mask": { "showsShape": false }, "Sprite": {},
        "children": { "Inner": { "position": [0.5, 0], "Mask": { "showsShape": false }, "Sprite": {},
            "children": { "Wide": { "scale": 3, "Sprite": {} } } } } } } })");
    Painted white(Square(Color::White));
    for (Sprite* sprite : Scenes::FindAll<Sprite>()) sprite->picture = white.GetPicture();
    app.Frame();
    // Outer covers x from -0.5 to 0.5 and Inner from 0 to 1, so Wide may show from 0 to 0.5 only.
    // The next two points each lie within just one of the masks.
    EXPECT_EQ(SeenAt({0.25f, 0}), "#ffffff");
    EXPECT_EQ(SeenAt({-0.25f, 0}), "#000000");
    EXPECT_EQ(SeenAt({0.75f, 0}), "#000000");
}

// More of them in one place than fit onto one sheet.
TEST(Masks, KeepTheirOwnShapes) {
    TestApp app(R"({ "children": { "Camera": { "Camera": {} } } })");
    Painted white(Square(Color::White, 20));
    for (int i = 0; i < 8; ++i) {
        SceneObject& window = SceneObject::Create("Window");
        // Each window is 0.2 wide and the next begins 0.3 further on, so the point 0.15 beside a
        // middle lies in the gap.
        window.SetLocalPosition({float(i) * 0.3f, 0});
        window.Add<Mask>().showsShape = false;
        window.Add<Sprite>().picture = white.GetPicture();
        SceneObject& view = SceneObject::Create("View", &window);
        // Every view is 20 units wide and would cover all the windows; only its own mask keeps it
        // from painting over the others.
        view.SetLocalScale(100);
        Sprite& sprite = view.Add<Sprite>();
        sprite.picture = white.GetPicture();
        // Window 2, for example, gets 3 * 0x101010 = #303030. Eight windows keep the digit below
        // 9, so the expected text can be put together from it.
        sprite.color = Color::Hex(unsigned(i + 1) * 0x101010);
    }
    app.Frame();
    for (int i = 0; i < 8; ++i) {
        const std::string digit = std::to_string(i + 1);
        EXPECT_EQ(SeenAt({float(i) * 0.3f, 0}), "#" + digit + "0" + digit + "0" + digit + "0");
        EXPECT_EQ(SeenAt({float(i) * 0.3f + 0.15f, 0}), "#000000");
    }
}

// As paint that lines show through; what comes after it covers again.
TEST(Sprites, TintWhatLiesBehindThem) {
    TestApp app(R"({ "children": {
        "Camera": { "Camera": { "background": "#ff8000" } },
        "Glass": { "Sprite": { "color": "#80ff00", "look": { "multiplies": true } } },
        "Faint": { "position": [2, 0], "Sprite": { "color": "#00000080", "look": { "multiplies": true } } },
        "Tile": { "position": [0.5, 0], "Sprite": { "color": "#0000ff" } } } })");
    Painted white(Square(Color::White));
    for (Sprite* sprite : Scenes::FindAll<Sprite>()) sprite->picture = white.GetPicture();
    app.Frame();
    // The channels are multiplied: ff * 80, 80 * ff and 00 * 00 give 80, 80 and 00.
    EXPECT_EQ(SeenAt({-0.25f, 0}), "#808000");
    // Black at alpha 128 is half a tint: it leaves 127 of 255, so ff becomes 7f and 80 becomes 40.
    EXPECT_EQ(SeenAt({2, 0}), "#7f4000");
    // Glass and Tile overlap here, and Tile, which is drawn later, keeps its pure blue.
    EXPECT_EQ(SeenAt({0.25f, 0}), "#0000ff");
}

TEST(Sprites, AreHitWhereTheyAreOpaque) {
    TestApp app(R"({ "children": { "Star": { "Sprite": { "flipX": true } } } })");
    Painted picture(Square(Color::White));
    // Every pixel is opaque, so only this outline can make a miss. It holds the left 40 pixels;
    // flipX moves them to the right, to x from 0.1 to 0.5, so -0.3 would be hit only if the flip
    // were forgotten.
    picture.GetPicture().outline = {{0, 0}, {40, 0}, {40, 100}, {0, 100}};
    Sprite& sprite = app.Get<Sprite>("Star");
    sprite.picture = picture.GetPicture();
    EXPECT_TRUE(sprite.Covers({0.3f, 0}));
    EXPECT_FALSE(sprite.Covers({-0.3f, 0}));
    EXPECT_FALSE(sprite.Covers({0.6f, 0}));
}

// Hundreds of pictures with their own places, colours and looks are one call.
TEST(Sprites, GoTogether) {
    TestApp app(R"({ "children": { "Camera": { "Camera": {} }, "Crowd": {} } })");
    Painted picture(Square(Color::White, 8));
    for (int i = 0; i < 300; ++i) {
        SceneObject& object = SceneObject::Create("One", &app["Crowd"]);
        // 20 columns and 15 rows, from (-10, -4) to (9, 3); i / 20 is meant as a whole number.
        object.SetLocalPosition({float(i % 20) - 10, float(i / 20) * 0.5f - 4});
        Sprite& sprite = object.Add<Sprite>();
        sprite.picture = picture.GetPicture();
        // At most 79 times, so the blue channel ends at 3 * 79 = 237 and doesn't run over into the
        // green one.
        sprite.color = Color::Hex(0x010203 * unsigned(i % 80));
        sprite.look.saturation = float(i) / 300;
    }
    app.isWatched = true;
    app.Frame();
    EXPECT_EQ(Renderer::DrawCalls(), 1);
}

}  // namespace
}  // namespace Engine
