/*
 * Opens the category menu as a child would and follows what its pictures lead to: a game, a story,
 * a song, a film or the way back. The fixture sets the current menu first and then opens the one
 * scene that serves all categories, so the same scene shows different lists. Most tests then tap
 * the first picture and look at the scene they end up in, at the music and at the mark for known
 * activities. Scenes are taken out or built to try both the missing and the present target.
 */
#include "core/audio/audio_manager.h"
#include "engine/draw/camera.h"
#include "engine/draw/view_plane.h"
#include "engine/input/touches.h"
#include "engine/ui/scroll_view.h"
#include "hub/filter/filter_menu_manager.h"
#include "hub/launch/load_game_manager.h"
#include "hub/launch/load_story_manager.h"
#include "tests/hub/hub_app.h"

using namespace Engine;
using Tidewell::Audio::AudioGroup;
using Tidewell::Audio::AudioManager;
using MenuType = Hub::HubGlobals::MenuType;

namespace Hub {

class CategoryMenu : public testing::Test {
protected:
    // The menu type has to be set before the scene opens, because the scene is the same for each
    // category. The second that follows lets the rows fill before a test looks at them.
    void Open(MenuType menu) {
        HubGlobals::SetCurrentMenu(menu);
        app.Open("hub_filter_menu");
        app.Run(1);
    }
    // How many pictures each row shows.
    std::string Rows() {
        // Each active row adds its count and a hidden one adds nothing. Rows with 2 pictures, none
        // (hidden) and 1 picture give "21"; an empty row that stayed active would show up as a 0
        // in between.
        std::string counts;
        for (const char* row : {"1", "2", "3", "4", "5"}) {
            const SceneObject& object = app["Menu/List/Rows/" + std::string(row)];
            if (object.IsActive()) counts += std::to_string(object.GetAllInChildren<FilterMenuContentButton>().size());
        }
        return counts;
    }
    SceneObject& FirstButton() { return app["Menu/List/Rows/1"].GetInChildren<FilterMenuContentButton>()->Object(); }
    // Path() begins with the scene's name, while Tap takes a path within the scene, so that
    // beginning is cut off.
    void TapFirst() { app.Tap(FirstButton().Path().substr(std::string("/hub_filter_menu/").size())); }
    bool HasMusic() { return AudioManager::Instance()->IsPlaying(AudioGroup::MUSIC); }
    HubApp app;
};

TEST_F(CategoryMenu, ShowsWhatThereIsOfEach) {
    struct Case {
        MenuType menu;
        const char *list, *sign, *voice;
    };
    for (const auto& [menu, list, sign, voice] : {Case{MenuType::Games, "games", "Games", "choose_game"},
                                                  Case{MenuType::Stories, "stories", "Stories", "choose_story"},
                                                  Case{MenuType::Songs, "songs", "Songs", "choose_song"},
                                                  Case{MenuType::Videos, "videos", "Videos", "choose_film"}}) {
        app.Put("data", std::string("category/") + list, R"({ "Hub.FilterActivityList": {
            "_activityList00": ["activities/magic_cat", "activities/magic_fox"],
            "_activityList02": ["activities/hunt_cat"] } })");
        Open(menu);
        EXPECT_EQ(Rows(), "21") << sign;
        EXPECT_TRUE(app["Menu/List/Rows/Ridge/Sign/" + std::string(sign)].IsActive());
        EXPECT_FALSE(app["Menu/Loading"].IsActive());
        // The voice is looked for 1.4 seconds after the menu has opened, because Open has already
        // run one second.
        app.Run(0.4f);
        EXPECT_NE(app.Sounds().find(voice), std::string::npos) << app.Sounds();
    }
}

TEST_F(CategoryMenu, OpensAGameAndMarksItAsKnown) {
    // With the scene gone the tap must leave everything as it was: same place, music still
    // playing, picture not marked.
    app.TakeOut("Game_WordMagic");
    Open(MenuType::Games);
    // The button is looked up at each call, because the menu is left and entered again between the
    // checks and an older reference would belong to the scene before.
    const auto isKnown = [&] { return FirstButton().Find("Known")->IsActive(); };
    TapFirst();
    EXPECT_EQ(app.Place(), "hub_filter_menu") << "there is no such game";
    EXPECT_TRUE(HasMusic());
    EXPECT_FALSE(isKnown());

    app.Build("Game_WordMagic");
    TapFirst();
    EXPECT_EQ(app.Place(), "Game_WordMagic");
    EXPECT_EQ(LoadGameManager::Instance()->Character, "c");
    LoadGameManager::Instance()->Exit();
    EXPECT_EQ(app.Place(), "hub_filter_menu");
    app.Run(1);
    EXPECT_TRUE(isKnown());
}

TEST_F(CategoryMenu, OpensAStory) {
    const std::string scene = LoadStoryManager::SceneOf("cat can nap");
    app.TakeOut(scene);
    Open(MenuType::Stories);
    TapFirst();
    EXPECT_EQ(app.Place(), "hub_filter_menu");
    EXPECT_TRUE(HasMusic());
    app.Build(scene);
    TapFirst();
    EXPECT_EQ(app.Place(), "EBook_CatCanNap");
}

// The book would open a moment later, and the film would be heard behind the loading screen.
TEST_F(CategoryMenu, LeadsBackAlsoWhenAStoryOrAFilmIsTappedAtOnce) {
    app.Make("loading/screen");
    for (const MenuType menu : {MenuType::Stories, MenuType::Videos}) {
        Open(menu);
        const Vec2 back = app.ScreenPoint("Menu/Back");
        // Both points are worked out before the first touch, so both fingers can land within one
        // frame.
        const Vec2 chosen = ScreenAt(Camera::MainFor(FirstButton()), FirstButton().Position());
        // Two fingers go down in one frame and up in the next, the picture's before that of the
        // way back. Both taps are therefore complete together, and the way back has to win.
        for (const auto kind : {SystemEvent::Kind::FingerDown, SystemEvent::Kind::FingerUp}) {
            Touches::Take({kind, chosen, 1, 0, {}});
            Touches::Take({kind, back, 2, 0, {}});
            app.Frame();
        }
        app.Run(0.5f);
        EXPECT_FALSE(app["Films/Film"].IsActive());
        // Altogether three seconds pass, so that a story or film which starts late would still be
        // noticed.
        app.Run(2.5f);
        EXPECT_EQ(app.Place(), "hub_main_menu");
    }
}

TEST_F(CategoryMenu, PlaysASongOverItself) {
    Open(MenuType::Songs);
    TapFirst();
    app.Run(1);
    EXPECT_EQ(app.Place(), "hub_filter_menu");
    EXPECT_TRUE(app.IsSeen("Films/Choice/Buttons/Words"));
    // The song's choice lies over the menu without a change of scene, so the menu's music has to
    // stop by itself and come back after closing.
    EXPECT_FALSE(HasMusic());
    app.Tap("Films/Choice/Close");
    app.Run(1);
    EXPECT_FALSE(app.IsSeen("Films/Choice/Buttons/Words"));
    EXPECT_TRUE(HasMusic());
    EXPECT_TRUE(FirstButton().Find("Known")->IsActive());
    EXPECT_EQ(FirstButton().LocalScale(), Vec3::One) << "it shrinks with each film";
}

TEST_F(CategoryMenu, DoesntTalkIntoWhatHasBeenChosen) {
    HubGlobals::SetCurrentMenu(MenuType::Songs);
    // The fixture's Open isn't used, since its full second would leave too little time to tap
    // before the voice begins.
    app.Open("hub_filter_menu");
    app.Run(0.3f);
    TapFirst();
    // 40 frames of 0.05 seconds cover two seconds, well past the moment when the voice is heard in
    // an untouched menu.
    for (int i = 0; i < 40; ++i, app.Frame()) {
        EXPECT_EQ(app.Sounds().find("choose_song"), std::string::npos) << app.Sounds();
    }
}

TEST_F(CategoryMenu, ScrollsToItsLastRowAndLeadsBack) {
    Open(MenuType::Games);
    EXPECT_FALSE(app.IsSeen("Menu/List/Rows/5/Top"));
    // Position 0 is the lower end of the list, which brings the last row into view.
    app.Get<ScrollView>("Menu/List").SetVerticalPosition(0);
    app.Frame();
    EXPECT_TRUE(app.IsSeen("Menu/List/Rows/5/Top"));
    app.Tap("Menu/Back");
    EXPECT_EQ(app.Place(), "hub_main_menu");
}

TEST_F(CategoryMenu, StaysUsableWithoutItsContent) {
    // The entry exists but holds another type than the Hub.FilterActivityList used above, so the
    // menu finds no list it can show.
    app.Put("data", "category/games", R"({ "Hub.ActivityList": {} })");
    // The error has to be announced before the menu opens, as an unexpected one fails the test.
    // The loading sign then stays, and the way back must still work.
    app.ExpectError("The menu stays empty");
    Open(MenuType::Games);
    EXPECT_TRUE(app["Menu/Loading"].IsActive());
    app.Tap("Menu/Back");
    EXPECT_EQ(app.Place(), "hub_main_menu");
}

}  // namespace Hub
