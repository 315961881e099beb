/*
 * Plays the treasure hunt in two ways. TreasureBeach opens the real scene and goes through its
 * rounds, Meeting, Search and Letters Found, by tapping what the manager lists as the character's
 * things. QuietBeach builds a small scene in which things can be tapped just while they show
 * themselves, and starts it without waiting for the narrator. Both read the lists of the manager,
 * which change from round to round, so a test that needs a round's things for longer takes a copy.
 */
#include "core/audio/audio_manager.h"
#include "engine/data/content.h"
#include "games/treasurehunt/round_states.h"
#include "games/treasurehunt/search_states.h"
#include "hub/launch/load_game_manager.h"
#include "tests/games/played_game.h"

using namespace Engine;
using Tidewell::Audio::AudioManager;

namespace TreasureHunt {

CharacterGameAsset& Character(const std::string& letter) {
    // This is the asset itself and not a copy, so what a test changes in it is what the game goes
    // on to use. The letter has to exist, as the result of the search is used unchecked.
    return *Content::Find<CharacterGameAsset>("characters/" + letter);
}

class TreasureBeach : public Games::PlayedGame {
protected:
    TreasureBeach() : PlayedGame("Game_TreasureHunt") {}

    TreasureHuntManager& Hunt() { return app.Get<TreasureHuntManager>("Game"); }
    void Tap(const ITreasureItem& item) {
        const std::string path = item.gameObject().Path();
        // The path starts with a slash and the name of the scene, and Tap takes what follows.
        // Searching from position 1 skips the first slash, so "/scene/a/b" becomes "a/b".
        app.Tap(path.substr(path.find('/', 1) + 1));
    }
    void FindAll(std::string_view state) {
        WaitFor(state);
        app.Run(1.5f);  // all have popped up
        // Goes over a copy of the list, because the last tap can end the round, and the manager
        // may fill its own list anew while this loop is still running.
        for (const auto& item : Items(Hunt().CharacterTreasureItems)) {
            Tap(*item);
            app.Run(1.5f);
        }
    }
};

TEST_F(TreasureBeach, IsPlayedForEachLetterAndEndsWithAFeast) {
    for (const std::string letter : {"c", "p"}) {
        FindAll("Meeting");
        // The hunt for the next letter begins by itself, so the second turn of the loop finds the
        // p without opening the scene again.
        EXPECT_EQ(Hunt().CharacterAsset()->Name, letter);
        WaitFor("Search");
        app.Run(2);
        EXPECT_NE(app.Sounds().find("beach_find"), std::string::npos) << "nobody says what to do";
        FindAll("Search");
        FindAll("Letters Found");
    }
    app.Run(12);
    app.Tap("Well Done/Holder/Slots/1");
    app.Run(12);
    app.Tap("Well Done/Holder/Replay");
    app.Run(5);
    EXPECT_EQ(Hunt().Letter, "c") << "played again from the start";
}

TEST_F(TreasureBeach, BearsWrongAndImpatientTaps) {
    FindAll("Meeting");
    WaitFor("Search");
    app.Run(1.5f);
    app.Press(app.ScreenPoint("Character") + Vec2(0, 100));  // its voice cuts the introduction
    app.Release();

    // Copies again, since these things are still looked at after the taps. The four taps follow
    // without any time between them, and right and wrong ones take turns.
    const Items wrong = Hunt().DistractorTreasureItems, right = Hunt().CharacterTreasureItems;
    Tap(*wrong[0]);
    Tap(*right[0]);
    Tap(*wrong[1]);
    Tap(*right[1]);
    app.Run(4);
    EXPECT_FALSE(wrong[0]->gameObject().IsActive()) << "what was tapped is gone";
    // This one hasn't been tapped and must not vanish with the others.
    EXPECT_TRUE(wrong[2]->gameObject().IsActive());

    Tap(*right[2]);
    // The round is won with the tap before this one, and a wrong tap right behind it must not hold
    // it up.
    Tap(*wrong[2]);
    WaitFor("Letters Found");
}

TEST_F(TreasureBeach, SaysWhatToTapEvenIfTheLetterHasBeenTappedMeanwhile) {
    WaitFor("Meeting");
    const auto isHeard = [this] { return app.Sounds().find("beach_chest") != std::string::npos; };
    for (int taps = 0; taps < 2; ++taps) {
        app.RunUntil(isHeard, 12);
        app.Press(app.ScreenPoint("Character") + Vec2(0, 100));
        app.Release();
        app.Frame();
        // The touch has to cut the line off within a frame. The next turn of the loop, and the
        // wait after it, then show that the line starts over each time.
        EXPECT_FALSE(isHeard()) << app.Sounds();
    }
    app.RunUntil(isHeard, 12);
}

TEST_F(TreasureBeach, GoesOnWhenACharacterHasFewThings) {
    // Both letters are cut to two things before the round is set up, so the shortage also meets
    // the p in the second round. There the six things are made up of 2 of its own and 4 others.
    for (const std::string letter : {"c", "p"}) Character(letter).FavouriteThings.resize(2);
    app.ExpectError("Not enough characters");
    FindAll("Meeting");
    FindAll("Search");
    EXPECT_EQ(Hunt().Letter, "c");
    FindAll("Letters Found");
    FindAll("Meeting");
    WaitFor("Search");
    EXPECT_EQ(Hunt().CharacterTreasureItems.size(), 2u);
    EXPECT_EQ(Hunt().DistractorTreasureItems.size(), 4u) << "others hide where it has nothing";
}

TEST_F(TreasureBeach, FallsSilentWhenTheChildLeaves) {
    // Leaving is tried at two points: during the meeting, and then, after opening the game afresh,
    // three seconds into the search.
    ExpectSilenceAfterLeaving({"Meeting"});
    app.Open("Game_TreasureHunt");
    FindAll("Meeting");
    WaitFor("Search");
    app.Run(3);
    app.Tap("Menu/Back");
    app.Run(1);
    EXPECT_FALSE(AudioManager::Instance()->IsPlayingVO());
}

TEST_F(TreasureBeach, LetsTheChildGoBackWhenThereIsNothingToPlay) {
    app.ExpectError("Config is not setup up correctly.");
    // The activity names no letters, so there is nothing to hunt for, yet the way back has to
    // work.
    app.Put("data", "activities/nothing", R"({ "Hub.ActivityConfigGame": { "_activityType": "Game" } })");
    Hub::LoadGameManager::Instance()->Config = Content::Find<Hub::ActivityConfig>("activities/nothing");
    app.Open("Game_TreasureHunt");
    app.Run(1);
    app.Tap("Menu/Back");
    app.Run(3);
    EXPECT_FALSE(app.IsActive("Game_TreasureHunt"));
}

TEST(TreasureThings, AreTakenForACharactersOwnByTheirSound) {
    Hub::HubApp app;
    struct Case {
        std::string character, thing;
        bool couldBelong;
        std::string alsoCalled = "";
    };
    // A sound at the end can count, as the sh in fish does, but the p inside airplane doesn't. For
    // a_e a word with a plain a at its start is enough. Capitals matter, so Egg is not taken for
    // the e. Another name can make up for the first: jet goes with p once it is also called plane.
    const Case cases[] = {
        {"e", "egg", true},   {"e", "hen", false},  {"e", "Egg", false},         {"a_e", "ant", true},
        {"sh", "fish", true}, {"sh", "sun", false}, {"p", "jet", true, "plane"}, {"p", "jet", false, "airplane"},
    };
    for (const Case& one : cases) {
        FavouriteThingAsset thing;
        thing.Name = one.thing;
        thing.alsoCalled = {one.alsoCalled};
        EXPECT_EQ(CouldBelongTo(Character(one.character), thing), one.couldBelong) << one.character << one.thing;
    }
}

// A small beach on which only what shows itself can be tapped.
class QuietBeach : public testing::Test {
protected:
    QuietBeach() {
        // Three places for one thing of the character and two others, so none stays empty. Find
        // and End start switched off, and the search waits 2 seconds and then shows a thing for 2
        // seconds at a time; the waits in the test are made to fit these numbers.
        app.Put("scenes", "quiet", R"({ "children": {
            "Camera": { "position": [0, 0, -10], "Camera": {} },
            "Places": { "children": {
                "1": { "position": [-6, 0], "TreasureHunt.TreasurePosition": { "Depth": 7 } },
                "2": { "TreasureHunt.TreasurePosition": {} }, "3": { "position": [6, 0], "TreasureHunt.TreasurePosition": {} } } },
            "Fade": { "Canvas": {}, "children": { "Cover": { "Rect": {}, "Image": {} } } },
            "Character": { "position": [0, 4] }, "Well Done": { "template": "reward/well_done" },
            "Game": { "StateMachine": { "startsWithFirstChild": false },
                "TreasureHunt.TreasureHuntManager": { "_config": "activities/hunt_sun", "_fade": "/Fade/Cover",
                    "_characterDisplayObject": "/Character", "_reward": "/Well Done", "_prefabItemFavThing": "beach/thing" },
                "children": {
                    "Told": { "TreasureHunt.TreasureHuntIntro": {} },
                    "Setup": { "TreasureHunt.TreasureHuntSetup": { "_itemCountCharacter": 1, "_itemCountDistractors": 2,
                        "_positions": ["/Places/1", "/Places/2", "/Places/3"] } },
                    "Find": { "active": false, "TreasureHunt.TreasureHuntFind": { "_voIntro": ["", ""], "_gameDelay": 2, "_letterShowDuration": 2,
                        "_fade": "/Fade/Cover" } },
                    "End": { "active": false, "TreasureHunt.TreasureHuntCompleted": { "_reward": "/Well Done", "_eventReplay": "/Game:UE_DEV_NextState" } }
                } } } })");
        app.Open("quiet");
        // Tells the intro that its narration is over, so that the setup goes on at once.
        app.Get<TreasureHuntIntro>("Game/Told").OnVoNarrationComplete();
        // Stops short of the 2 seconds that the search waits, so the things are there but none can
        // be tapped yet.
        app.Run(1.8f);
        items = app.Get<TreasureHuntManager>("Game").CharacterTreasureItems;
        const Items& others = app.Get<TreasureHuntManager>("Game").DistractorTreasureItems;
        // The character's own thing comes first and the others follow, which gives the tests fixed
        // numbers: 0 is right, 1 and 2 are wrong.
        items.insert(items.end(), others.begin(), others.end());
    }
    std::vector<std::size_t> Tappable() const {
        std::vector<std::size_t> found;
        for (std::size_t i = 0; i < items.size(); ++i) {
            if (items[i]->ColliderButton().isInteractable) found.push_back(i);
        }
        return found;
    }
    void Tap(std::size_t item) {
        const std::string path = items[item]->gameObject().Path();
        app.Tap(path.substr(path.find('/', 1) + 1));
    }
    void WaitUntilItShowsItself(std::size_t item) {
        const auto isShown = [&] { return Tappable() == std::vector{item}; };
        // If the thing is showing already, its turn may be almost over. Waiting until it has gone
        // and come back leaves the test a whole turn to tap in.
        app.RunUntil([&] { return !isShown(); });
        app.RunUntil([&] { return isShown(); });
    }
    std::string State() { return app.Get<StateMachine>("Game").CurrentState()->Name(); }

    Hub::HubApp app;
    Items items;  // the first one belongs to the character
};

TEST_F(QuietBeach, ShowsOneThingAfterTheOther) {
    ASSERT_EQ(items.size(), 3u);
    EXPECT_TRUE(Tappable().empty());
    app.Run(2.2f);
    std::vector<std::size_t> shown;
    for (int i = 0; i < 3; ++i) {
        ASSERT_EQ(Tappable().size(), 1u);
        shown.push_back(Tappable()[0]);
        // One turn lasts 2 seconds, so each look falls at the same point of the next turn.
        app.Run(2);
    }
    EXPECT_EQ(Tappable()[0], shown[0]) << "from the first one again";
    // The order of showing is left open. Sorting leaves the check that each of the three came up
    // once.
    std::ranges::sort(shown);
    EXPECT_EQ(shown, (std::vector<std::size_t>{0, 1, 2}));

    WaitUntilItShowsItself(1);
    Tap(0);
    EXPECT_TRUE(items[0]->gameObject().IsActive()) << "it didn't show itself";
    Tap(1);
    app.Run(2);
    EXPECT_FALSE(items[1]->gameObject().IsActive());
    WaitUntilItShowsItself(0);
    Tap(0);
    app.Run(12);
    EXPECT_EQ(State(), "End");
    EXPECT_TRUE(app["Well Done/Holder"].IsActive());
}

}  // namespace TreasureHunt
