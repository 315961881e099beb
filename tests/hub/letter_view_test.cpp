/*
 * Plays letters in small scenes and on the real path, moves time on by hand and compares what can
 * be seen before and after. The spans given to Run are chosen to end inside or just past an
 * effect, so they belong to the durations written in the scene texts. The last two tests need no
 * letter on the screen: one measures pictures against the view, the other fills a list of test
 * data.
 */
#include <algorithm>

#include "engine/draw/camera.h"
#include "hub/characters/view/character_3d_animation.h"
#include "hub/characters/view/letterling.h"
#include "hub/checks/player_test_data.h"
#include "hub/launch/load_game_manager.h"
#include "hub/spare/layout/layer_extensions.h"
#include "tests/hub/hub_app.h"

namespace Hub {
namespace {

using namespace Engine;
using Duruzivovaz::Character3DAnimation;

// An interval from 1 to 1 takes the chance out of blinking, so a test can know when the eyes
// close. The three sprites have orders 1, 2 and 3, which the check of the sorting layers counts
// on.
constexpr auto View = R"({ "children": {
    "Camera": { "position": [0, 0, -10], "Camera": {} },
    "A": { "BoxCollider": { "size": 2 },
        "Letterling": { "m_key": "a", "m_letterling": "Body", "m_duruzivovaZprite": "Body", "m_shadows": ["Shadow"],
            "m_letterSoundReference": "audio/letters/a", "m_letterlingEyesInterval": [1, 1], "m_letterlingEyesDuration": 0.5 },
        "children": {
            "Shadow": { "Sprite": { "order": 1 } },
            "Body": { "Sprite": { "picture": "characters/a", "order": 2 }, "children": { "Lid": { "Sprite": { "order": 3 } } } } } } } })";

// What a tap does, where it is drawn, and its coming and going.
TEST(LetterView, BlinksAndAnswersATap) {
    HubApp app;
    app.Put("scenes", "view", View);
    app.Open("view");
    auto& letter = app.Get<Letterling>("A");
    int taps = 0;
    letter.Event_Click.Add(&app, [&taps](Letterling&) { ++taps; });
    EXPECT_FALSE(app["A/Body/Lid"].IsActive());
    // The eyes close after 1 second for 0.5 seconds, so 1.2 seconds lies within the blink, when
    // the lid is shown.
    app.Run(1.2f);
    EXPECT_TRUE(app["A/Body/Lid"].IsActive());

    app.Tap("A");
    app.Run(0.2f);
    EXPECT_GT(app["A/Body"].LocalScale().x, 1);
    EXPECT_NE(app.Sounds(), "");
    app.Run(2);
    EXPECT_EQ(app["A/Body"].LocalScale(), Vec3::One);
    letter.SetInteractive(false);
    app.Tap("A");
    app.Run(0.2f);
    EXPECT_EQ(app["A/Body"].LocalScale(), Vec3::One);
    // Both taps are counted: a letter that isn't interactive no longer grows, but it still raises
    // its click event.
    EXPECT_EQ(taps, 2);

    letter.SetSortingLayerNum(2);
    // The second call must change nothing. Layer 2 lifts the orders by 4, from 1 to 5 and from 3
    // to 7; added up twice they would be 9 and 11.
    letter.SetSortingLayerNum(2);
    EXPECT_EQ(app.Get<Sprite>("A/Shadow").order, 5);
    EXPECT_EQ(app.Get<Sprite>("A/Body/Lid").order, 7);
    LayerExtensions::SetLayer(app["A"], 3);
    EXPECT_EQ(app["A/Body/Lid"].layer, 3);

    letter.PlayPopIn(0.5f, 1);
    // After 0.45 seconds the letter is still without width, and after 0.95 seconds it has exactly
    // its full size.
    app.Run(0.45f);
    EXPECT_EQ(app["A"].LocalScale().x, 0);
    app.Run(0.5f);
    EXPECT_EQ(app["A"].LocalScale(), Vec3::One);
}

TEST(LetterView, WavesForAsLongAsTheClipOfItsKind) {
    TestApp app;
    app.Put("clips", "body", R"({
        "clips": { "double_idle": { "seconds": 1, "curves": { ".:x": "0: 0" } }, "double_wave": { "seconds": 2, "curves": { ".:x": "0: 1" } } },
        "states": { "idle": { "clip": "double_idle" }, "wave": { "clip": "double_wave" } } })");
    app.Put("scenes", "body", R"({ "children": { "A": {
        "Duruzivovaz.Character3DAnimation": { "_characterType": "Double", "_animIdle": ["idle"], "_animWave": ["wave"] },
        "children": { "Body": { "Animator": "body" } } } } })");
    const SceneLoad load = app.Load("body");
    app.Run(0.2f);
    auto& body = app.Get<Character3DAnimation>("A");
    const auto& animator = app.Get<Animator>("A/Body");
    EXPECT_EQ(animator.State(), "idle");
    EXPECT_EQ(body.GetClipDuration("wave"), 2);
    // A name without a clip gives 1 instead of failing, so whoever waits for that long still gets
    // an end.
    EXPECT_EQ(body.GetClipDuration("unknown"), 1);
    body.PlayWave(0, 0);
    // The wave lasts 2 seconds. After 1.8 it is still going on, and after 2.2 the body has gone
    // back to idle by itself.
    app.Run(1.8f);
    EXPECT_EQ(animator.State(), "wave");
    app.Run(0.4f);
    EXPECT_EQ(animator.State(), "idle");
}

// By the path stand letters; a visit to one of them opens no place.
TEST(LetterView, LeadsFromThePathToTheLetterAndBack) {
    HubApp app("hub_pathway_menu_LW_01");
    app.Build("Game_MeetTheLw");
    app.Run(1);
    SceneObject& friendly = *app["Friends"].Child("n");
    // Brings the camera over the letter first, as the tap has to find it in the view.
    Camera::Main()->Object().SetPosition({friendly.Position().x, 0, -10});
    app.Frame();
    app.Tap("Friends/n");
    app.Run(1);
    EXPECT_EQ(app.Place(), "Game_MeetTheLw");
    EXPECT_EQ(LoadGameManager::Instance()->Character, "n");
    LoadGameManager::Instance()->Finished();
    EXPECT_FALSE(HubGlobals::ProceedToNextActivity() || HubGlobals::IsActivityComplete());
    EXPECT_EQ(app.Place(), "hub_pathway_menu_LW_01");
}

// 1280 x 720 pixels show 19.2 by 10.8 units.
TEST(Layout, FitsPicturesToTheView) {
    TestApp app(R"({ "children": {
        "Camera": { "position": [0, 0, -10], "Camera": {} },
        "Covers": { "Sprite": "meadow/sky", "ResizeSpriteToCamera": {} },
        "Stretched": { "Sprite": "meadow/sky", "ResizeSpriteToCamera": { "m_keepAspect": false, "m_yScale": 0.5 } },
        "Wide": { "scale": [1, 3], "Sprite": "meadow/sky", "ResizeSpriteWidthToCamera": {} } } })");
    const Vec2 size = app.Get<Sprite>("Covers").picture->size * (1 / PixelsPerUnit);
    // The scale at which the picture fills the view in each direction. A picture of 9.6 by 10.8
    // units would give 2 and 1: "Covers" then takes 2 both ways and hangs over above and below,
    // "Stretched" takes 2 and 0.5, and "Wide" takes 2 and keeps its own 3.
    const Vec2 fit{19.2f / size.x, 10.8f / size.y};
    const auto expect = [&](const char* name, Vec2 scale) {
        EXPECT_NEAR(app[name].LocalScale().x, scale.x, 1e-3f) << name;
        EXPECT_NEAR(app[name].LocalScale().y, scale.y, 1e-3f) << name;
    };
    const float larger = std::max(fit.x, fit.y);
    expect("Covers", {larger, larger});
    expect("Stretched", {fit.x, fit.y / 2});
    expect("Wide", {fit.x, 3});
}

TEST(PlayerTestData, HoldsWhatDevelopersAskFor) {
    Player::PlayerTestData data;
    data.CreateAllKeys();
    EXPECT_EQ(data.letters.size(), 104u);
    data.CreateSingleKeys();
    // The second call replaces the list; had it added to it, there would be 130.
    EXPECT_EQ(data.letters.size(), 26u);
    data.stickerList = "cat,ant";
    data.CreateStickers();
    EXPECT_EQ(data.stickers, (std::vector<std::string>{"cat", "ant"}));
}

}  // namespace
}  // namespace Hub
