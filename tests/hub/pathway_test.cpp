/*
 * Drives the first pathway level, and some of the later ones, through a simulated app and checks
 * what a child would see, hear and have saved. A test sets the saved progress first, then opens
 * the scene, because the level reads that progress as it starts; from there it taps, lets
 * simulated time pass and looks at state, camera, places and player data. Two flags in HubGlobals
 * carry the news of a finished activity into the next opening of the level, which uses them up.
 * Places and levels are counted from zero in code, while scene names and map lands count from one.
 */
#include <algorithm>
#include <limits>

#include "core/audio/audio_manager.h"
#include "core/player/player_manager.h"
#include "engine/draw/camera.h"
#include "engine/draw/particles.h"
#include "engine/draw/sprite.h"
#include "engine/ui/button.h"
#include "hub/launch/load_game_manager.h"
#include "hub/launch/load_story_manager.h"
#include "hub/launch/ways.h"
#include "hub/pathway/pathway_states.h"
#include "hub/reward/rainbow_well_done.h"
#include "tests/hub/hub_app.h"

namespace Hub {
namespace {

using namespace Engine;
using Player::PlayerManager;
using Tidewell::Audio::AudioManager;

// A child on the first level of the pathway, with some progress.
class Pathway : public testing::Test {
protected:
    // The order of the two calls matters. The first raises the highest place reached, the second
    // moves the child back to where it stands, and the highest value survives that: Enter(1, 4)
    // leaves Index() at 1 and Highest() at 4.
    void Enter(int index = 0, int highest = 0) {
        PlayerManager::Instance()->PathwaySetIndex(highest, 0);
        PlayerManager::Instance()->PathwaySetIndex(index, 0);
        app.Open("hub_pathway_menu_LW_01");
        app.Frame(2);
    }
    // Comes back from an activity that was played there.
    void Return(int index, int highest, bool isComplete = true) {
        // Both flags have to be set before Enter opens the scene, since the level chooses between
        // unlocking and plain control while it starts.
        HubGlobals::ForceProceedToNextActivity();
        if (isComplete) HubGlobals::ActivityCompleted();
        Enter(index, highest);
    }
    // Looked up anew on each call, because opening a scene replaces the manager. It dereferences
    // the result at once, so a pathway scene must be open.
    PathwayStateManager& Manager() { return *Scenes::FindFirst<PathwayStateManager>(); }
    ActivityButton& Place(int index) { return *Manager().LevelZone().GetButtonForActivity(index); }
    // The result holds only for the present camera position. A place outside the view has to be
    // brought into it before it can be tapped.
    Vec2 OnScreen(int index) { return Camera::Main()->ToScreen(Place(index).Object().Position()); }
    // No frame passes between press and release, so the finger can't move and this counts as a tap
    // rather than a drag.
    void TapPlace(int index) {
        app.Press(OnScreen(index));
        app.Release();
    }
    std::string State() { return app.Get<StateMachine>("States").CurrentState()->Name(); }
    bool IsDone(int index) { return Place(index).Object().Child("Done")->IsSwitchedOn(); }
    int Index() { return PlayerManager::Instance()->GetPathwayIndex(0); }
    int Highest() { return PlayerManager::Instance()->GetPathwayHighest(0); }

    HubApp app;
    // Declared after app because it reads content and members are built in order of declaration.
    // It is an index, so a level of 8 places gives 7, and it keeps its value if a test replaces
    // the list later.
    const int Last = int(Content::Find<ActivityStepList>("pathway/01")->List().size()) - 1;
};

TEST_F(Pathway, ShowsWhatIsDoneWhatIsNextAndWhatWaits) {
    const auto level = Content::Find<ActivityStepList>("pathway/01");
    // Only place 0 is marked as viewed. Place 1 lies below the highest one but stays unviewed,
    // which shows that the mark comes from the activity and not from the progress number.
    level->List()[0]->SetViewed(true);
    Enter(2, 2);
    EXPECT_TRUE(IsDone(0));
    EXPECT_FALSE(IsDone(1)) << "passed by, but never opened";
    EXPECT_TRUE(Place(2).CheckIsActive());
    EXPECT_FLOAT_EQ(Camera::Main()->Object().Position().x, Place(2).Object().Position().x);

    // Place 3 is one beyond the highest place, 2, so the tap must neither select it nor move the
    // saved index.
    TapPlace(3);
    app.Run(0.5f);
    EXPECT_FALSE(Place(3).CheckIsActive()) << "it waits, and is deaf to taps";
    EXPECT_EQ(Index(), 2);
}

// Pictures of it in colour and asleep come from elsewhere, where they may have other sizes.
TEST_F(Pathway, ShowsALetterAsLargeAsleepAsAwake) {
    Enter();
    app.Run(0.5f);
    const SceneObject& icons = *Place(1).Object().Child("Icons");
    // The awake picture is the measure. Comparing both corners of the boxes catches a difference
    // in position as well as one in size.
    const Box awake = icons.Child("Character")->Get<Sprite>()->WorldBounds();
    for (const char* name : {"Border", "Asleep", "Outline"}) {
        const Box box = icons.Child(name)->Get<Sprite>()->WorldBounds();
        EXPECT_LT(Distance(box.min, awake.min), 0.15f) << name;
        EXPECT_LT(Distance(box.max, awake.max), 0.15f) << name;
    }
}

TEST_F(Pathway, LeadsInWithTheSecondTap) {
    app.Build("Game_WordMagic");
    // Place 0 lies below the highest place, 2, so it may be chosen although the child stands on 1.
    // The first tap only moves the child there and saves the index; the second, on a place that is
    // now active, opens the game.
    Enter(1, 2);
    TapPlace(0);
    app.Run(0.5f);
    EXPECT_TRUE(Place(0).CheckIsActive());
    EXPECT_FALSE(Place(1).CheckIsActive());
    EXPECT_EQ(Index(), 0);
    TapPlace(0);
    EXPECT_EQ(app.Place(), "Game_WordMagic");
    EXPECT_EQ(HubGlobals::CurrentMenu(), HubGlobals::MenuType::Pathway);
}

TEST_F(Pathway, StaysAsItIsWhereNothingIsBuiltYet) {
    app.TakeOut("Game_MeetTheLw");
    app.TakeOut(LoadStoryManager::SceneOf("cat can nap"));
    // Place 5 would otherwise be locked, as Enter leaves the highest place at 0, and its taps
    // would be ignored for that reason instead of for the absent scene.
    HubGlobals::SetUnlockedAll(true);
    Enter();
    for (const int place : {1, 5}) {
        // Taps go through screen positions, so the camera is set in front of each place first.
        Camera::Main()->Object().SetPosition({Place(place).Object().Position().x, 0, -10});
        TapPlace(place);
        app.Run(0.5f);
        // This second tap is the one that tries to leave. Since there is no scene to go to, the
        // level must stay open, return to user control and keep its music playing.
        TapPlace(place);
        EXPECT_EQ(app.Place(), "hub_pathway_menu_LW_01");
        EXPECT_EQ(State(), "User_Control");
        EXPECT_TRUE(AudioManager::Instance()->IsPlaying("audio/music/path_01"));
    }
}

TEST_F(Pathway, OpensTheNextPlaceAfterTheNewest) {
    Return(3, 3);
    // Checked before any time is run: the level enters the unlocking state as it opens. The six
    // seconds that follow leave room for the whole sequence.
    EXPECT_EQ(State(), "Unlock_Activity");
    app.Run(6);
    EXPECT_EQ(State(), "User_Control");
    EXPECT_TRUE(IsDone(3));
    EXPECT_TRUE(Place(4).CheckIsActive());
    EXPECT_EQ(Index(), 4);
    EXPECT_EQ(Highest(), 4);
    // The flag must be used up by now, or the next visit would unlock yet another place without
    // anything having been played.
    EXPECT_FALSE(HubGlobals::ProceedToNextActivity());
    EXPECT_NEAR(Camera::Main()->Object().Position().x, Place(4).Object().Position().x, 0.01f);
}

TEST_F(Pathway, DoesNotMoveOnAfterAnEarlierPlace) {
    // The child stands on 1 but has already reached 4, so finishing 1 earns nothing new. The level
    // goes straight to user control, yet it still has to clear the flag.
    Return(1, 4);
    EXPECT_EQ(State(), "User_Control");
    EXPECT_EQ(Index(), 1);
    EXPECT_EQ(Highest(), 4);
    EXPECT_FALSE(HubGlobals::ProceedToNextActivity());
}

// As both hands do: the other preview would open when the child is on its way.
TEST_F(Pathway, MovesOnAlsoWhenTwoPlacesWereTappedAtOnce) {
    // With a loading screen a change of scene takes time, and the level goes on running meanwhile.
    // Tests without one see the new scene at once.
    app.Make("loading/screen");
    Enter(4, 4);
    app.Run(1);
    // Both taps fall into the same frame. Place 3 is merely selected, while 4 is already active
    // and so opens its game. Finishing that game must count for 4 and bring the highest place to
    // 5, not be taken as a replay of 3.
    TapPlace(3);
    TapPlace(4);
    app.Run(3);
    EXPECT_EQ(app.Place(), "Game_TreasureHunt");
    LoadGameManager::Instance()->Finished();
    app.Run(8);
    EXPECT_EQ(app.Place(), "hub_pathway_menu_LW_01");
    EXPECT_EQ(Highest(), 5);
}

TEST_F(Pathway, LetsTheStarFlyIntoTheStickerBook) {
    Return(3, 3);
    app.Run(0.7f);
    const SceneObject& star = app["reward"];
    const SceneObject& book = app["Menu/Stickers"];
    // The book swelling past 1.1 is the sign that the star has arrived, so the distance is
    // measured at that very moment.
    app.RunUntil([&] { return book.LocalScale().x > 1.1f; }, 2);
    EXPECT_LT(Distance(star.Position(), book.Position()), 0.1f);
}

// Impatient taps meanwhile change neither where the child is nor what it has earned.
TEST_F(Pathway, KeepsWhatIsEarnedUnderImpatientTaps) {
    Return(3, 3);
    app.Run(0.2f);
    // Place 2 is open to the child and would normally be selected. While the unlocking runs, the
    // tap must not take it away from the new place, 4.
    TapPlace(2);
    app.Run(6);
    EXPECT_EQ(Highest(), 4);
    EXPECT_TRUE(Place(4).CheckIsActive());
    EXPECT_FALSE(Place(2).CheckIsActive());

    Return(4, 4);
    // Leaves before any of the unlocking could be played. The new place must be saved nonetheless
    // and the flag cleared, so that coming back doesn't count place 4 twice.
    app.Tap("Menu/Back");
    EXPECT_EQ(Highest(), 5);
    EXPECT_FALSE(HubGlobals::ProceedToNextActivity());
}

// A level is still there while the next one loads.
TEST_F(Pathway, CountsAPlaceOnceWhenTheChildFliesOnAtOnce) {
    app.Make("loading/screen");
    Return(3, 3);
    app.Tap("Menu/Map");
    app.Run(0.3f);
    app.Tap("Menu/Large/Lands/2");
    app.Run(8);
    EXPECT_EQ(app.Place(), "hub_pathway_menu_LW_02");
    // One finished activity moves the highest place from 3 to 4. If the old level finished its
    // unlocking again while the next one loads, this would be 5.
    EXPECT_EQ(Highest(), 4);
}

TEST_F(Pathway, LeadsToTheNextLevelWhateverBecomesOfThePraise) {
    // The first pass lets the praise play out, the second cuts off all sound in the middle of it.
    // The way to the next level must not depend on a voice coming to its end.
    for (const bool isSilenced : {false, true}) {
        app.Build("hub_pathway_menu_LW_02");
        Return(Last, Last);
        // The level is not raised on opening but within the next seconds, before the scene
        // changes.
        EXPECT_EQ(PlayerManager::Instance()->PathwayLevel(), 0);
        app.Run(isSilenced ? 5 : 4);
        EXPECT_EQ(PlayerManager::Instance()->PathwayLevel(), 1);
        if (isSilenced) AudioManager::Instance()->StopAll();
        app.Run(12);
        EXPECT_EQ(app.Place(), "hub_pathway_menu_LW_02");
        // Puts the child back on the first level, since both passes share one player.
        PlayerManager::Instance()->SetPathwayLevel(0);
    }
}

TEST_F(Pathway, PraisesAWholeLevelWhateverAChildTaps) {
    app.Build("hub_pathway_menu_LW_02");
    Return(Last, Last);
    for (const char* praise : {"path_hooray", "path_level_complete"}) {
        const auto isHeard = [&] { return app.Sounds().find(praise) != std::string::npos; };
        app.RunUntil(isHeard);
        // Another voice is started on top of the praise, as a tap on something that speaks would
        // do. The praise must still be heard 0.3 seconds later.
        AudioManager::Instance()->PlayVO("audio/hello/s");
        app.Run(0.3f);
        EXPECT_TRUE(isHeard()) << app.Sounds();
    }
    PlayerManager::Instance()->SetPathwayLevel(0);
}

// While the loading screen comes up the level goes on: what it had in mind must not lead elsewhere.
TEST_F(Pathway, LeadsBackDuringItsFeastAndAfterATapOnALetter) {
    app.Make("loading/screen");
    Return(Last, Last);
    app.RunUntil([&] { return app["Menu/Feast"].IsActive(); });
    app.Run(2);
    // Silences the feast, so that the letter's own voice can be told apart from what was playing
    // before.
    AudioManager::Instance()->StopAll();
    app.Tap("Menu/Feast/Stage/Left");
    app.Run(0.3f);
    EXPECT_NE(app.Sounds().find("voice/letters/a"), std::string::npos) << app.Sounds();
    app.Tap("Menu/Back");
    // Listens once a second for twelve seconds. A narrator's line in that time would mean that the
    // level still carries on with its plan after the child has left it.
    for (int i = 0; i < 12; ++i, app.Run(1)) EXPECT_EQ(app.Sounds().find("narrator/path"), std::string::npos);
    EXPECT_EQ(app.Place(), "hub_main_menu");
    EXPECT_EQ(PlayerManager::Instance()->PathwayLevel(), 1) << "it has been earned";

    Enter();
    // The game is asked for first and the way back second, while the first is still loading. The
    // later wish must win.
    LoadGameManager::Instance()->Start(HubGlobals::LoadMeetTheDuruzivovazGame("a"));
    app.Tap("Menu/Back");
    app.Run(3);
    EXPECT_EQ(app.Place(), "hub_main_menu");
}

// Whoever had played a level to its last song finds the road going on behind that, wherever it has been since.
TEST_F(Pathway, GoesOnWhereItsEndWasBefore) {
    PlayerManager& player = *PlayerManager::Instance();
    for (const int level : {0, 1, 2, 3, 4}) {
        const Activities& places = Content::Find<ActivityStepList>(Format("pathway/0{0}", level + 1))->List();
        const auto isNew = [](const Ref<ActivityConfig>& activity) { return activity->IsNew(); };
        // Index of the first place marked as new, so first - 1 is where the level used to end. The
        // checks below also need a place at first + 1 and at least two before it.
        const int first = int(std::ranges::find_if(places, isNew) - places.begin());
        const auto comeFrom = [&](int index) {
            player.PathwaySetIndex(index, level);
            app.Open(HubGlobals::PathwayScene(level));
            app.Run(6);
        };
        places[std::size_t(first - 1)]->SetViewed(true);
        player.PathwaySetIndex(first - 1, level);
        // Each level starts one place further back from the old end: level 0 exactly there, level
        // 4 four places before it. The child must be led to the first new place from all of these.
        comeFrom(first - 1 - level);
        EXPECT_TRUE(IsDone(first - 1));
        EXPECT_TRUE(Place(first).CheckIsActive());
        EXPECT_EQ(player.GetPathwayHighest(level), first);
        EXPECT_GT(Place(first + 1).Object().Child("New")->Get<Particles>()->Count(), 0) << "new places sparkle";
        EXPECT_EQ(Place(first - 2).Object().Child("New")->Get<Particles>()->Count(), 0);

        // The highest place is now the first new one, so the level has no reason to lead the child
        // on again and leaves it on place 1.
        comeFrom(1);
        EXPECT_TRUE(Place(1).CheckIsActive()) << "it is shown once, then the child goes where it likes";
        EXPECT_EQ(player.GetPathwayHighest(level), first);
    }
}

// Where the path once ended is a song that the Songs menu has, too.
TEST_F(Pathway, WaitsForASongThatWasSungElsewhere) {
    const auto song = Content::Find<ActivityConfig>("activities/song_meadow");
    const int place = song->OrderId();
    // The viewed mark belongs to the activity, whichever menu opened it, so it can't tell the
    // pathway that the child has come past this place.
    song->SetViewed(true);
    Enter(place - 1, place - 1);
    // Finishing the place before the song moves the child onto the song and no further, although
    // the song is already viewed.
    Return(place - 1, place - 1);
    app.Run(6);
    EXPECT_EQ(Highest(), place);
    // Opening the level again without a finished activity must not skip the song either.
    Enter(place, place);
    app.Run(6);
    EXPECT_EQ(Highest(), place);
}

// From the feast of a game the album leads on to the atelier, and from there only the main menu to the pathway. On the
// way the child may look for a song.
TEST_F(Pathway, GoesOnForWhatWasPlayedThereAlone) {
    // The order counts, as the progress is kept between the passes: the Games pass has to find the
    // highest place still at 0 before the Pathway pass raises it.
    for (const auto menu : {HubGlobals::MenuType::Games, HubGlobals::MenuType::Pathway}) {
        LoadGameManager::Instance()->LoadGame(*Content::Find<ActivityConfig>("activities/magic_cat"), menu);
        EXPECT_EQ(app.Place(), "Game_WordMagic");
        Scenes::FindFirst<Tc::RainbowWellDone>(true)->Show();
        app.Run(3);
        for (const char* button : {"Well Done/Holder/Stickers", "Stickerbook/Painting", "Way/Back"}) {
            app.Tap(button);
            app.Run(2);
        }
        EXPECT_EQ(app.Place(), "hub_main_menu");
        for (const char* button : {"Menu/Buttons/Songs", "Menu/Back", "Menu/Buttons/Pathway"}) {
            app.Tap(button);
            app.Run(6);
        }
        EXPECT_EQ(app.Place(), "hub_pathway_menu_LW_01");
        // The comparison turns into a number: 0 after a game from the Games menu, 1 after the same
        // game from the pathway.
        EXPECT_EQ(Highest(), menu == HubGlobals::MenuType::Pathway);
    }
}

TEST_F(Pathway, GoesOnToItsSignpostHoweverManyPlacesThereAre) {
    for (const int count : {8, 15}) {
        std::string places = R"("activities/magic_cat")";
        // One entry is there before the loop starts, so i runs from 1 and count 8 gives eight
        // entries with the last at index 7.
        for (int i = 1; i < count; ++i) places += R"(, "activities/magic_cat")";
        // The old list is removed first, so that the level gets the new one under the same name.
        Content::Remove("data", "pathway/01");
        app.Put("data", "pathway/01", R"({ "Hub.ActivityStepList": { "_activityList": [)" + places + "] } }");
        Enter(count - 1, count - 1);
        EXPECT_TRUE(app.IsSeen("Sign"));
        // The sign has to stand more than 4 units behind the last place, so it must follow the
        // length of the list.
        EXPECT_GT(app["Sign"].Position().x, Place(count - 1).Object().Position().x + 4);
    }
}

// A level may have lost places since its progress was saved.
TEST_F(Pathway, SurvivesProgressBeyondItsEnd) {
    // The first value is just too large for the level. The second is the largest an int can hold,
    // where adding one to reach the next place would overflow.
    for (const int place : {15, std::numeric_limits<int>::max()}) {
        // Return ends each pass before its unlocking has run, so its flag would otherwise still be
        // set when the next pass expects plain control.
        HubGlobals::ResetActivityCompleted();
        Enter(place, place);
        EXPECT_EQ(State(), "User_Control");
        EXPECT_TRUE(Place(Last).CheckIsActive());
        Return(place, place);
        EXPECT_EQ(State(), "Unlock_Activity");
    }
}

TEST_F(Pathway, IsWhereTheStickerBookLeadsBackTo) {
    Enter();
    app.Tap("Menu/Stickers");
    EXPECT_EQ(app.Place(), "StickerBookActivity");
    app.Run(1);
    app.Tap("Stickerbook/Back");
    EXPECT_EQ(app.Place(), "hub_pathway_menu_LW_01");
}

// The touch that closes a film is often followed by another one.
TEST_F(Pathway, StaysClosedWhereAFilmsCrossWas) {
    Enter();
    Manager().OpenVideo(*Content::Find<ActivityConfig>("activities/song_meadow"));
    app.Run(1);
    // Taken while the cross is still shown; the later taps go to the same point of the screen
    // after the film has closed.
    const Vec2 cross = app.ScreenPoint("Films/Choice/Close");
    // The first tap closes the choice. The other two come 0.3 and 0.6 seconds later and must not
    // reach the menu behind it.
    for (int tap = 0; tap < 3; ++tap, app.Run(0.3f)) {
        app.Press(cross);
        app.Release();
    }
    EXPECT_FALSE(app["Films/Choice"].IsActive());
    EXPECT_FALSE(app["Menu/Large"].IsActive());
    EXPECT_EQ(app.Place(), "hub_pathway_menu_LW_01");
}

// Two hands are quicker than the way from a letter to its board.
TEST_F(Pathway, HasItsMusicAgainWhenALetterLeadsAwayFromAFilm) {
    app.Make("loading/screen");
    Enter(2, 2);
    app.Run(1);
    // Aims 0.8 above the letter's position, which sets it on its way to its game without opening
    // that yet.
    app.Press(Camera::Main()->ToScreen(app["Friends/m"].Position() + Vec3(0, 0.8f)));
    app.Release();
    TapPlace(2);
    // Place 2 is already active, so one tap opens its film while the letter is still on its way.
    // The letter then takes the child off, and the music has to be on again although the film was
    // never closed by hand.
    EXPECT_EQ(State(), "Video_Player");
    app.Run(3);
    EXPECT_EQ(app.Place(), "Game_MeetTheLw");
    EXPECT_TRUE(AudioManager::Instance()->MusicOn);
}

TEST_F(Pathway, FliesToALevelOfTheMapAndSaysItsName) {
    app.Build("hub_pathway_menu_LW_04");
    Enter();
    app.Run(4);
    const auto openMap = [this] {
        app.Tap("Menu/Map");
        app.Run(0.5f);
    };
    openMap();
    app.Tap("Menu/Large/Close");
    // This tap comes while the map is closing. It must not start a flight, and half a second later
    // the map is gone.
    app.Tap("Menu/Large/Lands/3");
    app.Run(0.5f);
    EXPECT_FALSE(app["Menu/Large"].IsActive());
    openMap();
    app.Tap("Menu/Large/Lands/1");
    EXPECT_TRUE(app["Menu/Large"].IsActive()) << "the child is there already";
    app.Tap("Menu/Large/Lands/4");
    app.Frame();
    EXPECT_TRUE(AudioManager::Instance()->IsPlaying("audio/vo/path_mountains"));
    // The flight to land 4 has begun, so a second choice is ignored. Land 4 is level 3 in the
    // saved progress.
    app.Tap("Menu/Large/Lands/2");
    app.Run(3);
    EXPECT_EQ(app.Place(), "hub_pathway_menu_LW_04");
    EXPECT_EQ(PlayerManager::Instance()->PathwayLevel(), 3);
}

TEST_F(Pathway, LeadsOnAfterALandThatDidNotOpen) {
    const std::vector<std::string> ways[] = {{"Sign"}, {"Menu/Map", "Menu/Large/Lands/2"}};
    for (const auto& way : ways) {
        // Taken out in each pass, because the pass before has built the scene at its end.
        app.TakeOut("hub_pathway_menu_LW_02");
        Enter(Last, Last);
        const auto go = [&] {
            for (const std::string& tapped : way) {
                app.Tap(tapped);
                app.Run(0.5f);
            }
            app.Run(3);
            return app.Place();
        };
        EXPECT_EQ(go(), "hub_pathway_menu_LW_01");
        // A failed attempt must give control back; otherwise the same way, tried again once the
        // scene exists, would lead nowhere.
        EXPECT_EQ(State(), "User_Control");
        app.Build("hub_pathway_menu_LW_02");
        EXPECT_EQ(go(), "hub_pathway_menu_LW_02") << way.front();
    }
}

TEST_F(Pathway, IsDraggedWithoutOpeningWhatTheFingerLiesOn) {
    // Place 1 is within reach here, so a tap would select it. That makes sure it is the drag that
    // keeps it from opening.
    Enter(0, 2);
    const float start = Camera::Main()->Object().Position().x;
    const Vec2 pressed = OnScreen(1);
    app.Press(pressed);
    // Ten steps of 20 to the left, 200 in all. The view follows the finger, so the camera moves to
    // the right.
    for (float way = 20; way <= 200; way += 20) app.Move(pressed - Vec2(way, 0));
    app.Release();
    app.Run(1);
    EXPECT_GT(Camera::Main()->Object().Position().x, start + 1);
    EXPECT_FALSE(Place(1).CheckIsActive());
}

}  // namespace
}  // namespace Hub
