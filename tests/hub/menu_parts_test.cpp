/*
 * Tries single parts of the menu in tiny scenes: the order in which buttons arrive, dragging the
 * map, and the look of a picture. Each scene text sets the delays, layers and places that the
 * numbers in its test are worked out from.
 */
#include "engine/ui/image.h"
#include "hub/outline_image.h"
#include "tests/hub/hub_app.h"

using namespace Engine;

// Each button begins to grow when its turn has come, and the one for parents when all are there.
TEST(MainMenuShow, LetsButtonsArriveOneAfterAnother) {
    TestApp app(R"({ "Canvas": {}, "children": {
        "A": { "Image": {}, "Button": {} }, "B": { "Image": {}, "Button": {} }, "Parents": { "Image": {}, "Button": {} },
        "States": { "StateMachine": {}, "children": {
            "Show": {
                "MainMenuShow": { "_buttons": ["/A", "/B"], "_btnParents": "/Parents", "_initialDelay": 0.5, "_buttonInterval": 0.2 } },
            "Active": { "MainMenuActive": { "_playBtn": "/A" } } } } } })");
    // Strings together the names of the buttons that have begun to grow, so one comparison covers
    // both who is there and who isn't.
    const auto seen = [&] {
        std::string all;
        for (const char* button : {"A", "B", "Parents"}) {
            if (app[button].LocalScale().x > 0) all += button;
        }
        return all;
    };
    struct Moment {
        float until;
        const char* buttons;
    };
    float now = 0;
    // With a delay of 0.5 and an interval of 0.2, the first button starts at 0.5 and the second at
    // 0.7. The moments lie between such turns.
    for (const auto& [until, buttons] :
         {Moment{0.48f, ""}, Moment{0.65f, "A"}, Moment{1.15f, "AB"}, Moment{1.3f, "ABParents"}}) {
        // Run takes a span and the table holds moments, so the time already passed is taken off.
        app.Run(until - now);
        EXPECT_EQ(seen(), buttons) << until;
        now = until;
    }
    app.Run(1.3f);
    EXPECT_FALSE(app["States/Active"].IsActive());
    app.Run(0.3f);
    EXPECT_TRUE(app["States/Active"].IsActive());
}

// The finger moves by two units; 1280 pixels show 19.2.
TEST(DragCamera, FollowsAFingerThatTouchesNothingElse) {
    TestApp app(R"({ "children": {
        "Camera": { "position": [0, 0, -10], "Camera": {} },
        "Map": { "Hub.DragCamera": { "_sceneCamera": "/Camera", "_blockingLayerMasks": ["Buttons"] } },
        "Button": { "position": [3, 0], "layer": "Buttons", "BoxCollider": { "size": 1 } } } })");
    const float twoUnits = 2 / 19.2f * 1280;
    // The button lies on a blocking layer. A drag that begins there has to leave the map alone,
    // however far the finger goes.
    app.Press("Button");
    app.Move({1000 + twoUnits, 360});
    app.Release();
    EXPECT_EQ(app["Map"].Position().x, 0);

    // This point is 3.6 units left of the middle, well away from the button, which reaches from
    // 2.5 to 3.5 on the right.
    app.Press({400, 360});
    app.Move({400 + twoUnits, 360});
    // The finger goes right and the object goes left by the same two units. After letting go it
    // may drift on a little, by less than 0.06.
    EXPECT_NEAR(app["Map"].Position().x, -2, 0.01f);
    app.Release();
    app.Run(0.5f);
    EXPECT_NEAR(app["Map"].Position().x, -2, 0.06f);
}

TEST(OutlineImage, ChangesNoOtherPicture) {
    TestApp app(R"({ "Canvas": {}, "children": {
        "A": { "Image": {}, "OutlineImage": { "m_outline": true } }, "B": { "Image": {}, "OutlineImage": {} } } })");
    app.Get<OutlineImage>("A").SetDesaturated(true);
    app.Get<OutlineImage>("A").EnableMasking();
    EXPECT_EQ(app.Get<Image>("A").look.saturation, 0);
    EXPECT_EQ(app.Get<Image>("A").look.outline, 6);
    // Both changes belong to the first image alone; the second must keep the look of a fresh one.
    EXPECT_EQ(app.Get<Image>("B").look, Look());
}
