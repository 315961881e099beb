/*
 * Plays the feast that follows a game and checks what is offered, won, said and reported. The
 * fixture makes the panel in an empty test scene and writes its three events into one string, so
 * that number and order can be compared at once. Show starts the feast with a list of stickers, a
 * single sticker or none, and simulated time carries it through offer, choice and buttons. What
 * was won is read from the player's data and not from the panel, so the tests see what would be
 * kept.
 */
#include <cstring>

#include "core/player/player_manager.h"
#include "engine/data/content.h"
#include "engine/figure/figure.h"
#include "engine/input/pointer_event.h"
#include "hub/hub_globals.h"
#include "hub/launch/load_game_manager.h"
#include "hub/reward/rainbow_well_done.h"
#include "tests/hub/hub_app.h"

using namespace Engine;
namespace HubGlobals = Hub::HubGlobals;

namespace Tc {

// The feast after a game, from its first frame to the child's next wish.
class WellDone : public testing::Test {
protected:
    WellDone() {
        // Each event adds a word with a space after it, so a repeated or misplaced event shows up
        // in the string.
        panel.Event_Continue.Add(Callback<>(&app, [this] { heard += "continue "; }));
        panel.Event_Replay.Add(Callback<>(&app, [this] { heard += "replay "; }));
        panel.Event_Complete.Add(Callback<>(&app, [this] { heard += "complete "; }));
        app.Frame();
    }
    static OfferedStickers Stickers(std::initializer_list<const char*> things) {
        const auto stickers = std::make_shared<std::vector<FavouriteThingAssetReference>>();
        for (const std::string thing : things) {
            // The first letter of a thing is the letter it belongs to: "cat" becomes the pair of
            // "c" and things/cat.
            stickers->push_back({thing.substr(0, 1), Content::Find<FavouriteThingAsset>("things/" + thing)});
        }
        return stickers;
    }
    std::string Won() {
        std::string all;
        // Asks for these five things only, in this order, whatever the order in which they were
        // won. A test that offers others has to add them here.
        for (const std::string thing : {"cat", "dog", "bus", "fox", "cup"}) {
            if (Player::PlayerManager::Instance()->IsStickerUnlocked(thing.substr(0, 1), thing)) all += thing + " ";
        }
        return all;
    }
    // The places whose stickers can be seen.
    std::string Slots() { return Seen({"Slots/1", "Slots/2", "Slots/3"}); }
    std::string Buttons() { return Seen({"Replay", "Continue", "Stickers"}); }
    std::string Seen(std::initializer_list<const char*> things) {
        std::string all;
        for (const char* thing : things) {
            // Active alone isn't enough, as things grow and shrink when they come and go. From
            // half their size on they count as seen, and each is noted by the last character of
            // its name: Slots/2 gives 2, and Replay, Continue and Stickers together give "yes".
            const SceneObject& object = app["well_done/Holder/" + std::string(thing)];
            if (object.IsActive() && object.LocalScale().x > 0.5f) all += thing[std::strlen(thing) - 1];
        }
        return all;
    }
    bool Says(const char* line) { return app.Sounds().find(line) != std::string::npos; }

    Hub::HubApp app;
    // Needs app to be built first, so it must stay below it. The reference is good as long as the
    // panel's object lives.
    RainbowWellDone& panel = *app.Make("reward/well_done").Get<RainbowWellDone>();
    std::string heard;
};

TEST_F(WellDone, LetsTheChildPickOneOfThree) {
    EXPECT_FALSE(app["well_done/Holder"].IsActive());
    // Five are offered for three slots, so the panel has to choose among them.
    panel.Show(Stickers({"cat", "dog", "bus", "fox", "cup"}));
    app.Run(2);
    EXPECT_EQ(Slots(), "");
    app.Run(3);
    EXPECT_EQ(Slots(), "123");
    EXPECT_EQ(Buttons(), "");

    // It goes on asking until one is chosen.
    app.RunUntil([&] { return Says("collect_all"); });
    app.RunUntil([&] { return Says("which_sticker"); });
    app.RunUntil([&] { return !Says("which_sticker"); });
    // The pause between two questions is pinned from both sides: still silent after 3.8 seconds,
    // asking again by 4.2.
    app.Run(3.8f);
    EXPECT_FALSE(Says("which_sticker"));
    app.Run(0.4f);
    EXPECT_TRUE(Says("which_sticker"));
    EXPECT_EQ(Won(), "");

    // Read before the tap, because which sticker lies in slot 2 is up to the panel.
    const std::string chosen = app.Get<RewardSticker>("well_done/Holder/Slots/2").sticker();
    app.RunUntil([&] { return !Says("which_sticker"); });
    // Two taps on the same slot and one on its neighbour. Only the first may count, or the child
    // would win more than one sticker.
    for (const char* slot : {"2", "2", "3"}) app.Tap("well_done/Holder/Slots/" + std::string(slot) + "/Inner/Picture");
    EXPECT_EQ(Won(), chosen + " ");
    EXPECT_TRUE(Says(chosen.c_str())) << app.Sounds();
    app.Run(0.5f);
    EXPECT_EQ(Slots(), "2");
    // The buttons wait until the sticker has been shown: none after half a second, all three after
    // one and a half.
    EXPECT_EQ(Buttons(), "");
    app.Run(1);
    EXPECT_EQ(Buttons(), "yes");  // replay, continue, sticker book
    app.Run(3);
    EXPECT_EQ(Slots(), "") << "it is in the book";
}

TEST_F(WellDone, GivesASingleStickerAtOnce) {
    // Passing one sticker instead of a list leaves nothing to choose, so it is already won when
    // Show returns, before a frame has passed.
    panel.Show(Stickers({"cat"})->front());
    EXPECT_EQ(Won(), "cat ");
    app.RunUntil([&] { return Slots() == "1" && !Buttons().empty(); });
    EXPECT_LT(app["well_done/Holder/Present/Box"].LocalScale().x, 0.1f) << "the buttons stand in its place";
    app.Run(0.5f);
    EXPECT_EQ(Buttons(), "yes");
}

// A parent may end the evening at any moment of the feast.
TEST_F(WellDone, KeepsWhatWasWonWhenTheAppIsClosed) {
    panel.Show(Stickers({"cat", "dog"}));
    // The finished game is noted as soon as the feast opens, so the pathway moves on even if the
    // child never gets to the end of it.
    EXPECT_TRUE(HubGlobals::ProceedToNextActivity());
    EXPECT_EQ(Won(), "");
    App::Quit();
    // Nothing was chosen yet, so one of the two is given on quitting. Both together would read
    // "cat dog " and fail.
    EXPECT_TRUE(Won() == "cat " || Won() == "dog ") << Won();
}

TEST_F(WellDone, CelebratesAlsoWhenNothingIsLeftToWin) {
    panel.Show(Stickers({"cat", "dog"}));
    app.Run(4);
    // Shown again over an unfinished feast. The slots, the present and the question of the first
    // one must not carry over.
    panel.Show();
    app.Run(3);
    EXPECT_EQ(Slots(), "");
    EXPECT_EQ(Buttons(), "yes");
    EXPECT_FALSE(app["well_done/Holder/Present"].IsActive());
    app.Run(8);
    EXPECT_FALSE(Says("which_sticker"));
}

TEST_F(WellDone, TakesTheStickersOfTheGameAlong) {
    const OfferedStickers stickers = Stickers({"cat", "dog", "bus"});
    panel.Show(stickers);
    app.Run(5);
    ASSERT_EQ(stickers->size(), 3u);
    for (const int slot : {1, 2, 3}) {
        const auto& shown = app.Get<RewardSticker>("well_done/Holder/Slots/" + std::to_string(slot));
        // Slots count from 1 and the list from 0. The shared list has to be in the order shown, so
        // the test looks at it through its own pointer.
        EXPECT_EQ(shown.favouriteThing(), (*stickers)[std::size_t(slot) - 1].favouriteThing.Get()) << "another order";
    }
    Destroy(&panel.Object());
    app.Frame();
    // That same pointer keeps the list alive after the panel is gone, which is how the emptying
    // can be seen.
    EXPECT_TRUE(stickers->empty());
}

TEST_F(WellDone, HasGuestsWhoSpeakWhenNobodyElseDoes) {
    panel.Show(Stickers({"cat", "dog", "bus"}));
    const auto touchGuest = [&] {
        // The touch is handed straight to the guest, so nothing lying in front of it plays a part.
        PointerEvent finger;
        app.Get<Guest>("well_done/Holder/Guest Left").OnPointerDown(finger);
        app.Frame();
    };
    app.RunUntil([&] { return Says("which_sticker"); });
    touchGuest();
    // While the question is being asked the guest only pops. Its letter would talk over the
    // question, so it has to wait for silence.
    EXPECT_TRUE(Says("which_sticker") && !Says("letters/") && Says("pop")) << app.Sounds();
    app.RunUntil([&] { return Says("collect_all"); });
    app.RunUntil([&] { return !Says("collect_all"); });
    app.Run(0.2f);
    touchGuest();
    EXPECT_TRUE(Says("letters/")) << app.Sounds();
}

TEST_F(WellDone, HasNoTwinOfWhoBringsTheSticker) {
    panel.Show(Stickers({"cat"})->front());
    const SceneObject& owner = app["well_done/Holder/Owner"];
    const std::string guest = "well_done/Holder/Guest Left";
    // Gives the guest the letter of "cat", the one who brings the sticker. The guest must leave
    // then, even though it is being tapped all the while.
    app.Get<Guest>(guest).letter = "c";
    while (!owner.IsActive()) app.Tap(guest);
    app.Tap(guest);
    app.Run(1);
    EXPECT_FALSE(app.IsSeen(guest));
}

TEST_F(WellDone, IsVisitedByAVowelTogetherWithItsMagicE) {
    auto& guest = app.Get<Guest>("well_done/Holder/Guest Left");
    // A vowel with its silent e is one letter here but two figures, one with skin "i" and one with
    // skin "e_magic".
    guest.letter = "i_e";
    panel.Show();
    app.Run(3);
    std::string skins;
    for (const Figure* figure : guest.Object().GetAllInChildren<Figure>()) skins += figure->Skin() + " ";
    EXPECT_EQ(skins, "i e_magic ");
}

TEST_F(WellDone, IsVisitedByTheGamesLettersWithoutTwins) {
    for (const char* scene : {"Game_MeetTheLw", "Game_WordMagic"}) app.Build(scene);
    const auto guests = [&] {
        return app.Get<Guest>("well_done/Holder/Guest Left").Letter() + " " +
               app.Get<Guest>("well_done/Holder/Guest Right").Letter();
    };
    auto& games = *Hub::LoadGameManager::Instance();
    // The left guest comes from the activity and the right one must differ from it: trace_t is
    // joined by c, but trace_c, where c would be a twin, by a.
    for (const auto& [activity, letters] : {std::pair{"magic_cat", "c a"}, {"trace_t", "t c"}, {"trace_c", "c a"}}) {
        games.LoadGame(*Content::Find<Hub::ActivityConfig>(std::string("activities/") + activity),
                       HubGlobals::MenuType::Pathway);
        EXPECT_EQ(guests(), letters) << activity;
    }
    games.LoadGameMeetTheLetterling("Game_MeetTheLw", HubGlobals::MenuType::Pathway, 0, "m", {});
    EXPECT_EQ(guests(), "m c") << "a visit after a game";
}

TEST_F(WellDone, TellsOnceWhatTheChildWants) {
    for (const std::string button : {"Continue", "Replay"}) {
        panel.Show();
        app.Run(3);
        // Three quick taps must raise the button's event once, followed by a single "complete".
        // The second round shows that the panel can be used again after it has closed.
        for (int tap = 0; tap < 3; ++tap) app.Tap("well_done/Holder/" + button);
        app.Run(0.6f);
        EXPECT_FALSE(app["well_done/Holder"].IsActive());
    }
    EXPECT_EQ(heard, "continue complete replay complete ");
}

TEST_F(WellDone, LeadsToTheStickerBook) {
    app.TakeOut("StickerBookActivity");
    panel.Show();
    app.Run(3);
    app.Tap("well_done/Holder/Stickers");
    // With no scene to open, the tap leaves everything as it was, and the button must still work
    // once the book exists.
    EXPECT_EQ(app.Place(), "test") << "there is no book";
    app.Build("StickerBookActivity");
    app.Tap("well_done/Holder/Stickers");
    EXPECT_EQ(app.Place(), "StickerBookActivity");
    // Going to the book is neither continuing nor replaying, so none of the three events is
    // raised.
    EXPECT_EQ(heard, "");
}

// A visit to a letter beside the path: the place that comes next there hasn't been played.
TEST_F(WellDone, OfAVisitDoesNotMoveThePath) {
    app.Build("Game_MeetTheLw");
    Hub::LoadGameManager::Instance()->LoadGameMeetTheLetterling("Game_MeetTheLw", HubGlobals::MenuType::Pathway, 0, "a",
                                                                {});
    panel.Show();
    // Show sets this flag after a game that belongs to the path, but a visit started this way must
    // leave it unset.
    EXPECT_FALSE(HubGlobals::ProceedToNextActivity());
}

}  // namespace Tc
