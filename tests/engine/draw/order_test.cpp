/*
 * Checks in which order things are drawn, what is left out because something covers it, and which
 * camera sees what. Most scenes are written as JSON and filled with plain squares. NamesOfSeen
 * gives the names in the order of drawing, from the back to the front, while SeenAt gives the
 * colour that results at a place. The list of sorting layers is set by the tests that need it, and
 * its order is the order of drawing.
 */
#include "engine/draw/sprite.h"
#include "tests/engine/draw/seen.h"

namespace Engine {
namespace {

TEST(Drawing, HasAnOrder) {
    struct Case {
        const char* by;
        const char* objects;
        // The names from back to front; what a second camera draws follows after the first one's.
        const char* seen;
    };
    // In the second case D comes first despite its order 9, as its layer is the lowest, and A
    // comes last despite -5. In the third, A is in the front layer but can't leave its group,
    // which as a whole has order 1, between C with 0 and D with 2. The group Held does leave, as
    // it sorts at the root. In the last case the second camera draws what is higher first, so its
    // names are the other way round.
    const Case cases[] = {
        {"hierarchy", R"("A": { "Sprite": {}, "children": { "B": { "Sprite": {} } } }, "C": { "Sprite": {} })",
         "A B C"},
        {"layer first, then order",
         R"("A": { "Sprite": { "layer": "Front", "order": -5 } }, "B": { "Sprite": { "order": 2 } },
            "C": { "Sprite": {} }, "D": { "Sprite": { "layer": "Back", "order": 9 } })",
         "D C B A"},
        {"groups, which nothing gets into",
         R"("G": { "SortingGroup": 1,
                   "children": { "A": { "Sprite": { "layer": "Front" } }, "B": { "Sprite": {} } } },
            "C": { "Sprite": {} }, "D": { "Sprite": { "order": 2 } })",
         "C B A D"},
        {"groups in groups, and what leaves them",
         R"("G": { "SortingGroup": 0, "children": {
                "Inner": { "SortingGroup": 5, "children": { "A": { "Sprite": {} } } },
                "B": { "Sprite": { "order": 4 } },
                "Held": { "SortingGroup": { "layer": "Front", "sortsAtRoot": true }, "Sprite": {} } } },
            "C": { "Sprite": { "order": 1 } })",
         "B A C Held"},
        {"what is switched on", R"("A": { "Sprite": {} }, "B": { "active": false, "Sprite": {} })", "A"},
        {"the pictures below an area, or beneath everything without any",
         R"("Bounds": { "BoxCollider": {} }, "A": { "Sprite": {} },
            "Thing": { "BoxCollider": {}, "children": { "B": { "Sprite": { "order": 3 } } } },
            "C": { "Sprite": { "order": 2 } })",
         "Bounds A C B Thing"},
        {"height, where the camera says so",
         R"("Low": { "position": [0, -1], "Sprite": {} }, "High": { "position": [0, 1], "Sprite": {} },
            "Eye": { "tag": "MainCamera", "Camera": { "depth": 1, "sortsAlong": [0, 1, 0] } })",
         "Low High High Low"},
    };
    for (const auto& [by, objects, seen] : cases) {
        SCOPED_TRACE(by);
        TestApp app(std::string(R"({ "children": { "Camera": { "Camera": {} }, )") + objects + "} }");
        SortingLayers::Set({"Back", "Default", "Front"});
        Painted square(Square(Color::White));
        for (Sprite* sprite : Scenes::FindAll<Sprite>()) sprite->picture = square.GetPicture();
        EXPECT_EQ(NamesOfSeen(), seen);
    }
}

// Neither the world nor what lies below on the canvas costs anything then.
TEST(Drawing, LeavesOutWhatAScreenfulOfOneColourHides) {
    struct Case {
        const char* cover;
        bool hidesAll;
        const char* seen;  // in the middle
    };
    // Only an opaque picture over the whole screen may hide things. The next two covers are
    // transparent, by their colour or by their group, and show the apple. The last two fill the
    // middle but leave an edge or corners free, so what lies below is still needed.
    for (const auto& [cover, hidesAll, seen] : std::vector<Case>{
             {R"("Rect": { "at": "stretch" }, "Image": {})", true, "#ffffff"},
             {R"("Rect": { "at": "stretch" }, "Image": { "color": "#ffffff00" })", false, "#ff0000"},
             {R"("Rect": { "at": "stretch" }, "CanvasGroup": { "alpha": 0 }, "Image": {})", false, "#ff0000"},
             {R"("Rect": { "size": [1910, 1080] }, "Image": {})", false, "#ffffff"},
             {R"("Rect": { "at": "stretch" }, "angle": 45, "Image": {})", false, "#ffffff"},
         }) {
        SCOPED_TRACE(cover);
        TestApp app(std::string(R"({ "children": { "Camera": { "Camera": {} }, "Apple": { "Sprite": {} },
            "Canvas": { "Canvas": {}, "children": { "Below": { "Image": { "color": "#00ff00" } }, "Cover": {)") +
                    cover + "} } } } }");
        app.isWatched = true;
        Painted square(Square({1, 0, 0}));
        app.Get<Sprite>("Apple").picture = square.GetPicture();
        app.Frame();
        EXPECT_EQ(SeenAt({}), seen);
        const int calls = Renderer::DrawCalls();
        // If the apple was left out before, switching it off doesn't change the number of draw
        // calls; if it was drawn, the number must differ.
        app["Apple"].SetActive(false);
        app.Frame();
        EXPECT_EQ(Renderer::DrawCalls() == calls, hidesAll);
    }
}

TEST(Drawing, KnowsItsLayers) {
    TestApp app;
    SortingLayers::Set({"Content", "HighestSortingGroup"});
    // "Default" is always there and is put first when the list doesn't name it.
    EXPECT_EQ(SortingLayers::All(), (std::vector<std::string>{"Default", "Content", "HighestSortingGroup"}));
    // An unknown name counts like an empty one, and the log tells of it.
    EXPECT_EQ(SortingLayers::IndexOf("Contents"), SortingLayers::IndexOf(""));
    EXPECT_TRUE(app.HasLogged("There is no sorting layer \"Contents\""));
}

// Each camera sees its layers, and the main one may be named by its tag.
TEST(Cameras, SeeWhatIsTheirs) {
    // The second camera stands first in the scene, but its depth puts it after the other one. It
    // doesn't clear, so the ghost is added to the picture that is already there.
    TestApp app(R"({ "children": {
        "Second": { "tag": "MainCamera", "Camera": { "depth": 2, "clears": false, "layers": ["Ghosts"] } },
        "First": { "Camera": { "layers": ["Default"], "background": "#0000ff" } },
        "Ghost": { "layer": "Ghosts", "Sprite": {} },
        "House": { "position": [0.25, 0], "Sprite": {} },
        "Far": { "position": [30, 0], "Sprite": {} } } })");
    Painted white(Square(Color::White)), red(Square(Color::Hex(0xff0000)));
    app.Get<Sprite>("Ghost").picture = red.GetPicture();
    app.Get<Sprite>("House").picture = app.Get<Sprite>("Far").picture = white.GetPicture();
    // Far lies outside the view and isn't drawn at all.
    EXPECT_EQ(NamesOfSeen(), "House Ghost");
    EXPECT_EQ(Camera::Main(), &app.Get<Camera>("Second"));

    app.Frame();
    EXPECT_EQ(SeenAt({0, 0}), "#ff0000");
    // The house is shifted to the right and reaches past the ghost's edge here; at x = 2 there is
    // only the background of the first camera.
    EXPECT_EQ(SeenAt({0.6f, 0}), "#ffffff");
    EXPECT_EQ(SeenAt({2, 0}), "#0000ff");

    app.Put("scenes", "garden", R"({ "children": { "Shed": { "Sprite": "sparkle/star" } } })");
    Scenes::Load("garden", SceneMode::Additive);  // seen by the cameras of the other scene
    // Loading takes some frames. The limit makes a load that never ends fail the comparison below
    // instead of running for ever.
    for (int i = 0; i < 1000 && !Scenes::Find("garden"); ++i) app.Frame();
    // The shed is in the default layer, so the first camera draws it after the house, and the
    // ghost of the second camera still comes last.
    EXPECT_EQ(NamesOfSeen(), "House Shed Ghost");
}

}  // namespace
}  // namespace Engine
