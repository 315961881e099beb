/*
 * Goes through several scenes and taps the same thing again and again while the narrator speaks a
 * line. The line must be heard to its end without a second voice, and once it is over the thing
 * has to speak again. Each case names the scene, the taps that lead to the line, and what is
 * tapped and heard; with no taps the line comes by itself.
 */
#include "core/audio/audio_manager.h"
#include "core/player/player_manager.h"
#include "tests/hub/hub_app.h"

namespace Games {

using namespace Engine;
using Tidewell::Audio::AudioManager;

// Whoever taps while it is told something moves what it taps, and understands every word. Afterwards that speaks as ever.
TEST(Voices, OfWhatIsTappedGiveWayToALine) {
    struct Case {
        std::string scene;
        std::vector<std::string> way;  // what is tapped until the line comes
        std::string line, thing, voice;
    };
    const Case cases[] = {
        {"hub_main_menu", {}, "greeting_2", "Scenery/Hill/A", "letters/a"},
        {"PaintingActivity",
         {"Windows/Pages/Window/All/Sea", "Menu/Buttons/Letters"},
         "painting_letters",
         "Menu/Letters/View/All/DraggableButton - a",
         "letters/a"},
        {"StickerBookActivity",
         {"Stickerbook/Album/Tabs/Teams",
          "Stickerbook/Album/Book/Page/StickerbookPage - Teams.prefab/View/Letters/StickerButton - sh"},
         "stickers_these_say",
         "Stickerbook/Album/Book/Page/StickerbookPage - layout - 3.prefab/Character",
         "letters/sh"},
        {"hub_pathway_menu_LW_01", {}, "path_intro_2", "Friends/m", "letters/m"},
        {"Assets/_App/EBooks/Books/FoxInABox/EBook_FoxInABox",
         {"Book/Controls/How/Listen"},
         "fox_1",
         "Book/Pages/1/Stage/Box/Front",
         "letters/b"},
        {"Game_TreasureHunt", {}, "beach_title", "Parrot", "parrot/secret"},
    };
    Hub::HubApp app;
    // Both letters have to be won before the scenes open that show them.
    for (const char* letter : {"a", "sh"}) Player::PlayerManager::Instance()->UnlockLetter(letter);
    app.TakeOut("Game_MeetTheLw");
    const auto isHeard = [&](std::string_view part) { return app.Sounds().find(part) != std::string::npos; };
    for (const Case& one : cases) {
        app.Open(one.scene);
        for (const std::string& tapped : one.way) {
            app.Run(2.5f);
            app.Tap(tapped);
        }
        app.RunUntil([&] { return isHeard(one.line); });
        // The end is worked out when the line is first heard. For a line of 3 seconds heard at 10,
        // it is 13, and the clock must be past 12.8 when the loop is done. The 0.2 allows for the
        // step of the loop.
        const double end = Clock::Now() + AudioManager::Instance()->GetLength("audio/vo/" + one.line);
        while (isHeard(one.line)) {
            app.Tap(one.thing);
            app.Run(0.2f);
            const std::string sounds = app.Sounds();
            // The first and the last place of "voice/" are the same if it occurs once, and also if
            // it is missing, so this fails from the second voice on.
            EXPECT_EQ(sounds.find("voice/"), sounds.rfind("voice/")) << one.scene << ": " << sounds;
        }
        EXPECT_GT(Clock::Now(), end - 0.2) << one.scene << ": it is heard to its end";
        // The line's own voice has to fade first, or the tap would again meet a speaking narrator.
        app.RunUntil([&] { return !isHeard("voice/"); });
        app.Tap(one.thing);
        for (int i = 0; i < 40 && !isHeard(one.voice); ++i) app.Frame();
        EXPECT_TRUE(isHeard(one.voice)) << one.scene << ": " << app.Sounds();
    }
}

}  // namespace Games
