/*
 * Tests the buttons over a room and the spoken prompts behind the help button. A small HUD is
 * built from text and its audio bus is overheard: each line that is asked for leaves its
 * completion callback in a list, and a test ends the line by calling it with a status. The prompt
 * player turns that into its own events, and the help button appears and pulses according to them.
 * Buttons grow and shrink over time, so the tests let it run before they look.
 */
#include "advent/presentation/hud/hud.h"
#include "advent/presentation/hud/help_button.h"
#include "advent/presentation/hud/prompt_player.h"
#include "advent/presentation/hud/ui_button.h"
#include "advent/presentation/stage.h"
#include "core/voruziv/loading/scene_load_events.h"
#include "engine/data/content.h"
#include "tests/test_app.h"

namespace TC::World::Game::AdventCalendar {
namespace {

using namespace Engine;
using Tidewell::VorUziv::AudioStatus;
using Tidewell::VorUziv::Audio::AudioBus;

// A HUD with a help button, and somebody who decides when a spoken line ends.
class HudApp : public TestApp {
public:
    HudApp()
        : TestApp(R"({ "AdventStage": { "audioBus": "advent/audio_bus" }, "children": {
        "Camera": { "position": [0, 0, -10], "Camera": {} },
        "Hud": { "Canvas": {}, "CanvasGroup": {}, "AdventHud": { "_canvasGroup": "." }, "AdventPromptPlayer": {}, "children": {
          "Help": {
            "template": "advent/hud_button", "AdventUIButton": { "_showOnStart": false, "_sfxPress": "", "_eventPressed": [".:UE_PlayPrompt"] },
            "AdventHelpButton": { "_button": ".", "_promptPlayer": "/Hud", "_hud": "/Hud" } },
          "Nowhere": { "template": "advent/hud_button", "Rect": { "at": "top-right" }, "AdventExitButton": {}, "AdventUIButton": { "_eventPressed": [".:UE_TriggerSceneLoad"] } },
          "Next": { "template": "advent/hud_button", "Rect": { "at": "left" },
            "AdventExitButton": { "_sceneAssetReference": "Game-AdventHouse", "_eventSceneLoad": "advent/events/Event_SceneDoLoad" },
            "AdventUIButton": { "_eventPressed": [".:UE_TriggerSceneLoad"] } },
          "Late": { "template": "advent/hud_button", "Rect": { "at": "bottom-right" }, "AdventUIButton": { "_showStartDelay": 0.5 } }
        } } } })",
                  "content") {
        // Keeps the callback that tells of the end, so an index in spoken is the order in which
        // the lines were asked for.
        const auto hear = [this](AdventAudioReference, float, AudioBus::Completion done, AudioBus::Started) {
            spoken.push_back(std::move(done));
        };
        Get<AdventStage>("").audioBus->eventPlay.Add(this, hear);
        Prompts().PromptFinished.Add(this, [this] { ++finished; });
        Get<AdventHelpButton>("Hud/Help").Pressed.Add(this, [this] { ++pressed; });
    }

    AdventPromptPlayer& Prompts() { return Get<AdventPromptPlayer>("Hud"); }
    // 0 when the button is hidden, 1 when it is fully there.
    float SizeOf(const char* button) { return (*this)[std::string("Hud/") + button + "/Inner"].LocalScale().x; }
    // Looks four times, a tenth of a second apart, since a single look could fall between two
    // beats. It moves the time on by 0.4 seconds, which counts in the test that calls it.
    bool IsPulsing() {
        bool isPulsing = false;
        for (int i = 0; i < 4; ++i, Run(0.1f)) isPulsing |= (*this)["Hud/Help"].LocalScale().x > 1.01f;
        return isPulsing;
    }

    std::vector<AudioBus::Completion> spoken;
    int finished = 0, pressed = 0;
};

const AdventAudioReference prompt("audio/vo/theatre_title"), otherPrompt("audio/vo/theatre_how");

TEST(PromptPlayer, TellsWhenItsLatestLineWasHeard) {
    HudApp app;
    AdventPromptPlayer& player = app.Prompts();
    EXPECT_FALSE(player.PlayPrompt());
    int changes = 0;
    player.PromptChanged.Add(&player, [&changes] { ++changes; });
    // Five calls, four changes: the second brings the line that is already there, while the empty
    // one counts.
    for (const auto& next : {prompt, prompt, otherPrompt, AdventAudioReference(), prompt}) player.SetPrompt(next);
    EXPECT_EQ(changes, 4) << "the same line again is no change";

    EXPECT_TRUE(player.PlayPrompt());
    EXPECT_TRUE(player.PlayPrompt());
    // The second line has taken the place of the first, whose end must not pass for the end of the
    // prompt.
    app.spoken[0](AudioStatus::COMPLETE);
    EXPECT_TRUE(player.IsPlaying());
    EXPECT_EQ(app.finished, 0);
    app.spoken[1](AudioStatus::COMPLETE);
    EXPECT_FALSE(player.IsPlaying());
    EXPECT_EQ(app.finished, 1);
    player.PlayPrompt();
    // A line that was stopped has not been heard to its end, so it does not count as finished.
    app.spoken[2](AudioStatus::STOPPED);
    EXPECT_EQ(app.finished, 1);
    player.PlayPrompt();
    app.Run(10.1f);
    EXPECT_FALSE(player.IsPlaying()) << "its end was lost";

    int silent = 0;
    AdventStage::Of(player).audioBus = nullptr;
    // Without a bus the callback runs within the call itself, with INVALID.
    player.PlayPrompt({&player, [&silent](AudioStatus status) { silent += status == AudioStatus::INVALID; }});
    EXPECT_EQ(silent, 1) << "where nothing can be heard, it is over at once";
}

TEST(HelpButton, IsThereWithAPromptAndDrawsTheEyeOnce) {
    HudApp app;
    app.Run(0.5f);
    EXPECT_EQ(app.SizeOf("Help"), 0);
    app.Prompts().SetPrompt(prompt);
    app.Run(0.5f);
    EXPECT_EQ(app.SizeOf("Help"), 1);

    auto& hud = app.Get<AdventHud>("Hud");
    // The line ends while the HUD is hidden; the pulse has to wait until it is shown again, not be
    // lost.
    hud.Hide();
    app.Prompts().PlayPrompt();
    app.spoken[0](AudioStatus::COMPLETE);
    EXPECT_FALSE(app.IsPulsing()) << "nobody can see it";
    hud.Show();
    EXPECT_TRUE(app.IsPulsing());

    app.Tap("Hud/Help");
    EXPECT_EQ(app.pressed, 1);
    EXPECT_FALSE(app.IsPulsing()) << "it has been found";
    // With the 0.4 seconds of the look before, the second tap comes about 1.5 seconds after the
    // first and is ignored; the third, at about 2.1, counts.
    app.Run(1.1f);
    app.Tap("Hud/Help");
    EXPECT_EQ(app.pressed, 1) << "too soon";
    app.Run(0.6f);
    app.Tap("Hud/Help");
    EXPECT_EQ(app.pressed, 2);
    EXPECT_EQ(app.spoken.size(), 3u);
    app.spoken[2](AudioStatus::COMPLETE);
    EXPECT_FALSE(app.IsPulsing());
}

TEST(UiButton, StaysAwayWhenItWasHidden) {
    HudApp app;
    auto& late = app.Get<AdventUIButton>("Hud/Late");
    app.Run(0.2f);
    // Hidden at 0.2 seconds, before its start delay of 0.5 is over.
    late.Hide();
    app.Run(1);
    EXPECT_EQ(app.SizeOf("Late"), 0) << "it was still to come";

    late.Show();
    app.Run(0.5f);
    app.Press("Hud/Late");
    app.Run(0.1f);
    EXPECT_LT(app.SizeOf("Late"), 1);
    // The finger is still down here, and its release must not let the button grow back.
    late.Hide();
    app.Run(0.1f);
    app.Release();
    app.Run(0.5f);
    EXPECT_EQ(app.SizeOf("Late"), 0) << "it was hidden under the finger";
}

TEST(ExitButton, LeavesOnceAndInSilence) {
    HudApp app;
    app.Run(0.5f);
    app.Tap("Hud/Nowhere");
    EXPECT_TRUE(app.HasLogged("[Advent] [Exit] Nowhere: no valid scene or load event set"));

    std::vector<std::string> asked;
    int silenced = 0;
    using namespace Tidewell::VorUziv::Core::Loading;
    Content::Find<GameEvents::GameEvent_SceneLoad>("advent/events/Event_SceneDoLoad")
        ->SceneLoadRequested.Add(&app,
                                 [&asked](const AssetReferenceScene& scene, auto) { asked.push_back(scene.Key()); });
    app.Get<AdventStage>("").audioBus->eventStopAll.Add(&app, [&silenced](auto) { ++silenced; });
    app.Tap("Hud/Next");
    app.Tap("Hud/Next");
    EXPECT_EQ(asked, std::vector<std::string>{"Game-AdventHouse"});
    // Three requests to stop for both taps together; the second tap is refused because a scene has
    // already been asked for.
    EXPECT_EQ(silenced, 3) << "music goes on";
    EXPECT_TRUE(app.HasLogged("[Advent] [Exit] Next: already loading a scene"));
}

}  // namespace
}  // namespace TC::World::Game::AdventCalendar
