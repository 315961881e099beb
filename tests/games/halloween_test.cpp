/*
 * Plays the pumpkin hunt, a single pumpkin and the season's menu through the app. The hunt's
 * fixture pulls the garden with a finger until a pumpkin is in view, taps it and counts the
 * letters in the panel; tests that need a later part jump there through the state machine once the
 * hunt has begun. The pumpkin alone is tapped at set moments to see which of its two events it
 * sends. The menu tests set the holiday before the main menu opens, since the way in depends on
 * it.
 */
#include "core/audio/audio_manager.h"
#include "core/player/player_manager.h"
#include "engine/data/content.h"
#include "engine/data/json.h"
#include "engine/device/device.h"
#include "engine/input/touches.h"
#include "engine/scene/text/json_fields.h"
#include "engine/sound/sound_mixer.h"
#include "games/halloween/halloween_hunt.h"
#include "games/halloween/menu/holiday_menu_button.h"
#include "remoteconfig/seasonal/remote_holiday_data.h"
#include "tests/games/played_game.h"
#include "tests/short_film.h"

using namespace Engine;
using Tidewell::Audio::AudioManager;

namespace HalloweenLW {

class PumpkinNight : public Games::PlayedGame {
protected:
    PumpkinNight() : PlayedGame("Game_Halloween") {}

    float ViewAt() { return app["Camera"].Position().x; }
    // The finger pulls the garden along, on the path, where nothing else can be touched.
    void Pull(float units) {
        // The view is 19.2 units wide on 1280 pixels, so Pull(9) is a way of 600 pixels, from 340
        // to 940. Starting half the way beside the middle keeps both ends on the screen. A
        // positive pull moves the garden to the right and the view to the left.
        const float pixels = units / 19.2f * 1280;
        const Vec2 start(640 - pixels / 2, 12);
        app.Press(start);
        app.Move(start + Vec2(pixels, 0));
        app.Release();
    }
    // Taps the next pumpkin that shows a letter, wherever it is.
    void FindOne() {
        for (int i = 0; i < 200; ++i, app.Run(0.3f)) {
            for (const SceneObject* pumpkin : app["Pumpkins"].Children()) {
                const std::string path = "Pumpkins/" + pumpkin->Name() + "/Display/Holder/Body";
                if (!pumpkin->Find("Display")->IsActive() || !ShowsLetter(app[path])) continue;
                // Brings the pumpkin to the middle: with the view at 1 and the pumpkin at 4 the
                // pull is -3, which takes the view to 4, unless the garden ends before that.
                Pull(ViewAt() - pumpkin->Position().x);
                app.Tap(path);
                app.Run(0.6f);
                return;
            }
        }
        FAIL() << "no pumpkin shows a letter";
    }
    static bool ShowsLetter(const SceneObject& body) {
        // The p is named once although the word has two, as a body has one child for a letter and
        // shows it by switching it on.
        return std::ranges::any_of(std::string("pumkin"),
                                   [&](char letter) { return body.Child(std::string(1, letter))->IsActive(); });
    }
    int FoundLetters() {
        int found = 0;
        for (const SceneObject* place : app["Panel/Letters/Row"].Children()) {
            found += place->Get<UIPanelLetterlingItem>()->IsSelected();
        }
        return found;
    }
};

TEST_F(PumpkinNight, EndsWithAStickerWhenAllLettersAreFound) {
    auto& player = *Player::PlayerManager::Instance();
    WaitFor("Hunt");
    // Finding the last letter can end the hunt, so the state is asked, too, and FindOne isn't left
    // to look for pumpkins that have gone.
    for (int i = 0; i < 60 && IsIn("Hunt") && FoundLetters() < 7; ++i) FindOne();
    EXPECT_EQ(FoundLetters(), 7);
    WaitFor("Word");
    EXPECT_FALSE(player.SpecialHalloween21());
    WaitFor("Reward");
    EXPECT_TRUE(player.SpecialHalloween21());
    app.Run(8);
    EXPECT_TRUE(app.IsSeen("Feast/Sticker/Picture"));
    EXPECT_TRUE(app.IsSeen("Feast/Spiders/1"));
    app.Tap("Menu/Stickers");
    app.Run(3);
    ASSERT_TRUE(app.IsActive("StickerBookActivity"));
    app.Tap("Stickerbook/Album/Tabs/Specials");
    app.Run(1);
    EXPECT_TRUE(app.IsSeen("Stickerbook/Album/Book/Page/StickerbookPage - Specials.prefab/Sticker/Picture"));
}

TEST_F(PumpkinNight, ShowsTheWordOnceNobodySpeaksAnyMore) {
    WaitFor("Hunt");
    app.Get<StateMachine>("Game").ChangeState("Word");
    AudioManager::Instance()->PlayVO("audio/vo/halloween_hunt");  // longer than the word waits by itself
    WaitFor("Reward");
}

TEST_F(PumpkinNight, HasNoTwinOfALetterBesideTheWord) {
    WaitFor("Hunt");
    Pull(-2.4f);
    app.Tap("Garden/P");
    app.Get<StateMachine>("Game").ChangeState("Word");
    app.Run(0.1f);
    app.Tap("Garden/P");
    app.Run(1);
    EXPECT_FALSE(app.IsSeen("Garden/P"));
}

TEST_F(PumpkinNight, FollowsTheFingerAsFarAsTheGardenGoes) {
    WaitFor("Hunt");
    const float before = ViewAt();
    Pull(2);
    EXPECT_NEAR(ViewAt(), before - 2, 0.05f);
    app.Press(Vec2{640, 12});
    // Only the lift is reported, 2 units (133 pixels) from where the finger came down, without a
    // move before it. The garden has to take this last bit of way from the lift.
    Touches::Take({SystemEvent::Kind::FingerUp, {640 + 2 / 19.2f * 1280, 12}, 1, 0, {}});
    app.Frame();
    EXPECT_NEAR(ViewAt(), before - 4, 0.05f) << "a quick finger lifts in the frame in which it moves";
    // Three pulls of 9 are 27 units, more than the 12.8 from one end to the other, so the view
    // must stop at the edge.
    for (int i = 0; i < 3; ++i) Pull(9);
    EXPECT_NEAR(ViewAt(), -6.4f, 0.01f);
    for (int i = 0; i < 3; ++i) Pull(-9);
    EXPECT_NEAR(ViewAt(), 6.4f, 0.01f);
}

TEST_F(PumpkinNight, FallsSilentWhenTheChildLeaves) {
    ExpectSilenceAfterLeaving({"Intro", "Hunt"});
    app.Open("Game_Halloween");
    WaitFor("Hunt");
    app.Get<StateMachine>("Game").ChangeState("Word");
    app.RunUntil([this] { return app.Sounds().find("letters/m") != std::string::npos; });
    app.Run(0.5f);  // the letters sound out, one after the other
    Leave();
}

// A pumpkin that is up for a second, from its first moment on.
TEST(Pumpkin, TellsOfEachShowingOnce) {
    Hub::HubApp app;
    app.frameTime = 0.02f;
    app.Put("scenes", "pumpkin", R"({ "children": {
        "Camera": { "position": [0, 0, -10], "Camera": {} }, "Pumpkin": { "template": "halloween/pumpkin" } } })");
    struct Case {
        const char* name;
        const char* letter;
        std::vector<float> taps;  // seconds
        // The text of both events in the order in which they come, compared as a whole: a second
        // "selected" or a "hidden" after it would make it longer. Without a letter two spaces
        // remain, one from each side of the empty name.
        const char* told;
    };
    const Case cases[] = {
        {"left alone", "k", {}, "hidden k "},        {"while it grows", "k", {0.3f}, "selected k "},
        {"twice", "k", {0.8f, 0.9f}, "selected k "}, {"while it shrinks", "k", {1.55f}, "selected k "},
        {"too late", "k", {1.8f}, "hidden k "},      {"without a letter", "", {0.8f}, "hidden  "},
    };
    for (const Case& one : cases) {
        app.Open("pumpkin");
        auto& pumpkin = app.Get<PumpkinItem>("Pumpkin");
        std::string told;
        pumpkin.Event_Selected.Add(
            &pumpkin, [&](PumpkinItem&, const std::string& letter) { told += "selected " + letter + " "; });
        pumpkin.Event_Hidden.Add(&pumpkin,
                                 [&](PumpkinItem&, const std::string& letter) { told += "hidden " + letter + " "; });
        Random::Shared() = Random(1);  // begins with a value that lets it show its letter
        pumpkin.Show(one.letter, 1);
        float now = 0;
        for (const float tap : one.taps) {
            app.Run(tap - now);
            app.Tap("Pumpkin/Display/Holder/Body");
            // A tap takes two frames, which are counted as time gone by: after the tap at 0.8 now
            // is 0.84, so the next at 0.9 needs a run of 0.06.
            now = tap + 2 * app.frameTime;
        }
        app.Run(3);
        EXPECT_EQ(told, one.told) << one.name;

        pumpkin.Show("p", 1);
        app.Run(0.8f);
        EXPECT_EQ(app["Pumpkin/Display/Holder"].LocalScale().x, 1) << one.name << ": as large as before";
    }
}

// The way from the main menu and back
class HalloweenMenu : public testing::Test {
protected:
    HalloweenMenu() {
        Content::Find<Seasonal::RemoteHolidayData>("seasonal/holiday")
            ->SetHoliday(Seasonal::RemoteHolidayData::HolidayType::Halloween);
        app.Open("hub_main_menu");
        app.Run(3);
    }
    void Tap(const std::string& what) {
        app.Tap("Holidays/Halloween/menu/" + what);
        app.Run(1);
    }
    bool IsOpen() { return app["Holidays/Halloween/menu/Menu"].IsActive(); }

    Hub::HubApp app;
};

TEST_F(HalloweenMenu, LeadsToTheHuntAndBack) {
    Tap("Way in/Button");
    ASSERT_TRUE(IsOpen());
    Tap("Menu/Panel/Close");
    EXPECT_FALSE(IsOpen());
    Tap("Way in/Button");
    Tap("Menu/Panel/Items/Hunt/Card");
    app.Run(2);
    ASSERT_TRUE(app.IsActive("Game_Halloween"));
    app.Tap("Menu/Back");
    app.Run(3);
    EXPECT_TRUE(app.IsActive("hub_main_menu"));
}

TEST_F(HalloweenMenu, IsSilentDuringAFilmAndHeardAfterIt) {
    const ShortFilm film;
    Device::SetLocale("en-GB");
    const std::string path = "Menu/Panel/Items/Film";
    auto& button = app.Get<TC::World::Halloween::HolidayMenuButton>("Holidays/Halloween/menu/" + path);
    // The doubled braces are literal ones for Format. Only the British entry leads to the film, so
    // the locale has to be set before the card is tapped.
    const std::string text = Format(R"({{ "_videoID": "films/none", "_videoIDUK": "{0}" }})", film.address);
    ASSERT_TRUE(FromJson(Json::Parse(text, "film"), button, "film"));

    auto& audio = *AudioManager::Instance();
    audio.SwitchAll(false);  // as the parents do who mute everything
    SoundMixer::SetVolume(0);
    Tap("Way in/Button");
    app.Tap("Holidays/Halloween/menu/" + path + "/Card");
    app.Run(0.5f);
    EXPECT_FALSE(audio.MusicOn || audio.SfxOn || audio.VoOn);
    app.Run(2.5f);
    // Everything is heard after the film, also what was muted before it: the test expects a full
    // volume of 1 and all three switches on.
    EXPECT_TRUE(audio.MusicOn && audio.SfxOn && audio.VoOn);
    EXPECT_EQ(SoundMixer::Volume(), 1);
    EXPECT_TRUE(IsOpen());
}

TEST_F(HalloweenMenu, GoesWithItsSeason) {
    Tap("Way in/Button");
    Content::Find<Seasonal::RemoteHolidayData>("seasonal/holiday")
        ->SetHoliday(Seasonal::RemoteHolidayData::HolidayType::None);
    app.Run(0.5f);
    EXPECT_FALSE(IsOpen());
    EXPECT_FALSE(app["Holidays/Halloween/menu/Way in/Button"].IsActive());
}

}  // namespace HalloweenLW
