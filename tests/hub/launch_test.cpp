/*
 * Follows a child out of the menus into a game or a story and back, including the cases where the
 * target, the way back or the internet is missing. The managers are services that the app creates,
 * and they carry the chosen activity, its letter and its level from one scene to the next. Leaving
 * and finishing both lead to the current menu, but they differ in what they mark as done. When a
 * launch can't happen, the earlier state has to remain, or a popup has to say why.
 */
#include "core/audio/audio_manager.h"
#include "core/loading/loading_screen.h"
#include "engine/net/network.h"
#include "engine/ui/button.h"
#include "engine/ui/rect.h"
#include "hub/launch/load_game_manager.h"
#include "hub/launch/load_story_manager.h"
#include "hub/launch/ways.h"
#include "hub/popups/offline_popup.h"
#include "tests/hub/hub_app.h"

using namespace Engine;

namespace Hub {

class Launches : public testing::Test {
protected:
    // The letters are JSON text, quotes included, that is set between the brackets; an empty
    // string gives an empty list.
    ActivityConfig& Game(const std::string& letters) {
        app.Put("data", "game",
                R"({ "Hub.ActivityConfigGame": { "_activityType": "Game", "_name": "Wordle", "_level": 3,
            "_pathFull": "Game_Wordle", "_featuredLetters": [)" +
                    letters + "] } }");
        return *Content::Find<ActivityConfig>("game");
    }
    HubApp app;
    // The service exists once the app has been constructed, so app must stay declared before this
    // reference.
    LoadGameManager& games = *LoadGameManager::Instance();
};

TEST_F(Launches, TakeTheChildIntoAGameAndBack) {
    for (const char* scene : {"Game_Wordle", "hub_pathway_menu_LW_01"}) app.Build(scene);
    ActivityConfig& game = Game(R"("sh", "ch")");
    for (const bool isFinished : {true, false}) {
        // The mark for a completed activity is static. Without the reset, the round that only
        // exits would still see it from the round that finished.
        HubGlobals::ResetActivityCompleted();
        games.LoadGame(game, HubGlobals::MenuType::Pathway);
        EXPECT_EQ(app.Place(), "Game_Wordle");
        EXPECT_EQ(games.Config.Get(), &game);
        // Of several featured letters the first is taken, so "sh", "ch" gives "sh".
        EXPECT_EQ(games.Character, "sh");
        EXPECT_EQ(games.Level, 3);
        EXPECT_TRUE(game.Viewed());

        if (isFinished) games.Finished();
        else games.Exit();
        EXPECT_EQ(app.Place(), "hub_pathway_menu_LW_01");
        EXPECT_EQ(HubGlobals::IsActivityComplete(), isFinished);
        // Going on to the next activity depends on the return to the pathway, not on whether the
        // game was finished.
        EXPECT_TRUE(HubGlobals::ProceedToNextActivity());
    }
}

TEST_F(Launches, StartWithTheFirstLetterWhenNoneIsFeatured) {
    app.Build("Game_Wordle");
    games.LoadGame(Game(""), HubGlobals::MenuType::Pathway);
    EXPECT_EQ(games.Character, "a");
}

TEST_F(Launches, ChangeNothingForAGameThatIsMissing) {
    app.TakeOut("Game_Wordle");
    ActivityConfig& game = Game(R"("sh")");
    games.LoadGame(game, HubGlobals::MenuType::Games);
    EXPECT_EQ(app.Place(), "test");
    EXPECT_FALSE(games.Config);
    EXPECT_FALSE(game.Viewed());
    // Games was asked for, but the menu changes just when the launch succeeds, so Pathway from
    // before is still set.
    EXPECT_EQ(HubGlobals::CurrentMenu(), HubGlobals::MenuType::Pathway);
}

TEST_F(Launches, LeaveAGameAsItIsWhenThereIsNoWayBack) {
    app.TakeOut("hub_main_menu");
    Tidewell::Audio::AudioManager::Instance()->PlayMusic("audio/music/menu");
    app.Run(0.5f);
    const std::string sounds = app.Sounds();
    EXPECT_NE(sounds, "");
    // Special leads back to the main menu, which has been taken out above. Finished then has
    // nowhere to go and must keep the scene, the music and both flags as they were.
    HubGlobals::SetCurrentMenu(HubGlobals::MenuType::Special);
    games.Finished();
    EXPECT_EQ(app.Place(), "test");
    EXPECT_EQ(app.Sounds(), sounds);
    EXPECT_FALSE(HubGlobals::ProceedToNextActivity() || HubGlobals::IsActivityComplete());
}

TEST_F(Launches, MeetACharacter) {
    app.Build("Game_MeetTheLw");
    games.Start(HubGlobals::LoadMeetTheDuruzivovazGame("qu"));
    // The game is started in steps over time: the letter isn't set yet after 0.2 seconds, but it
    // is after 0.4.
    app.Run(0.2f);
    EXPECT_NE(games.Character, "qu");
    app.Run(0.2f);
    EXPECT_EQ(games.Character, "qu");
    EXPECT_EQ(app.Place(), "Game_MeetTheLw");
}

TEST(Stories, CountAsViewedWhenTheyHaveBeenReadToTheirEnd) {
    HubApp app;
    const auto story = Content::Find<ActivityConfig>("activities/story_cat");
    LoadStoryManager& stories = *LoadStoryManager::Instance();
    HubGlobals::SetCurrentMenu(HubGlobals::MenuType::Stories);
    // The unread round comes first, so that a view counted in the other round can't affect its
    // result.
    for (const bool isRead : {false, true}) {
        ASSERT_TRUE(stories.LoadStory(*story, HubGlobals::MenuType::Stories));
        EXPECT_EQ(app.Place(), "EBook_CatCanNap");
        if (isRead) stories.HasBeenRead();
        stories.Exit();
        EXPECT_EQ(app.Place(), "hub_filter_menu");
        EXPECT_EQ(story->Viewed(), isRead);
    }
}

TEST(Stories, HaveTheirTitleInTheirScene) {
    // Each word gets a capital and the blanks go, while other letters stay as they are: "THE BIG
    // Dog" becomes "THEBIGDog". A hyphen or an opening quote also starts a word, as in
    // "Well-Read", but the apostrophe in "cat's" doesn't. Curly quotes follow the same rule as
    // straight ones.
    for (const auto& [title, name] : {std::pair{"On a log", "OnALog"},
                                      {"it is a hat", "ItIsAHat"},
                                      {"THE BIG Dog", "THEBIGDog"},
                                      {"the well-read \"odd\" cat's hat", "TheWell-Read\"Odd\"Cat'sHat"},
                                      {"the “odd” cat’s ‘hat’", "The“Odd”Cat’s‘Hat’"}}) {
        const std::string book(name);
        EXPECT_EQ(LoadStoryManager::SceneOf(title), "Assets/_App/EBooks/Books/" + book + "/EBook_" + book);
    }
}

class NoInternet : public testing::Test {
protected:
    OfflinePopup* Popup() { return Scenes::FindFirst<OfflinePopup>(); }
    HubApp app;
};

TEST_F(NoInternet, IsSaidWhenAStoryCantBeFetched) {
    // The loading screen is made first, because the test reads it through LoadingScreen::Instance.
    // It shows as soon as the story is asked for and must be gone when the popup comes, or it
    // would cover it.
    SceneObject::Create("Overlay").Add<LoadingScreen>();
    app.ExpectError("can't be loaded");
    LoadStoryManager::Instance()->LoadStory("on a log", 0, HubGlobals::MenuType::Stories);
    EXPECT_TRUE(LoadingScreen::Instance->Object().IsActive());
    app.Run(0.5f);
    EXPECT_FALSE(LoadingScreen::Instance->Object().IsActive());
    ASSERT_TRUE(Popup());

    app.Tap("Modal - Offline Popup wCanvas/Window/Buttons/Continue");
    app.Run(0.8f);
    // The popup takes about a second to leave: it still exists after 0.8 seconds and is gone after
    // 1.2.
    EXPECT_TRUE(Scenes::FindFirst<OfflinePopup>(true));
    app.Run(0.4f);
    EXPECT_FALSE(Scenes::FindFirst<OfflinePopup>(true));
}

TEST_F(NoInternet, LetsAParentTryAgainUntilThereIsSome) {
    // The notice puts its popup into the canvas, which is why the paths below start with
    // "Canvas/offline". Here the child can't dismiss it, so just the button for another try is
    // offered.
    app.Put("scenes", "videos", R"({ "children": { "Canvas": { "Canvas": {} }, "Notice": { "Hub.MenuNotInternet": {
        "_canvasStatic": "/Canvas", "_modalOfflinePopupPrefab": "popup/offline" } } } })");
    Network::SetReach(Reachability::None);
    app.Open("videos");
    app.Run(0.5f);
    ASSERT_TRUE(Popup());
    EXPECT_FALSE(app["Canvas/offline/Window/Buttons/Continue"].IsActive());
    EXPECT_FALSE(app["Canvas/offline/Window/Close"].IsActive());
    // Even a direct call to close must leave this popup standing while there is no internet.
    Popup()->UE_CloseWindow();
    EXPECT_EQ(app.Get<Rect>("Canvas/offline/Shade").Size(), Vec2(1920, 1080));  // keeps touches from the menu

    app.Tap("Canvas/offline/Window/Buttons/Retry");
    EXPECT_TRUE(app["Canvas/offline/Window/Wheel"].IsActive());
    // The wheel turns while the connection is tried; with reach still at None it stops and the
    // popup stays.
    app.Run(0.6f);
    EXPECT_FALSE(app["Canvas/offline/Window/Wheel"].IsActive());
    EXPECT_TRUE(Popup());

    Network::SetReach(Reachability::Local);
    app.Tap("Canvas/offline/Window/Buttons/Retry");
    app.Run(0.8f);
    EXPECT_FALSE(Popup());
    // The reach is static, so it is set back to its default for the tests that run after this one.
    Network::SetReach({});
}

}  // namespace Hub
