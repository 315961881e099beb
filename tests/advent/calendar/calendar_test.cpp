/*
 * Plays whole visits in the running app: a test sets the saved progress, opens the calendar, taps
 * and lets time pass, then looks at the state, the view, the sounds and the loaded scenes. OpenOn
 * stops as soon as loading is over, while a greeting may still run; OpenAndGreet goes on until the
 * child has control. A tap on an open window leads through WindowTransitionOut to the house, and
 * ReturnFromHouse leads back to UserControl.
 */
#include "advent/calendar/calendar.h"

#include "advent/calendar/house_visit.h"
#include "advent/calendar/window/window_view.h"
#include "advent/presentation/camera/camera_control.h"
#include "advent/presentation/camera/camera_fit.h"
#include "advent/rooms/activity_room.h"
#include "advent/season/analytics.h"
#include "advent/season/remote/dev_mode.h"
#include "engine/data/content.h"
#include "engine/draw/screen.h"
#include "tests/advent/calendar/calendar_app.h"
#include "tests/advent/house/house_visit.h"

namespace TC::World::Game::AdventCalendar {
namespace {

using namespace Engine;
using Tidewell::VorUziv::Core::GameEvents::GameEvent_Void;

// The calendar as a child finds it on a day of December, with its own finger.
class CalendarVisit : public testing::Test {
protected:
    CalendarVisit() {
        AdventAnalytics::SetSink([this](const std::string& event, const std::string&, const std::string& value) {
            told += event + " " + value + "\n";
        });
    }
    // The sink writes to a member of this fixture, and that string is destroyed before the app, so
    // it is taken away first.
    ~CalendarVisit() override { AdventAnalytics::SetSink({}); }

    void OpenOn(int day) {
        // Saved before the scene opens, so that the calendar already finds the day while it loads.
        app.Progress().GE_SaveHwmServer(day);
        app.Make("loading/screen");
        app.Open("AdventHost");
        // Without the scene the state is "no calendar", which is not "LoadData" either, so the
        // scene has to be asked for as well.
        app.WaitFor([this] { return Scenes::Find("Game-AdventCalendar") && app.State() != "LoadData"; });
    }
    void OpenAndGreet(int day) {
        OpenOn(day);
        app.WaitFor("UserControl");
        app.Run(0.5f);
    }
    // Half the height of what the camera shows: a smaller number is a closer view.
    float View() { return app.Calendar().CameraControl().CurrentHalfHeight(); }
    bool Hears(std::string_view sound) const { return app.Sounds().find(sound) != std::string::npos; }

    CalendarApp app;
    std::string told;  // to the app
};

TEST_F(CalendarVisit, TheFirstOneShowsTodaysWindowFromCloseBy) {
    OpenOn(5);
    // The view starts 1.4 times closer than the one that shows the whole calendar.
    EXPECT_NEAR(View(), app.Calendar().FitHalfHeight() / 1.4f, 0.01f);
    app.Frame();
    EXPECT_TRUE(Hears("welcome"));
    // The greeting still runs after 2.6 s and is over half a second later, with the view back at
    // its full size.
    app.Run(2.6f);
    EXPECT_EQ(app.State(), "Intro");
    app.Run(0.5f);
    EXPECT_EQ(app.State(), "UserControl");
    EXPECT_NEAR(View(), app.Calendar().FitHalfHeight(), 0.01f);
    app.WaitFor([this] { return Hears("tap_window"); });
    // The whole text is compared, so a second event, or the same one told twice, would fail here.
    EXPECT_EQ(told, "advent_calendar_opened 5\n");
}

TEST_F(CalendarVisit, ATapEndsTheGreeting) {
    OpenOn(3);
    // Window 2 is open on day 3, yet this tap only ends the greeting: the state becomes
    // UserControl and not WindowTransitionOut.
    app.Tap(app.Window(2));
    app.Run(0.15f);
    EXPECT_EQ(app.State(), "UserControl");
    EXPECT_NEAR(View(), app.Calendar().FitHalfHeight(), 0.01f);
}

TEST_F(CalendarVisit, ClosedWindowsRattleAndTheSnowSparkles) {
    OpenAndGreet(5);
    app.Tap(app.Window(6));
    app.Run(0.2f);
    EXPECT_TRUE(Hears("boing")) << app.Sounds();
    EXPECT_TRUE(Hears("locked")) << app.Sounds();
    EXPECT_EQ(app.State(), "UserControl");
    // A place beside the windows: the touch leaves one effect there, which removes itself within
    // two seconds.
    app.Press(Vec2{640, 700});
    app.Release();
    EXPECT_EQ(app["/Game-AdventCalendar/World/Effects"].Children().size(), 1u);
    app.Run(2);
    EXPECT_EQ(app["/Game-AdventCalendar/World/Effects"].Children().size(), 0u);
}

// The letter in front of the house belongs to the app, the narrator to the advent.
TEST_F(CalendarVisit, OneSpeaksAtATime) {
    const std::string letter = "/Game-AdventCalendar/World/Front/In front/A";
    const auto expectOneVoice = [&] {
        const std::string sounds = app.Sounds();
        // The first and the last voice are the same one, or there is none at all.
        EXPECT_EQ(sounds.find("voice/"), sounds.rfind("voice/")) << sounds;
    };
    OpenOn(5);
    for (const char* line : {"welcome", "tap_window"}) {
        app.WaitFor([&] { return Hears(line); }, 5);
        // The letter is tapped again and again for as long as the narrator's line lasts, and must
        // not add a second voice.
        for (; Hears(line); app.Run(0.2f)) {
            app.Tap(letter);
            expectOneVoice();
        }
    }
    // Now that the narrator is silent the letter may speak, until the locked window 6 makes the
    // narrator take over.
    app.Tap(letter);
    app.WaitFor([&] { return Hears("letters/a"); }, 2);
    app.Tap(app.Window(6));
    app.WaitFor([&] { return Hears("locked"); }, 2);
    expectOneVoice();
}

TEST_F(CalendarVisit, WhoDoesNothingIsShownTodaysWindow) {
    app.Progress().GE_SaveDayCompleted(1);
    OpenAndGreet(5);
    const std::string hand = "/Game-AdventCalendar/World/Hand";
    // The idle schedule asks for the pulse after 10 s and for the hand after 30 s. The first wait
    // ends while the window swells, when the hand must not be there yet.
    app.WaitFor([&] { return app[app.Window(5)].LocalScale().x > 1.05f; }, 20);
    EXPECT_FALSE(app.IsSeen(hand));
    app.WaitFor([&] { return app.IsSeen(hand); }, 25);
    // A touch that hits no window is enough to send the hand away.
    app.Press(Vec2{640, 700});
    app.Release();
    app.Run(0.3f);
    EXPECT_FALSE(app.IsSeen(hand));
}

// From the tap on the window to the bauble that hangs in it.
TEST_F(CalendarVisit, ADayIsPlayedAndItsBaubleHangsInTheWindow) {
    OpenAndGreet(1);
    app.Tap(app.Window(1));
    EXPECT_EQ(app.State(), "WindowTransitionOut");
    // The opening is saved with the tap, before the house has loaded.
    EXPECT_TRUE(app.Progress().HasOpenedWindow(1));
    // The window's object goes inactive when the house has taken the calendar's place, so both are
    // needed before the play can begin.
    app.WaitFor([&] { return app.House() && app.House()->CurrentActivity() && !app[app.Window(1)].IsActive(); });
    app.Run(5);
    // Each round does what the hint shows and gives the room a second to react. The limit of 30
    // ends the test if the activity is never solved.
    for (int tries = 0; !app.House()->CurrentActivity()->IsSolved() && tries < 30; ++tries) {
        FollowHint(app, *app.House());
        app.Run(1);
    }
    EXPECT_TRUE(app.House()->CurrentActivity()->IsSolved());
    app.WaitFor("ReturnFromHouse");
    // The day is kept while the child comes back, for the bauble to be revealed, and is 0 again
    // once the child has control.
    EXPECT_EQ(app.Calendar().GameData().LastCompletedDay, 1);
    app.WaitFor("UserControl");
    EXPECT_EQ(app.Calendar().GameData().LastCompletedDay, 0);
    EXPECT_TRUE(Hears("day_complete")) << app.Sounds();
    EXPECT_TRUE(app.IsSeen(app.Window(1) + "/Hanger/Item"));
    EXPECT_FALSE(app.House());
}

TEST_F(CalendarVisit, ADayMayBeLeftHalfway) {
    OpenAndGreet(1);
    app.Tap(app.Window(1));
    // The activity is not asked for here, since the child leaves without playing it.
    app.WaitFor([&] { return app.House() && !app[app.Window(1)].IsActive(); });
    app.Run(6);
    app.Tap("/Game-AdventHouse/Hud/Calendar");
    app.WaitFor("UserControl");
    app.Run(1);
    EXPECT_FALSE(app.House());
    // An opened window without a finished activity stays Unlocked and shows no bauble.
    EXPECT_EQ(app.Calendar().WindowForDay(1)->State(), AdventWindowState::Unlocked);
    EXPECT_FALSE(app.IsSeen(app.Window(1) + "/Hanger/Item"));
}

TEST_F(CalendarVisit, TheWholeHouseIsVisitedByItsButton) {
    // All days are saved as completed but the house is not unlocked, as if the app had been closed
    // in between. Opening the calendar makes up for it.
    for (const int day : HouseVisit::Days(24)) app.Progress().GE_SaveDayCompleted(day);
    OpenAndGreet(24);
    EXPECT_TRUE(app.Progress().houseUnlocked()) << "the app was closed before the finale";
    EXPECT_TRUE(app.HasLogged("24 days completed but the house was never unlocked"));
    // The unlocking is told before everything else, the opening of the calendar included.
    EXPECT_TRUE(told.starts_with("advent_house_unlocked ")) << told;
    app.Tap("/Game-AdventCalendar/Hud/House");
    // No window was chosen, so there is no day to play and the house is entered for roaming.
    EXPECT_EQ(app.Calendar().GameData().SelectedDay, 0);
    EXPECT_EQ(app.Calendar().GameData().HouseEntryMode, AdventHouseEntryMode::FreeRoam);
    app.WaitFor([&] { return app.House() && !app[app.Window(1)].IsActive(); });
    app.Run(2);
    // Raised directly, in place of a tap in the house: the calendar listens to this event to come
    // back.
    Content::Find<GameEvent_Void>("advent/events/Advent-HouseClosed")->Raise();
    app.WaitFor("UserControl");
    EXPECT_FALSE(app.House());
}

TEST_F(CalendarVisit, AHouseThatNeverComesIsNotWaitedForTwice) {
    OpenAndGreet(7);
    // With the scene gone the load cannot finish and the house never reports that it is ready.
    app.TakeOut("Game-AdventHouse");
    app.ExpectError("Game-AdventHouse");
    app.Tap(app.Window(7));
    // Long enough for the way in, the wait for the house and the way back.
    app.Run(18.5f);
    EXPECT_TRUE(app.HasLogged("Advent-HouseReady did not arrive in time: back to the calendar"));
    EXPECT_EQ(app.State(), "UserControl");
    // The first load is still pending, so this tap is turned down within 3 s and does not wait for
    // the full time again.
    app.Tap(app.Window(6));
    app.Run(3);
    EXPECT_TRUE(app.HasLogged("An earlier house load is still pending: back to the calendar"));
    EXPECT_EQ(app.State(), "UserControl");
    app.Run(float(AdventHouseVisit::ABANDONED_HOUSE_RETRY_SECONDS));
    app.Tap(app.Window(6));
    app.Run(3);
    // After the pause a new attempt is allowed. It is still waiting for the house at this moment,
    // hence this state.
    EXPECT_EQ(app.State(), "WindowTransitionOut") << "it may try again";
}

TEST_F(CalendarVisit, ADamagedHouseSendsTheChildBack) {
    OpenAndGreet(7);
    // The stage names an audio bus that does not exist. Both errors are expected: one for the
    // name, one for the use of the bus that is missing.
    app.Put("scenes", "Game-AdventHouse", R"({ "template": "advent/house", "AdventStage": { "audioBus": "lost" } })");
    app.ExpectError(R"(AdventStage.audioBus: there is no "lost" in data)");
    app.ExpectError(R"(there is no "audioBus" here, and it was used)");
    app.Tap(app.Window(7));
    app.Run(20);
    EXPECT_EQ(app.State(), "UserControl");
}

// Such a house would lie white over the calendar, and take every touch.
TEST_F(CalendarVisit, AHouseThatNeverGetsReadyIsSentAway) {
    // This house does load, unlike one that was taken out, but it never raises Advent-HouseReady.
    app.Build("Game-AdventHouse");
    OpenAndGreet(7);
    app.Tap(app.Window(7));
    app.Run(3);
    EXPECT_TRUE(Scenes::Find("Game-AdventHouse"));
    app.WaitFor("UserControl");
    EXPECT_FALSE(Scenes::Find("Game-AdventHouse"));

    // The signal comes after the calendar has given up. It must be logged and must not move the
    // calendar out of UserControl.
    Content::Find<GameEvent_Void>("advent/events/Advent-HouseReady")->Raise();
    EXPECT_TRUE(app.HasLogged("A house arrived that the calendar is no longer waiting for: unloading it"));
    EXPECT_EQ(app.State(), "UserControl");

    // The earlier load did finish, so there is no pause to sit out and the scene is loaded again
    // at once.
    app.Tap(app.Window(6));
    app.Run(3);
    EXPECT_TRUE(Scenes::Find("Game-AdventHouse")) << "the next window may be luckier";
}

TEST_F(CalendarVisit, ANewDayIsAnnounced) {
    // An earlier window was opened, so this is not the first session, and day 9 is new.
    app.Progress().GE_SaveWindowOpened(8);
    OpenOn(9);
    app.Frame();
    // Exactly one of the two lines is spoken; which one is left to chance.
    EXPECT_NE(Hears("new_window"), Hears("welcome")) << app.Sounds();
    app.Run(8);
    // The help button gives the line about the new window whichever greeting was chosen.
    app.Tap("/Game-AdventCalendar/Hud/Help");
    app.Run(0.3f);
    EXPECT_TRUE(Hears("new_window")) << app.Sounds();
}

// The lid is closed in the evening, before the calendar or in a room behind it. A server was heard some time ago.
TEST_F(CalendarVisit, TheNextWindowIsOpenInTheMorning) {
    app.SetUtc(DateTime::At(2026, 12, 5, 20));
    // Both times are the same instant, so the server and the device agree and later days follow
    // from the clock.
    app.Progress().SaveServerAnchor(Clock::UtcNow().ticks, Clock::UtcNow().ticks);
    OpenAndGreet(5);
    EXPECT_EQ(app.Calendar().WindowForDay(6)->State(), AdventWindowState::Locked);
    // From 20:00 on the 5th to 8:00 on the 6th.
    app.Sleep(12 * 3600);
    app.Frame(2);
    EXPECT_TRUE(app.Calendar().WindowForDay(6)->IsToday());

    app.Tap(app.Window(6));
    app.WaitFor([&] { return app.House() && !app[app.Window(6)].IsActive(); });
    app.Run(6);
    app.Progress().GE_SaveHwmServer(6);
    // Another day passes in the house. The calendar must know of the 7th when the child is on the
    // way back, before it has control.
    app.Sleep(24 * 3600);
    app.Run(1);
    app.Tap("/Game-AdventHouse/Hud/Calendar");
    app.WaitFor("ReturnFromHouse");
    EXPECT_TRUE(app.Calendar().WindowForDay(7)->IsToday());
}

TEST_F(CalendarVisit, TheFirstWindowOpensOvernight) {
    app.SetUtc(DateTime::At(2026, 11, 30, 20));
    app.Progress().SaveServerAnchor(Clock::UtcNow().ticks, Clock::UtcNow().ticks);
    OpenAndGreet(0);
    // There is no window to help with before the first of December.
    EXPECT_FALSE(app.IsSeen("/Game-AdventCalendar/Hud/Help"));
    app.Sleep(12 * 3600);
    app.Run(1);
    EXPECT_TRUE(app.Calendar().WindowForDay(1)->IsToday());
    EXPECT_TRUE(app.IsSeen("/Game-AdventCalendar/Hud/Help"));
}

// A slow server names the day while the curtain goes up.
TEST_F(CalendarVisit, ADayThatIsKnownLateIsGreeted) {
    app.Make("loading/screen");
    app.Open("AdventHost");
    // OpenOn would be too late here, as it waits until loading is over. This stops while the
    // unlock is resolved but the state is still LoadData.
    app.RunUntil([this] {
        return Scenes::Find("Game-AdventCalendar") && app.Calendar().GameData().HasResolvedUnlock();
    });
    app.Progress().GE_SaveHwmServer(5);
    // Resolving again makes the calendar take over day 5, and the greeting must start from close
    // by, as if the day had been known from the beginning.
    app.Calendar().UnlockService().Resolve("late");
    EXPECT_EQ(app.State(), "LoadData");
    app.RunUntil([this] { return app.State() == "Intro"; });
    EXPECT_NEAR(View(), app.Calendar().FitHalfHeight() / 1.4f, 0.01f);
}

// There the view stays close to the window, and the child may look around.
TEST_F(CalendarVisit, PhonesStayClose) {
    // 1280x720 at 320 dpi is about 4.6 inches across, which counts as a phone. It is set before
    // the calendar opens, since the greeting depends on it.
    Screen::Set({1280, 720}, 320, {{0, 0}, {1280, 720}});
    OpenOn(9);
    app.Run(1.2f);
    EXPECT_EQ(app.State(), "UserControl");
    EXPECT_NEAR(View(), app.Calendar().FitHalfHeight() / 1.4f, 0.01f);
    EXPECT_TRUE(app.Calendar().CameraControl().CanZoomOut());
}

// The window of the app may change its shape while nobody listens.
TEST_F(CalendarVisit, FitsAScreenThatChangedBehindTheCurtain) {
    // Today's window was opened before, so no new day is announced.
    app.Progress().GE_SaveWindowOpened(9);
    app.Progress().GE_SaveHwmServer(9);
    app.Make("loading/screen");
    app.Open("AdventHost");
    app.WaitFor([] { return Scenes::Find("Game-AdventCalendar") != nullptr; });
    app.Frame(3);
    // The shape changes from what the calendar has loaded with to 4:3. At 160 dpi this is 8
    // inches, so it is no phone and the whole calendar has to fit.
    Screen::Set({1024, 768}, 160, {{0, 0}, {1024, 768}});
    app.WaitFor("UserControl");
    app.Run(1);
    EXPECT_NEAR(View(), AdventCameraFit::ContainHalfHeight(app.Calendar().CalendarBounds(), 4 / 3.f), 0.01f);
}

TEST_F(CalendarVisit, DevelopersOpenAllWindows) {
    // Both come before the calendar opens. They offer the padlock but open nothing: day 20 stays
    // locked until it is tapped.
    AdventDevMode::Set(true);
    AdventDevMode::RegisterSwitch();
    OpenAndGreet(3);
    EXPECT_EQ(app.Calendar().WindowForDay(20)->State(), AdventWindowState::Locked);
    app.Tap("/Game-AdventCalendar/Hud/Padlock");
    EXPECT_EQ(app.Calendar().WindowForDay(20)->State(), AdventWindowState::Unlocked);
}

TEST_F(CalendarVisit, LeadsBackToTheApp) {
    OpenAndGreet(3);
    app.Tap("/Game-AdventCalendar/Hud/Back");
    app.WaitFor([] { return Scenes::Active()->Name() == "hub_main_menu"; });
}

}  // namespace
}  // namespace TC::World::Game::AdventCalendar
