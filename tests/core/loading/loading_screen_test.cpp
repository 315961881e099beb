/*
 * Runs the loading overlay inside a test app and checks what a child would see and hear while one
 * scene gives way to another. The fixture puts clips and scenes into the app, loads "boot" and
 * moves time on by hand with Run and Frame, so the waits in a test add up to the moment at which
 * it looks. ChangeTo answers at once whether the change is taken up, while Show follows a load
 * that the test itself has started, or none. A new scene comes in after about a second, and a fade
 * of 0.3 s follows.
 */
#include "core/loading/loading_screen.h"

#include "core/audio/audio_manager.h"
#include "core/spare/scene_transitioner.h"
#include "engine/data/content.h"
#include "engine/data/json.h"
#include "engine/sound/sound_mixer.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "tests/core/audio/tones.h"

using namespace Engine;
using Tidewell::Audio::AudioManager;

namespace {

// An overlay of its bare parts. The balloon hangs at height 100.
class Overlay : public testing::Test {
protected:
    Overlay() {
        // Hide is called at 0.3, where the alpha reaches 0, so the overlay is still active during
        // its fade. Tests that look 0.2 s and 0.4 s after a scene has come in depend on this
        // length.
        app.Put("clips", "overlay", R"({ "clips": {
            "Show": { "curves": { "CanvasGroup.alpha": "0: 0, 0.3: 1" } },
            "Hide": { "curves": { "CanvasGroup.alpha": "0: 1, 0.3: 0" }, "calls": "0.3: Hide" } } })");
        app.Put("scenes", "boot", R"({ "children": {
            "Audio": { "Tidewell.Audio.AudioManager": {} },
            "Overlay": {
                "Canvas": {}, "CanvasGroup": {}, "Animator": "overlay",
                "LoadingScreen": { "barFillMask": "Bar/Fill", "percentLoadedText": "Bar/Text", "iconWheel": "Wheel",
                                   "_characters": ["Ada"], "hideSpinnyWheel": true },
                "children": {
                    "Bar": { "children": { "Fill": { "Image": {} }, "Text": { "Text": {} } } },
                    "Wheel": { "LoadingWheelRotate": {} },
                    "Ada": { "LoadingCharacter": { "_balloon": "Balloon", "_balloonTargetY": 1100 },
                             "children": { "Balloon": { "position": [5, 100], "scale": 2 } } } } } } })");
        // Only these two can be led to from the start. "moon" is left out on purpose: tests use it
        // as a scene that doesn't exist.
        for (const char* scene : {"hills", "sea"}) app.Put("scenes", scene, "{}");
        app.Load("boot");
        app.Frame(2);
    }
    LoadingScreen& overlay() { return *LoadingScreen::Instance; }
    bool IsSeen() { return overlay().Object().IsActive(); }
    // The type needs its namespace here, as plain Text means this method inside the class.
    std::string Text() { return overlay().Object().GetInChildren<Engine::Text>(true)->text; }
    SceneObject& Balloon() { return *overlay().Object().Find("Ada/Balloon"); }
    float Height() { return Balloon().LocalPosition().y; }

    TestApp app;
    // Has to stay below app, which it is built from. It also goes first, and its folder with it.
    Tones tones{app};
};

TEST_F(Overlay, LetsTheNewSceneInAfterASecond) {
    // Both passes below take less than 3 s together, so a sound of 5 s that falls silent has been
    // stopped and hasn't run out.
    for (const char* sound : {"tune", "pop"}) {
        tones.Add(sound, 5);
        app.Put("data", sound, Format(R"({{ "Tidewell.Audio.AudioConfig": {{ "audioClips": ["{0}"] }} }})", sound));
    }
    AudioManager::Instance()->PlayMusic("tune");
    AudioManager::Instance()->PlaySFX("pop");
    EXPECT_FALSE(IsSeen());
    // By name and by key: the scenes of an app, and additional ones.
    for (const bool isByKey : {false, true}) {
        const char* next = isByKey ? "sea" : "hills";
        const AssetReference key(next);
        overlay().Show(isByKey ? Scenes::LoadByKey(key) : Scenes::Load(next));
        EXPECT_TRUE(IsSeen());
        EXPECT_EQ(Text(), "0%");
        app.Run(0.5f);
        EXPECT_EQ(Text(), isByKey ? "100%" : "90%") << "the load's own progress: only the scene waits";
        // 0.98 s have passed since Show, just short of the second. The three frames after the
        // checks carry the load across it.
        app.Run(0.48f);
        EXPECT_FALSE(app.IsActive(next));
        // The first pass still has the music and the effect, 2 sounds. The change of scene ends
        // the music, so the second pass begins with the effect alone.
        EXPECT_EQ(SoundMixer::Playing().size(), isByKey ? 1u : 2u);
        app.Frame(3);
        EXPECT_TRUE(app.IsActive(next));
        EXPECT_EQ(Scenes::Loaded().size(), 1u) << "the old one is gone";
        EXPECT_EQ(app.Sounds(), "pop") << "effects play on";
        EXPECT_EQ(Text(), "100%");
        app.Run(0.2f);
        EXPECT_TRUE(IsSeen());
        app.Run(0.2f);
        EXPECT_FALSE(IsSeen());
    }
}

TEST_F(Overlay, ANewShowCallsOffTheEndOfTheLastOne) {
    LoadingScreen::ChangeTo("hills");
    // At 1.2 s "hills" is in and the overlay is fading. The end of that fade, at about 1.3 s,
    // would hide the second show if it weren't called off. The next look is at 2 s, when "sea" is
    // still waiting for its own second.
    app.Run(1.2f);
    LoadingScreen::ChangeTo("sea");
    app.Run(0.8f);
    EXPECT_TRUE(IsSeen() && app.IsActive("hills"));
    EXPECT_EQ(app.Get<CanvasGroup>("Overlay").alpha, 1);
    app.Run(0.8f);
    EXPECT_TRUE(!IsSeen() && app.IsActive("sea"));
}

// The scene that is left goes on for a second, and may want something else by then.
TEST_F(Overlay, LeadsWhereTheChildWantedToGoFirst) {
    EXPECT_TRUE(LoadingScreen::ChangeTo("hills"));
    app.Run(0.5f);
    // Half a second in, the first change is still pending, so the second is refused and not
    // queued: 1.5 s after the start "hills" is there.
    EXPECT_FALSE(LoadingScreen::ChangeTo("sea"));
    app.Run(1);
    EXPECT_TRUE(app.IsActive("hills"));
}

// What it still has in mind to say, it keeps to itself.
TEST_F(Overlay, LeavesNobodyToSpeakOn) {
    tones.Add("line", 5);
    app.Put("data", "line", R"({ "Tidewell.Audio.AudioConfig": { "audioClips": ["line"], "group": "VO" } })");
    const AssetReference line("line");
    AudioManager::Say(line);
    app.Run(0.2f);
    ASSERT_EQ(app.Sounds(), "line");
    // A refused change must have no side effects. The speech would be fading by now if ChangeTo
    // silenced it before it had looked for the scene.
    EXPECT_FALSE(LoadingScreen::ChangeTo("nowhere"));
    app.Run(0.2f);
    EXPECT_EQ(app.Sounds(), "line") << "the child stays";

    LoadingScreen::ChangeTo("hills");
    app.Run(0.3f);
    EXPECT_EQ(app.Sounds(), "line") << "it fades";
    app.Run(0.3f);
    EXPECT_EQ(app.Sounds(), "");
    // Neither way of speaking gets through while a change is pending. Speech works again as soon
    // as the new scene is active.
    AudioManager::Say(line);
    AudioManager::Answer(line);
    app.Run(0.2f);
    EXPECT_EQ(app.Sounds(), "");
    app.RunUntil([&] { return app.IsActive("hills"); });
    AudioManager::Say(line);
    app.Run(0.2f);
    EXPECT_EQ(app.Sounds(), "line");

    // The look at 0.4 s lies behind the 0.3 s after which this line was due, so silence shows that
    // the change has called off waiting speech too.
    AudioManager::Say(line, 0.3f);
    LoadingScreen::ChangeTo("sea");
    app.Run(0.4f);
    EXPECT_EQ(app.Sounds(), "") << "it hadn't begun";
}

TEST_F(Overlay, StaysOverAFailedLoadUntilSomebodyHidesIt) {
    app.ExpectError("The scene \"moon\" can't be loaded");
    overlay().Show(Scenes::Load("moon"));
    app.Run(2);
    EXPECT_TRUE(IsSeen() && app.IsActive("boot"));
    // A direct call hides at once, without a fade: no frame runs before the check. After a failed
    // load given to Show nothing else does it, whereas ChangeTo finds its own way back.
    overlay().Hide();
    EXPECT_TRUE(!IsSeen() && app.IsActive("boot"));
}

TEST_F(Overlay, GoesWhenItsSceneIsReplaced) {
    overlay().Show(Scenes::Load("sea"));
    app.Run(0.5f);
    // This load is started past the overlay, which still follows the one for "sea". It has to
    // notice that its load has been overtaken, or it would cover "hills" for good.
    Scenes::Load("hills");
    app.Run(1);
    EXPECT_TRUE(!IsSeen() && app.IsActive("hills"));
}

TEST_F(Overlay, DoesWithoutACharacterThatIsBroken) {
    // The overlay's list of characters still names Ada, so showing and hiding must cope with an
    // entry whose object is gone.
    DestroyNow(&app["Overlay/Ada"]);
    LoadingScreen::ChangeTo("hills");
    EXPECT_TRUE(IsSeen());
    app.Run(2);
    EXPECT_TRUE(!IsSeen() && app.IsActive("hills"));
}

TEST_F(Overlay, LeadsBackFromASceneThatIsMissingOrBroken) {
    EXPECT_FALSE(LoadingScreen::ChangeTo("moon"));
    EXPECT_FALSE(IsSeen());
    ASSERT_TRUE(LoadingScreen::ChangeTo("hills"));
    app.Run(1.5f);
    const int hills = Scenes::Active()->Root().Id();
    app.ExpectError("The scene \"sea\" can't be loaded");
    EXPECT_TRUE(LoadingScreen::ChangeTo("sea"));
    // Removed only after ChangeTo has accepted it. Missing beforehand, it would be refused at once
    // like "moon", and the way back from a load that fails later would go untested.
    Content::Remove("scenes", "sea");
    app.Run(2);
    EXPECT_TRUE(!IsSeen() && app.IsActive("hills"));
    app.ExpectError("there is no template \"nowhere\"");
    // This scene exists, so ChangeTo accepts it, but it can't be built. It fails at a later point
    // than the removed one and must lead back just the same.
    Content::Put("scenes", "sea", Json::Parse(R"({ "template": "nowhere" })", "sea"));
    EXPECT_TRUE(LoadingScreen::ChangeTo("sea"));
    app.Run(2);
    EXPECT_TRUE(!IsSeen() && app.IsActive("hills"));
    EXPECT_NE(Scenes::Active()->Root().Id(), hills) << "anew, with the music and the buttons that the old one had left";
}

TEST_F(Overlay, ShowsTheProgressThatItIsTold) {
    overlay().Show();
    // The text rounds up, 0.5 to 1% and 90.1 to 91%, but 0.07f lies a trifle above 0.07 and must
    // not become 8%. Above 1 the bar stops at full while the text goes on to 120%.
    const struct {
        float progress, fill;
        const char* text;
    } cases[] = {{0, 0, "0%"},        {0.005f, 0.005f, "1%"},  {0.07f, 0.07f, "7%"},
                 {0.9f, 0.9f, "90%"}, {0.901f, 0.901f, "91%"}, {1.2f, 1, "120%"}};
    for (const auto& [progress, fill, text] : cases) {
        overlay().SetProgress(progress);
        app.Frame();
        EXPECT_EQ(Text(), text);
        EXPECT_EQ(app.Get<Image>("Overlay/Bar/Fill").fill, fill);
    }
    app.Run(3);
    EXPECT_TRUE(IsSeen()) << "whoever shows it hides it";
}

TEST_F(Overlay, ExistsOnce) {
    // Loading "boot" again brings a second overlay from the same data while the first has outlived
    // its scene. One of the two has to give way.
    app.Load("boot");
    app.Frame(2);
    EXPECT_EQ(Scenes::FindAll<LoadingScreen>(true).size(), 1u);
    EXPECT_EQ(overlay().Object().Parent()->Name(), "Kept");
    EXPECT_FALSE(overlay().Object().Find("Wheel")->IsSwitchedOn()) << "its text hides the wheel";
}

TEST_F(Overlay, BalloonsFlyUpAndComeBack) {
    overlay().Show();
    auto& ada = *overlay().Object().GetInChildren<LoadingCharacter>();
    ada.OnClick();
    // The way is 1100 - 100 = 1000 and takes about 3 s. Half of the time cubed is 0.125, so the
    // balloon has risen by 125, to 225.
    app.Run(1.5f);
    EXPECT_NEAR(Height(), 225, 5) << "slowly at first";
    // If this tap began the flight anew, the balloon would be near 225 again after 1.55 s and not
    // at the top.
    ada.OnClick();
    app.Run(1.55f);
    EXPECT_EQ(Height(), 1100) << "a tap in flight changes nothing";
    app.Run(1.1f);
    EXPECT_EQ(Height(), 100);
    EXPECT_LT(Balloon().LocalScale().x, 2) << "a new one grows";
    ada.OnClick();
    app.Run(0.1f);
    EXPECT_EQ(Balloon().LocalScale(), Vec3(2, 2, 2)) << "and may be tapped at once";
    EXPECT_GT(Height(), 100);

    // Hidden in mid-flight. The next show has to put the balloon back and drop the old flight, or
    // it would be above 100 half a second later.
    overlay().Hide();
    app.Run(0.5f);
    overlay().Show();
    app.Run(0.5f);
    EXPECT_EQ(Height(), 100) << "each show has all balloons";
    ada.OnClick();
    app.Run(3.1f);
    EXPECT_EQ(Height(), 1100);
}

TEST_F(Overlay, AButtonCanLeadToAnotherScene) {
    app.Put("scenes", "start", R"({ "children": { "Go": {
        "Button": "Transition", "SceneTransitioner": { "sceneToTransitionTo": "sea" } } } })");
    // "boot" is left here, but its overlay lives on, and the button's scene needs none of its own.
    app.Load("start");
    app.Frame(2);
    app.Get<Button>("Go").onClick.Raise();
    EXPECT_TRUE(IsSeen());
    app.Run(1.1f);
    EXPECT_TRUE(app.IsActive("sea"));
}

// The overlay as children see it.
TEST(LoadingScreenOfTheApp, CanBePlayedWith) {
    TestApp app("loading");
    app.Tap("Menu/Go");
    app.Run(0.4f);
    const std::string balloon = "Loading Screen/Cast/a/Balloon";
    const float height = app[balloon].LocalPosition().y;
    app.Tap(balloon);
    app.Run(0.5f);
    EXPECT_GT(app[balloon].LocalPosition().y, height + 100);
    app.Run(1);
    EXPECT_FALSE(app["Loading Screen"].IsActive());
    // The overlay lay over this button. The second tap gets through only if it has stopped
    // catching touches, and the balloon must be back at its first height.
    app.Tap("Menu/Go");
    EXPECT_TRUE(app["Loading Screen"].IsActive()) << "the button below can be touched again";
    EXPECT_EQ(app[balloon].LocalPosition().y, height);
}

}  // namespace
