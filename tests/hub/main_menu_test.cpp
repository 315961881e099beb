/*
 * Starts the app from its boot scene or directly in the main menu, taps what a child or a parent
 * would tap and checks which scene, sound or window follows. The fixture for the start opens
 * nothing by itself, so a test can damage the save file, set the date or wish for a scene before
 * the boot scene runs. The fixture for the menu begins when the buttons have had time to arrive.
 * The seasonal one sets a day first and opens the menu afterwards. The last test tries a
 * decoration on a tiny scene of its own.
 */
#include "core/audio/audio_manager.h"
#include "core/player/player_manager.h"
#include "engine/device/save_file.h"
#include "engine/device/user_files.h"
#include "engine/draw/camera.h"
#include "engine/draw/drawable.h"
#include "engine/draw/screen.h"
#include "engine/figure/figure.h"
#include "engine/ui/image.h"
#include "engine/ui/popup.h"
#include "hub/boot/boot.h"
#include "hub/hub_globals.h"
#include "hub/launch/ways.h"
#include "hub/popups/parent_gate2.h"
#include "tests/hub/hub_app.h"

using namespace Engine;
using Player::PlayerManager;
using Tidewell::Audio::AudioGroup;
using Tidewell::Audio::AudioManager;

namespace Hub {

// From the first scene on, as when the app is started.
class Start : public testing::Test {
protected:
    // Loads the boot scene and lets frames pass until the main menu is the active one. Whatever
    // should influence the start has to be set before this call.
    void Begin() {
        const SceneLoad load = app.Load("hub_boot");
        app.RunUntil([&] { return app.IsActive("hub_main_menu"); });
    }
    bool IsSpeaking() { return AudioManager::Instance()->IsPlayingVO(); }
    HubApp app;
};

TEST_F(Start, LeadsToTheMenuWithinThreeSeconds) {
    // Taken before the boot scene is loaded, so the three seconds include booting and the arrival
    // of the pathway button at its full size.
    const double start = Clock::Now();
    Begin();
    app.RunUntil([&] { return app["Menu/Buttons/Pathway"].LocalScale().x >= 1; });
    EXPECT_LT(Clock::Now() - start, 3);
    EXPECT_EQ(HubGlobals::CurrentMenu(), HubGlobals::MenuType::Pathway);
    EXPECT_TRUE(AudioManager::Instance()->IsPlaying("audio/music/menu"));
}

TEST_F(Start, GreetsOnce) {
    Begin();
    app.Run(1.5f);
    EXPECT_TRUE(IsSpeaking());
    // Opens the menu a second time within the same run; the greeting belongs to the first time.
    app.Open("hub_main_menu");
    app.Run(1.5f);
    EXPECT_FALSE(IsSpeaking());
}

TEST_F(Start, TellsGrownUpsOnceThatNothingCanBeSaved) {
    const auto inTheWay = UserFiles::Folder() / ".save";  // where the next file would be written
    // The folder gets another one inside, because an empty folder could be removed as easily as a
    // file. This way writing to that place has to fail.
    std::filesystem::create_directories(inTheWay / "folder");
    // Announced ahead of the unlocking, since from there on there is something to save.
    app.ExpectError("in the save file save has failed");
    PlayerManager::Instance()->UnlockLetter("sh");
    Begin();
    app.Run(2);
    // Stops the test when no window has come, as the tap below needs one.
    ASSERT_TRUE(Scenes::FindFirst<Popup>());
    EXPECT_NE(app.Sounds().find("not_saved"), std::string::npos) << app.Sounds();
    app.Tap("unsaved/Window/Go on");
    app.Run(1);
    EXPECT_FALSE(Scenes::FindFirst<Popup>()) << "the child can play on";
    app.Open("hub_main_menu");
    app.Run(2);
    EXPECT_FALSE(Scenes::FindFirst<Popup>());

    std::filesystem::remove_all(inTheWay);
    // Nothing is unlocked again here. The letter was kept in memory while writing failed, and it
    // has to reach the file by itself within 30 seconds once the way is free.
    app.Run(30);
    EXPECT_NE(UserFiles::Read("save")->find("\"sh\""), std::string::npos) << "what was reached meanwhile";
}

// The mark says that there is something saved.
TEST_F(Start, KeepsProgressWhoseMarkIsDamaged) {
    // Plays a new start within the same process. The old player object has to be gone at once,
    // before the new one is made, so that the new one takes its progress from the file and not
    // from memory.
    const auto startWithTheFile = [this] {
        DestroyNow(&PlayerManager::Instance()->Object());
        AtStart::RunAll();
        app.Make("services/player");
    };
    PlayerManager::Instance()->UnlockLetter("sh");
    SaveFile().Write("Version", 1);
    std::string saved = *UserFiles::Read("save");
    const std::string_view mark = "\"Version\"";
    // Overwrites the nine characters of the mark, quotes included, with zeros. The length of the
    // file and everything around the mark stay as they were, so the progress itself can still be
    // found. The mark is sure to be in the text because it has just been written.
    std::fill_n(saved.begin() + long(saved.find(mark)), mark.size(), '\0');
    UserFiles::Write("save", saved);

    app.ExpectError("The save file save is damaged");
    startWithTheFile();
    Begin();
    // The start has put the mark back with its old value.
    EXPECT_EQ(SaveFile().Read<int>("Version"), 1);
    // A second start proves that the letter is in the file again and hasn't just survived in
    // memory.
    startWithTheFile();
    EXPECT_TRUE(PlayerManager::Instance()->IsLetterUnlocked("sh"));
}

// As `./play SCENE` does for whoever works on one. There the way back leads to the main menu.
TEST_F(Start, LeadsStraightIntoAWantedScene) {
    app.Build("hub_parents");
    // The wish has to be made before the boot scene is loaded, which is where it is looked up.
    Boot::StartIn("hub_parents");
    app.Load("hub_boot");
    app.RunUntil([&] { return app.IsActive("hub_parents"); });
    // The main menu hasn't been opened in this run, so the way back can't rely on returning to an
    // earlier scene.
    HubGlobals::BackToMenu(false);
    app.RunUntil([&] { return app.IsActive("hub_main_menu"); });
}

// Whatever the time of the year. A scene that lies over another one is opened with that one.
TEST_F(Start, LeadsStraightIntoAWantedSeason) {
    // A day in December would bring snow, so the wish for Easter has to win against the calendar.
    app.SetUtc(DateTime::At(2026, 12, 6));
    Boot::StartIn("hub_main_menu_easter");
    // The wished scene lies over the main menu, so it is still the main menu that becomes active.
    Begin();
    app.Run(1);
    EXPECT_TRUE(app.IsSeen("Scenery/Meadow/Easter/Egg 3"));
    EXPECT_TRUE(app["Scenery/Meadow/Tulip"].IsActive()) << "no snow";
}
TEST_F(Start, LeadsStraightIntoTheCalendar) {
    Boot::StartIn("Game-AdventCalendar");
    app.Load("hub_boot");
    // An active scene isn't enough here; the zoom in its hud has to be there as well.
    app.RunUntil([&] { return app.IsActive("Game-AdventCalendar") && app["Hud/Zoom"].IsActive(); });
}

// By its row in activity.json.
TEST_F(Start, LeadsStraightIntoAWantedActivity) {
    // One activity is played in a game and the other is a book, so the scene has to come from the
    // activity and can't be guessed from one kind.
    for (const auto& [activity, scene] : {std::pair{"magic_cat", "Game_WordMagic"}, {"story_cat", "EBook_CatCanNap"}}) {
        Boot::StartIn(activity);
        app.Load("hub_boot");
        app.RunUntil([&] { return app.IsActive(scene); });
    }
}

TEST_F(Start, BringsALetterToAGameThatIsOpenedAlone) {
    Boot::StartIn("Game_MeetTheLw");
    app.Load("hub_boot");
    app.RunUntil([&] { return app.IsActive("Game_MeetTheLw"); });
    app.Run(1);
    // No letter was chosen on the way here, yet the place for it must not stay empty.
    EXPECT_FALSE(app["Letterling"].Children().empty());
}

TEST_F(Start, LeadsOnWhenItIsItselfTheWantedScene) {
    Boot::StartIn("hub_boot");
    app.Load("hub_boot");
    // A boot scene that leads to itself could go round for ever. Counting to 400 frames lets that
    // end in a failed check instead of a test that never stops.
    for (int i = 0; i < 400 && !app.IsActive("hub_main_menu"); ++i) app.Frame();
    EXPECT_TRUE(app.IsActive("hub_main_menu"));
}

class Menu : public testing::Test {
protected:
    // The scene is already open when this runs, because members are set up before the body of a
    // constructor. The 2.5 seconds give the buttons time to arrive, so that they can be tapped.
    Menu() { app.Run(2.5f); }
    std::vector<ParentGate2*> Gates() { return Scenes::FindAll<ParentGate2>(); }
    bool HasMusic() { return AudioManager::Instance()->IsPlaying(AudioGroup::MUSIC); }
    HubApp app{"hub_main_menu"};
};

TEST_F(Menu, OpensWhatIsTapped) {
    struct Case {
        const char *button, *scene;
        HubGlobals::MenuType menu;
    };
    using enum HubGlobals::MenuType;
    // Four of the buttons open the same filter scene, and only the kind of menu tells them apart.
    // That is why both are compared.
    for (const auto& [button, scene, menu] :
         {Case{"Pathway", "hub_pathway_menu_LW_02", Pathway}, Case{"Videos", "hub_filter_menu", Videos},
          Case{"Stories", "hub_filter_menu", Stories}, Case{"Songs", "hub_filter_menu", Songs},
          Case{"Games", "hub_filter_menu", Games}, Case{"Stickers", "StickerBookActivity", Stickerbook},
          Case{"Painting", "PaintingActivity", Painting}}) {
        // Levels count from 0 and the scenes of the path from 1, so level 1 leads to the scene
        // that ends in 02.
        PlayerManager::Instance()->SetPathwayLevel(1);
        app.Build(scene);
        app.Tap("Menu/Buttons/" + std::string(button));
        EXPECT_EQ(HubGlobals::CurrentMenu(), menu) << button;
        EXPECT_FALSE(HasMusic()) << button;
        EXPECT_EQ(app.Place(), scene) << button;
        app.Open("hub_main_menu");
        // The buttons arrive anew each time the menu opens, and the next tap needs them in their
        // places.
        app.Run(2);
    }
}

TEST_F(Menu, StaysAsItIsWhenNothingIsBehindAButton) {
    for (const char* scene : {"hub_pathway_menu_LW_01", "hub_filter_menu", "PaintingActivity"}) app.TakeOut(scene);
    // Neither of the two buttons stands for this value, so it shows if a tap changes the current
    // menu before it is known that the scene exists.
    HubGlobals::SetCurrentMenu(HubGlobals::MenuType::Special);
    for (const char* button : {"Songs", "Painting"}) app.Tap("Menu/Buttons/" + std::string(button));
    EXPECT_EQ(app.Place(), "hub_main_menu");
    EXPECT_EQ(HubGlobals::CurrentMenu(), HubGlobals::MenuType::Special);
    EXPECT_TRUE(HasMusic());
    EXPECT_TRUE(app.HasLogged("There is no scene PaintingActivity"));
}

TEST_F(Menu, OpensOneGateForHastyFingers) {
    app.Run(1);
    app.Tap("Menu/Grown-ups");
    // The second tap comes before the first gate has had time to open fully, and it must not bring
    // another one.
    app.Tap("Menu/Grown-ups");
    ASSERT_EQ(Gates().size(), 1u);
    app.Run(0.3f);

    app.Tap("birth_year/Gate/Window/Close");
    app.Run(0.6f);
    EXPECT_TRUE(Gates().empty());
    EXPECT_TRUE(HasMusic());
    // Once the gate has closed, the button works again: what holds back a second gate must not
    // outlast the first.
    app.Tap("Menu/Grown-ups");
    EXPECT_EQ(Gates().size(), 1u);
}

TEST_F(Menu, LetsGrownUpsIn) {
    app.Run(1);
    app.Tap("Menu/Grown-ups");
    // The gate is looked up anew for each digit, so it has to stay until the fourth. After that it
    // decides by itself, without a button to confirm.
    for (const int digit : {1, 9, 8, 4}) Gates().front()->OnClickNumber(digit);
    app.Run(0.6f);
    EXPECT_TRUE(Gates().empty());
    EXPECT_EQ(app.Place(), "hub_parents");
}

// Whatever shape the window has, and while it changes: nothing that can be touched is cut off.
TEST_F(Menu, FitsIntoEveryWindow) {
    app.Run(1);
    // From 4:3 over 16:9 to 21:9, and then back to a small 4:3 window. The scene stays open all
    // the while, so the layout has to follow each change within one frame.
    for (const Vec2 size : {Vec2(1024, 768), Vec2(1280, 720), Vec2(2520, 1080), Vec2(600, 450)}) {
        Screen::Set(size, 160, {{0, 0}, size});
        app.Frame();
        for (const char* thing :
             {"Menu/Buttons/Videos/Face", "Menu/Buttons/Pathway/Face", "Menu/Buttons/Painting/Face",
              "Menu/Grown-ups/Face", "Scenery/Heavens/Sun/Face", "Scenery/Hill/A", "Scenery/Hill/C"}) {
            const Box seen = app.Get<Drawable>(thing).WorldBounds(), window = Camera::ViewOf(Camera::Main());
            // With its lower left and upper right corners in the view, the whole box is in it.
            EXPECT_TRUE(window.Contains(seen.min) && window.Contains(seen.max)) << thing << " at a width of " << size.x;
        }
    }
}

TEST_F(Menu, HasGroundFromSideToSide) {
    // At 3.6 to 1 this window is far wider than those above, where the widest is about 2.3 to 1.
    // The ground has to reach beyond both edges, or a gap would show at the side.
    Screen::Set({3600, 1000}, 160, {{0, 0}, {3600, 1000}});
    app.Frame();
    const Box window = Camera::ViewOf(Camera::Main());
    for (const std::string ground : {"Far/Hills", "Hill/Ground", "Meadow/Ground"}) {
        EXPECT_LT(app.Get<Drawable>("Scenery/" + ground + "/West").WorldBounds().min.x, window.min.x) << ground;
        EXPECT_GT(app.Get<Drawable>("Scenery/" + ground + "/East").WorldBounds().max.x, window.max.x) << ground;
    }
}

// The menu as the flags dress it up for a day of the year.
class SeasonalMenu : public testing::Test {
protected:
    // The order matters: the day is set first, the flags are made anew for that day, and then the
    // menu opens and is dressed by them.
    void OpenOn(DateTime day) {
        app.SetUtc(day);
        app.Make("services/remote_config");
        app.Open("hub_main_menu");
        app.Run(2.5f);
    }
    HubApp app;
};

TEST_F(SeasonalMenu, LiesUnderSnowInDecember) {
    OpenOn(DateTime::At(2026, 12, 6));
    EXPECT_EQ(app.Get<Image>("Scenery/Sky").picture->Key(), "winter/sky");
    EXPECT_FALSE(app["Scenery/Meadow/Tulip"].IsActive());
    EXPECT_EQ(app.Get<Figure>("Scenery/Hill/B").Shown("scarf"), "/winter/red/scarf");

    const SceneObject& snow = app["Scenery/Hill/Tree 1/Winter/Snow"];
    app.Tap("Scenery/Hill/Tree 1");
    app.Run(1);
    // The snow stays an object and merely shrinks to nothing, so the reference taken before the
    // tap still holds. Five seconds after the tap it lies there at full size again.
    EXPECT_EQ(snow.LocalScale().x, 0) << "it has slid off";
    app.Run(4);
    EXPECT_EQ(snow.LocalScale().x, 1);

    app.Build("hub_filter_menu");
    app.Tap("Menu/Buttons/Songs");
    EXPECT_EQ(app.Place(), "hub_filter_menu") << "no snow is in the way";
    // The winter scene lies over the menu and has to leave together with it, so a single scene
    // remains.
    EXPECT_EQ(Scenes::Loaded().size(), 1u);
}

TEST_F(SeasonalMenu, HidesEggsAtEaster) {
    // This is Easter Sunday of that year.
    OpenOn(DateTime::At(2027, 3, 28));
    EXPECT_TRUE(app["Scenery/Meadow/Tulip"].IsActive());
    const SceneObject& guest = app["Scenery/Meadow/Easter/Egg 3/Egg/Guest"];
    // The height at rest is remembered, as the guest is measured by how far it rises: more than
    // 0.2 units after 1.5 seconds.
    const float home = guest.LocalPosition().y;
    app.Tap("Scenery/Meadow/Easter/Egg 3");
    app.Run(1.5f);
    EXPECT_GT(guest.LocalPosition().y, home + 0.2f);
}

TEST(Decoration, LeavesTheSceneAsItWas) {
    TestApp app(R"({ "children": { "Garden": { "children": { "Tree": {}, "Tulip": {} } } } })");
    // The child is named by a path into the other scene. What it holds is hung under the tree
    // there, inside an object named after the decoration, which gives "Garden/Tree/Winter/Snow".
    app.Put("scenes", "winter", R"({ "children": { "Winter": { "Hub.Decoration": { "hides": ["Garden/Tulip"] },
        "children": { "Garden/Tree": { "children": { "Snow": {} } } } } } })");
    const SceneLoad load = Scenes::Load("winter", SceneMode::Additive);
    app.RunUntil([&] { return load.Result(); });
    EXPECT_TRUE(app["Garden/Tree/Winter/Snow"].IsActive());
    EXPECT_FALSE(app["Garden/Tulip"].IsActive());
    // Unloading has to undo both halves: the snow under the tree goes, although it hangs in the
    // other scene, and the tulip that was hidden comes back.
    Scenes::Unload(load);
    app.Frame(2);
    EXPECT_TRUE(app["Garden/Tree"].Children().empty());
    EXPECT_TRUE(app["Garden/Tulip"].IsActive());
}

}  // namespace Hub
