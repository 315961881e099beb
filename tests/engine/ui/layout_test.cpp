/*
 * Checks where rectangles end up: from their own text, on canvases of other screens and cameras,
 * and inside rows, columns and grids. Most expectations are exact places in canvas lengths, which
 * AreaOf reads from the world, so a wrong anchor, margin or spacing shows as a wrong number. Other
 * tests change the screen, the camera, a parent or a child and look whether the layout follows,
 * either in the next frame or at once through LayOutNow.
 */
#include <cmath>

#include "engine/draw/camera.h"
#include "engine/draw/screen.h"
#include "engine/input/input.h"
#include "engine/scene/template.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/layout_group.h"
#include "tests/test_app.h"

using namespace Engine;

namespace {

// Where a rectangle lies on its canvas of 1920 x 1080, from the middle: "left bottom right top".
std::string AreaOf(TestApp& app, std::string_view path) {
    // A hundred canvas lengths are one unit of the world here. Rounding keeps small errors of
    // floats out of the compared text.
    const Box area = app.Get<Rect>(path).WorldArea();
    std::string text;
    for (const float edge : {area.min.x, area.min.y, area.max.x, area.max.y}) {
        text += (text.empty() ? "" : " ") + std::to_string(std::lround(edge * 100));
    }
    return text;
}

void SetScreen(Vec2 size) { Screen::Set(size, 160, {{0, 0}, size}); }

}  // namespace

TEST(Rect, LiesWhereItsTextSays) {
    // Margins and paddings go left, bottom, right, top: [10, 20, 30, 40] on the full canvas gives
    // -950 -520 930 500. A pivot of its own doesn't move a rectangle: the one at the left still
    // touches the edge and stays centered in height.
    const struct {
        std::string text, area;
    } cases[] = {
        {R"({ "size": [100, 50] })", "-50 -25 50 25"},
        {R"({ "at": "top-right", "size": [160, 160], "offset": [-40, -40] })", "760 340 920 500"},
        {R"({ "at": "left", "size": [100, 100], "pivot": [0, 0] })", "-960 -50 -860 50"},
        {R"({ "at": "stretch", "margin": 20 })", "-940 -520 940 520"},
        {R"({ "at": "stretch", "margin": [10, 20, 30, 40] })", "-950 -520 930 500"},
        {R"({ "at": "wide-bottom", "height": 200, "margin": [100, 0, 100, 0] })", "-860 -540 860 -340"},
        {R"({ "anchorMin": [0, 0], "anchorMax": [0.5, 1] })", "-960 -540 0 540"},
        {R"({ "at": "stretch", "aspect": 1 })", "-540 -540 540 540"},
        {R"({ "size": [10, 10], "minimum": [50, 0] })", "-25 -5 25 5"},
    };
    for (const auto& [text, area] : cases) {
        TestApp app(R"({ "Canvas": {}, "children": { "Box": { "Rect": )" + text + "} } }");
        EXPECT_EQ(AreaOf(app, "Box"), area) << text;
    }
}

// From the squarest tablet to the longest phone everything of the reference screen can be seen, and corners stay
// corners.
TEST(Canvas, ShowsItsReferenceAreaOnEveryScreen) {
    for (const Vec2 screen : {Vec2(1024, 768), Vec2(1280, 720), Vec2(2560, 1080), Vec2(720, 1280)}) {
        TestApp app(R"({ "children": { "Camera": { "Camera": { "size": 3 }, "position": [5, 2, -10] },
            "Canvas": { "Canvas": {}, "children": { "Reference": { "Rect": { "size": [1920, 1080] } },
                        "Corner": { "Rect": { "at": "top-right", "size": [10, 10] } },
                        "Hidden": { "active": false, "Rect": { "at": "bottom-left", "size": [10, 10] } } } } } })");
        // Set after the scene is there, so the canvas has to follow a change. At 1024 x 768 the
        // width decides, with 1024 / 1920 = 0.533, and the canvas becomes 1440 high; at 1280 x 720
        // both sides agree.
        SetScreen(screen);
        app.Frame();
        const Box view = Camera::Main()->View(), reference = app.Get<Rect>("Canvas/Reference").WorldArea();
        // The hundredth allows for rounding where the reference area touches the edge of the view.
        EXPECT_TRUE(reference.min.x > view.min.x - 0.01f && reference.min.y > view.min.y - 0.01f) << screen.x;
        EXPECT_TRUE(reference.max.x < view.max.x + 0.01f && reference.max.y < view.max.y + 0.01f) << screen.x;
        EXPECT_LT(Distance(app.Get<Rect>("Canvas/Corner").WorldArea().max, view.max), 0.001f) << screen.x;
        EXPECT_FLOAT_EQ(app.Get<Canvas>("Canvas").ScaleFactor(), std::min(screen.x / 1920, screen.y / 1080));
        // What is switched off is in its place when it comes back, for a sprite that flies there too.
        app["Canvas/Hidden"].SetActive(true);
        EXPECT_LT(Distance(app.Get<Rect>("Canvas/Hidden").WorldArea().min, view.min), 0.001f) << screen.x;
    }
}

// Its corners lie in those of the screen however its camera is turned, and a finger finds what it sees.
TEST(Canvas, FillsTheViewOfATiltedCamera) {
    for (const char* camera : {R"("perspective": true, "fieldOfView": 40)", R"("size": 7)"}) {
        TestApp app(
            std::string(R"({ "children": { "Eye": { "position": [3, 6, -25], "angles": [10, 0, 20], "Camera": { )") +
            camera + R"( } }, "Canvas": { "Canvas": {}, "children": {
            "Corner": { "Rect": { "at": "top-right", "size": [100, 100] }, "Image": {} } } } } })");
        // The middle of the corner is 50 lengths from both edges, and at 1.5 lengths per pixel
        // that is 33.3 pixels: about 1246.7 and 686.7.
        const Vec2 corner = app.ScreenPoint("Canvas/Corner");
        EXPECT_LT(Distance(corner, {1280 - 50 / 1.5f, 720 - 50 / 1.5f}), 0.1f) << corner.x << " " << corner.y;
        // The corner is 66.7 pixels wide and begins at 1213.3, so 1276 hits it and 1208 just
        // misses it.
        EXPECT_EQ(Input::UiAt({1276, 716}).size(), 1u);
        EXPECT_EQ(Input::UiAt({1208, 716}).size(), 0u);
    }
}

TEST(Canvas, PrefersTheCameraOfItsOwnScene) {
    TestApp app(R"({ "children": { "Eye": { "tag": "MainCamera", "Camera": {} } } })");
    app.Put("scenes", "house", R"({ "children": { "Eye": { "position": [50, 0], "Camera": {} },
                                                  "Canvas": { "Canvas": {}, "children": { "Hand": {} } } } })");
    const SceneLoad house = Scenes::Load("house", SceneMode::Additive);
    app.Frame(2);
    // The camera of the first scene has the tag, but the canvas follows the one beside it at 50.
    // Only when that is switched off does it turn to the other one at 0.
    EXPECT_EQ(app["/house/Canvas/Hand"].Position().x, 50);
    app["/house/Eye"].SetActive(false);
    app.Frame();
    EXPECT_EQ(app["/house/Canvas/Hand"].Position().x, 0);
}

TEST(Canvas, FollowsItsCameraInTheSameFrame) {
    TestApp app(
        R"({ "children": { "Camera": { "Camera": {} }, "Canvas": { "Canvas": {}, "children": { "Hand": {} } } } })");
    app["Camera"].SetPosition({7, 8, -10});
    // A single frame must do: if the canvas were placed before the camera's move counted, it would
    // trail one frame behind.
    app.Frame();
    EXPECT_EQ(Vec2(app["Canvas/Hand"].Position()), Vec2(7, 8));
}

TEST(Rect, KeepsOffNotches) {
    TestApp app(R"({ "Canvas": {}, "children": {
        "Back": { "Rect": { "at": "top-left", "size": [100, 100], "inSafeArea": true } } } })");
    // The safe area begins 64 pixels from the left, which are 96 lengths, so the rectangle starts
    // at -960 + 96 = -864. At the top nothing is cut off.
    Screen::Set({1280, 720}, 160, {{64, 0}, {1216, 720}});
    app.Frame();
    EXPECT_EQ(AreaOf(app, "Back"), "-864 440 -764 540");
}

// Places are there before any hook, also of what is switched off.
TEST(Rect, HasItsPlaceWhenOthersAreCreated) {
    struct Measures : Component {
        // Reads the place inside the hook, so a layout that came later would leave a different
        // area here.
        void OnCreated() override { area = Get<Rect>()->WorldArea(); }
        Box area;
    };
    static const Registered<Measures> registered;
    TestApp app(R"({ "Canvas": {}, "children": { "Row": { "Row": { "spacing": 10 }, "children": {
        "A": { "Rect": { "size": [100, 100] } },
        "B": { "Rect": { "size": [100, 100] }, "Measures": {} } } },
        "Hidden": { "active": false, "Rect": { "at": "right", "size": [100, 100] } } } })");
    EXPECT_EQ(app.Get<Measures>("Row/B").area, app.Get<Rect>("Row/B").WorldArea());
    // The row is as wide as its content, 100 + 10 + 100 = 210, and is centered: B takes the last
    // 100, from 5 to 105.
    EXPECT_EQ(AreaOf(app, "Row/B"), "5 -50 105 50");
    EXPECT_EQ(app["Hidden"].LocalPosition().x, 910);
}

TEST(Rect, KeepsItsOffsetWhileItsParentChanges) {
    TestApp app(R"({ "Canvas": {}, "children": { "Panel": { "Rect": { "size": [400, 400] }, "children": {
        "Corner": { "Rect": { "at": "bottom-left", "size": [20, 20] } } } } } })");
    Rect& corner = app.Get<Rect>("Panel/Corner");
    // Moving the object by hand becomes part of its offset. That was 10, 10, from the corner of
    // the panel to the middle of the 20 x 20 square, and is 15, 16 now. It also holds when the
    // panel gets another size.
    app["Panel/Corner"].SetLocalPosition(app["Panel/Corner"].LocalPosition() + Vec3(5, 6));
    app.Get<Rect>("Panel").SetSize({600, 200});
    EXPECT_EQ(corner.Anchored(), Vec2(15, 16));
    EXPECT_EQ(AreaOf(app, "Panel/Corner"), "-295 -94 -275 -74");
}

TEST(Rect, KeepsItsPlaceOnScreenWhenItIsMovedToAnotherParent) {
    TestApp app(R"({ "Canvas": {}, "children": {
        "Panel": { "Rect": { "at": "left", "size": [300, 300] }, "children": {
            "Icon": { "Rect": { "at": "stretch", "margin": 50 } } } },
        "Layer": { "Rect": { "at": "stretch" } } } })");
    SceneObject& icon = app["Panel/Icon"];
    // The icon was stretched with a margin of 50 in a panel of 300, so it is 200 wide. On the
    // full-size layer it has to keep that size and place instead of stretching anew.
    icon.SetParent(app["Layer"]);
    app.Frame();
    EXPECT_EQ(AreaOf(app, "Layer/Icon"), "-910 -100 -710 100");
}

TEST(LayoutGroup, PlacesChildren) {
    const struct {
        std::string layout, first, second;
    } cases[] = {
        {R"("Row": { "spacing": 20 })", "-600 150 -500 200", "-480 100 -280 200"},
        {R"("Row": { "spacing": 20, "align": "center" })", "-160 -25 -60 25", "-40 -50 160 50"},
        {R"("Column": { "padding": [10, 0, 0, 30] })", "-590 120 -490 170", "-590 20 -390 120"},
        {R"("Column": { "align": "bottom-right" })", "500 -100 600 -50", "400 -200 600 -100"},
        {R"("Grid": { "cell": [80, 40], "columns": 1, "spacing": 5 })", "-600 160 -520 200", "-600 115 -520 155"},
        {R"("Grid": { "cell": [80, 40], "align": "center" })", "-80 -20 0 20", "0 -20 80 20"},
    };
    // Gone and Free would push the others far away if they counted. The list spans -600 to 600 and
    // -200 to 200; a centered row of 100 + 20 + 200 = 320 therefore starts at -160. A grid gives
    // its cell size to the children, whatever their own is.
    for (const auto& [layout, first, second] : cases) {
        TestApp app(R"({ "Canvas": {}, "children": { "List": { "Rect": { "size": [1200, 400] }, )" + layout +
                    R"(, "children": {
            "Gone": { "active": false, "Rect": { "size": [999, 999] } },
            "Free": { "Rect": { "size": [999, 999], "ignoresLayout": true } },
            "A": { "Rect": { "size": [100, 50] } },
            "B": { "Rect": { "size": [200, 100] } } } } } })");
        EXPECT_EQ(AreaOf(app, "List/A"), first) << layout;
        EXPECT_EQ(AreaOf(app, "List/B"), second) << layout;
    }
}

TEST(LayoutGroup, SharesWhatIsLeft) {
    TestApp app(R"({ "Canvas": {}, "children": { "Bar": { "Rect": { "size": [500, 100] }, "Row": {}, "children": {
        "Icon": { "Rect": { "size": [100, 50] } },
        "Text": { "Rect": { "grows": [1, 1] } },
        "Space": { "Rect": { "minimum": [50, 10], "grows": [2, 0] } } } } } })");
    // Fixed sizes and minimums are taken off first, which leaves 350. It is shared in three parts,
    // one for the text and two for the space, which adds them to its minimum of 50.
    EXPECT_EQ(app.Get<Rect>("Bar/Text").Size().x, (500 - 100 - 50) / 3.f);
    EXPECT_EQ(app.Get<Rect>("Bar/Text").Size().y, 100);
    EXPECT_NEAR(app.Get<Rect>("Bar/Space").Size().x, 50 + 2 * 350 / 3.f, 0.01f);
}

// A list as large as its rows, rows as large as what stands in them: and both follow at once when asked to.
TEST(LayoutGroup, GrowsWithItsContent) {
    TestApp app(R"({ "Canvas": {}, "children": { "List": { "Column": { "spacing": 10, "padding": 5 }, "children": {
        "First": { "Row": {}, "children": { "A": { "Rect": { "size": [100, 50] } }, "B": { "Rect": { "size": [50, 70] } } } },
        "Second": { "Rect": { "size": [80, 40] } } } } } })");
    Rect& list = app.Get<Rect>("List");
    // The row is 150 x 70, so the list is 150 + 2 * 5 wide and 5 + 70 + 10 + 40 + 5 = 130 high.
    EXPECT_EQ(list.Size(), Vec2(160, 130));
    app.Get<Rect>("List/First/B").SetSize({250, 70});
    app["List/Second"].SetActive(false);
    // Has to settle the inner row before the list that measures it: 350 + 10 = 360. With the
    // second row off, its spacing goes too, and 70 + 10 = 80 is left.
    list.LayOutNow();
    EXPECT_EQ(list.Size(), Vec2(360, 80));
}

// A child may hop within its row; it is put back only when its place changes, or when somebody asks for exactness.
TEST(LayoutGroup, LetsItsChildrenMove) {
    TestApp app(R"({ "Canvas": {}, "children": { "Row": { "Row": {}, "children": {
        "A": { "Rect": { "size": [100, 100] } }, "B": { "Rect": { "size": [100, 100] } } } } } })");
    SceneObject& b = app["Row/B"];
    const Vec3 rest = b.LocalPosition();
    b.SetLocalPosition(rest + Vec3(0, 30));
    app.Frame(2);
    EXPECT_EQ(b.LocalPosition(), rest + Vec3(0, 30));
    app.Get<Rect>("Row").LayOutNow();
    EXPECT_EQ(b.LocalPosition(), rest);
}
