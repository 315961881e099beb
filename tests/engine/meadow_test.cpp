/*
 * Plays whole scenes through TestApp, which taps and drags things by name and lets time run, and
 * then asks what is seen, heard or active. Time has to run between an action and its outcome,
 * since animations, sounds and scene changes take a while. The last test checks IsSeen itself, on
 * small scenes built from text.
 */
#include <gtest/gtest.h>

#include "engine/figure/figure.h"
#include "engine/sound/sound_source.h"
#include "tests/test_app.h"

namespace Engine {
namespace {

// The whole engine at work: what a child finds on the meadow.
TEST(MeadowScene, CharactersHopAndSayTheirSoundWhenTheyAreTapped) {
    TestApp app("meadow");
    app.Run(0.5f);
    EXPECT_EQ(app.Sounds(), "music/meadow");
    EXPECT_TRUE(app.IsSeen("A"));
    app.Tap("A");
    EXPECT_EQ(app.Get<Figure>("A").Playing(), "hop");
    EXPECT_TRUE(app.Get<SoundSource>("A").IsPlaying());
    app.Run(0.1f);
    // The mouth is checked while the sound still plays, so its shape must follow the sound.
    EXPECT_EQ(app.Get<Figure>("A").Shown("mouth_1"), "mouth/ai");
    app.Run(2);
    EXPECT_FALSE(app.Get<SoundSource>("A").IsPlaying());
    EXPECT_NE(app.Get<Figure>("A").Playing(), "hop");
}

TEST(MeadowScene, ApplesStayWhereABasketTakesThem) {
    TestApp app("meadow");
    const Vec3 home = app["Apple 1"].Position();
    // The mushroom doesn't take apples, so within a second the apple must be back exactly where it
    // was.
    app.Drag("Apple 1", "Near/Mushroom");
    app.Run(1);
    EXPECT_EQ(app["Apple 1"].Position(), home);

    app.Drag("Apple 1", "Basket");
    app.Run(1);
    // The path shows that the apple has become a child of the basket.
    EXPECT_TRUE(app["Basket/Apple 1"].IsActive());
}

TEST(MeadowScene, ADoorLeadsToTheNightAndBack) {
    TestApp app("meadow");
    app.Tap("Menu/Night");
    app.Run(0.5f);
    EXPECT_TRUE(app.IsActive("night"));
    // Only the outcome of all three taps is checked: something now hangs below Swing.
    for (int i = 0; i < 3; ++i) app.Tap("Near/Owl");
    app.Run(2);
    EXPECT_FALSE(app["Swing"].Children().empty());
    app.Tap("Menu/Day");
    app.Run(0.5f);
    EXPECT_TRUE(app.IsActive("meadow"));
}

TEST(MeadowScene, TheMoonComesCloserAndGoesBack) {
    TestApp app("night");
    // The same tap works both ways: the first brings the moon close and moves the fir out of view,
    // the second brings the fir back.
    for (const bool isClose : {true, false}) {
        app.Tap("Sky/Moon");
        app.Run(1);
        EXPECT_EQ(app.IsSeen("Near/Fir 1"), !isClose);
        EXPECT_TRUE(app.IsSeen("Sky/Moon"));
    }
}

// What tests say about the screen and the loudspeaker.
TEST(TestApp, SeesWhatAChildSees) {
    // A thing counts as seen when a child of it draws something. Being inactive, scaled to 0,
    // outside the view, fully transparent or without a picture each hides it.
    const struct {
        const char* text;
        bool isSeen;
    } cases[] = {
        {R"("Thing": { "Sprite": "sparkle/star" })", true},
        {R"("Thing": { "children": { "Part": { "Sprite": "sparkle/star" } } })", true},
        {R"("Thing": { "active": false, "Sprite": "sparkle/star" })", false},
        {R"("Thing": { "scale": 0, "Sprite": "sparkle/star" })", false},
        {R"("Thing": { "position": [20, 0], "Sprite": "sparkle/star" })", false},
        {R"("Thing": { "Sprite": { "picture": "sparkle/star", "color": "#ffffff00" } })", false},
        {R"("Thing": { "Canvas": {}, "CanvasGroup": { "alpha": 0 }, "children": { "Part": { "Image": "sparkle/star" } } })",
         false},
        {R"("Thing": {})", false},
    };
    for (const auto& [text, isSeen] : cases) {
        // The text becomes a second member of children, next to the camera it is seen through.
        TestApp app(std::string(R"({ "children": { "Camera": { "Camera": {} }, )") + text + "} }");
        EXPECT_EQ(app.IsSeen("Thing"), isSeen) << text;
    }
}

}  // namespace
}  // namespace Engine
