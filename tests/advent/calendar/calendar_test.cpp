#include "advent/calendar/calendar.h"

#include "advent/calendar/house_visit.h"
#include "advent/calendar/window/window_view.h"
#include "advent/presentation/camera/camera_control.h"
#include "advent/presentation/camera/camera_fit.h"
#include "advent/rooms/activity_room.h"
#include "advent/season/analytics.h"
#include "advent/season/remote/dev_mode.h"
#include "engine/data/content.h"
#include "engine/device/screen.h"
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
    ~CalendarVisit() override { AdventAnalytics::SetSink({}); }

    void OpenOn(int day) {
        Progress().GE_SaveHwmServer(day);
        app.Make("loading/screen");
        app.Open("AdventHost");
        RunUntil([this] { return Scenes::Find("Game-AdventCalendar") && State() != "LoadData"; });
    }
    void OpenAndGreet(int day) {
        OpenOn(day);
        RunUntil("UserControl");
        app.Run(0.5f);
    }
    void RunUntil(const std::function<bool()>& holds, float longest = 40) {
        constexpr float Step = 0.25f;  // only its last frame is drawn
        for (float waited = 0; waited < longest && !holds(); waited += Step) app.Run(Step);
        EXPECT_TRUE(holds()) << "after " << longest << " s in " << State();
    }
    void RunUntil(std::string_view state) {
        RunUntil([&] { return State() == state; });
    }

    static Core::Profiles::SOProfileAdventData& Progress() {
        return *Content::Find<Core::Profiles::SOProfileAdventData>("advent/so-profile-advent-data");
    }
    AdventCalendar_Logic& Calendar() { return app.Get<AdventCalendar_Logic>("/Game-AdventCalendar/Calendar"); }
    std::string State() {
        if (!Scenes::Find("Game-AdventCalendar")) return "no calendar";
        const auto& states = app.Get<StateMachine>("/Game-AdventCalendar/Calendar/States");
        return states.CurrentState() ? states.CurrentState()->Name() : "LoadData";
    }
    float View() { return Calendar().CameraControl().CurrentHalfHeight(); }
    std::string Window(int day) { return Calendar().WindowForDay(day)->Object().Path(); }
    bool Hears(std::string_view sound) const { return app.Sounds().find(sound) != std::string::npos; }
    AdventHouse_Logic* House() const {
        const Scene* house = Scenes::Find("Game-AdventHouse");
        return house ? house->Root().Get<AdventHouse_Logic>() : nullptr;
    }

    Hub::HubApp app;
    std::string told;  // to the app
};

TEST_F(CalendarVisit, TheFirstOneShowsTodaysWindowFromCloseBy) {
    OpenOn(5);
    EXPECT_NEAR(View(), Calendar().FitHalfHeight() / 1.4f, 0.01f);
    app.Frame();
    EXPECT_TRUE(Hears("welcome"));
    app.Run(2.6f);
    EXPECT_EQ(State(), "Intro");
    app.Run(0.5f);
    EXPECT_EQ(State(), "UserControl");
    EXPECT_NEAR(View(), Calendar().FitHalfHeight(), 0.01f);
    RunUntil([this] { return Hears("tap_window"); });
    EXPECT_EQ(told, "advent_calendar_opened 5\n");
}

TEST_F(CalendarVisit, ATapEndsTheGreeting) {
    OpenOn(3);
    app.Tap(Window(2));
    app.Run(0.15f);
    EXPECT_EQ(State(), "UserControl");
    EXPECT_NEAR(View(), Calendar().FitHalfHeight(), 0.01f);
}

TEST_F(CalendarVisit, ClosedWindowsRattleAndTheSnowSparkles) {
    OpenAndGreet(5);
    app.Tap(Window(6));
    app.Run(0.2f);
    EXPECT_TRUE(Hears("boing")) << app.Sounds();
    EXPECT_TRUE(Hears("locked")) << app.Sounds();
    EXPECT_EQ(State(), "UserControl");
    app.Press(Vec2{640, 700});
    app.Release();
    EXPECT_EQ(app["/Game-AdventCalendar/World/Effects"].Children().size(), 1u);
    app.Run(2);
    EXPECT_EQ(app["/Game-AdventCalendar/World/Effects"].Children().size(), 0u);
}

TEST_F(CalendarVisit, WhoDoesNothingIsShownTodaysWindow) {
    Progress().GE_SaveDayCompleted(1);
    OpenAndGreet(5);
    const std::string hand = "/Game-AdventCalendar/World/Hand";
    RunUntil([&] { return app[Window(5)].LocalScale().x > 1.05f; }, 20);
    EXPECT_FALSE(app.IsSeen(hand));
    RunUntil([&] { return app.IsSeen(hand); }, 25);
    app.Press(Vec2{640, 700});
    app.Release();
    app.Run(0.3f);
    EXPECT_FALSE(app.IsSeen(hand));
}

// From the tap on the window to the bauble that hangs in it.
TEST_F(CalendarVisit, ADayIsPlayedAndItsBaubleHangsInTheWindow) {
    OpenAndGreet(1);
    app.Tap(Window(1));
    EXPECT_EQ(State(), "WindowTransitionOut");
    EXPECT_TRUE(Progress().HasOpenedWindow(1));
    RunUntil([&] { return House() && House()->CurrentActivity() && !app[Window(1)].IsActive(); });
    app.Run(5);
    for (int tries = 0; !House()->CurrentActivity()->IsSolved() && tries < 30; ++tries) {
        FollowHint(app, *House());
        app.Run(1);
    }
    EXPECT_TRUE(House()->CurrentActivity()->IsSolved());
    RunUntil("ReturnFromHouse");
    EXPECT_EQ(Calendar().GameData().LastCompletedDay, 1);
    RunUntil("UserControl");
    EXPECT_EQ(Calendar().GameData().LastCompletedDay, 0);
    EXPECT_TRUE(Hears("day_complete")) << app.Sounds();
    EXPECT_TRUE(app.IsSeen(Window(1) + "/Hanger/Item"));
    EXPECT_FALSE(House());
}

TEST_F(CalendarVisit, ADayMayBeLeftHalfway) {
    OpenAndGreet(1);
    app.Tap(Window(1));
    RunUntil([&] { return House() && !app[Window(1)].IsActive(); });
    app.Run(6);
    app.Tap("/Game-AdventHouse/Hud/Calendar");
    RunUntil("UserControl");
    app.Run(1);
    EXPECT_FALSE(House());
    EXPECT_EQ(Calendar().WindowForDay(1)->State(), AdventWindowState::Unlocked);
    EXPECT_FALSE(app.IsSeen(Window(1) + "/Hanger/Item"));
}

TEST_F(CalendarVisit, TheWholeHouseIsVisitedByItsButton) {
    for (const int day : HouseVisit::Days(24)) Progress().GE_SaveDayCompleted(day);
    OpenAndGreet(24);
    EXPECT_TRUE(Progress().houseUnlocked()) << "the app was closed before the finale";
    EXPECT_TRUE(app.HasLogged("24 days completed but the house was never unlocked"));
    EXPECT_TRUE(told.starts_with("advent_house_unlocked ")) << told;
    app.Tap("/Game-AdventCalendar/Hud/House");
    EXPECT_EQ(Calendar().GameData().SelectedDay, 0);
    EXPECT_EQ(Calendar().GameData().HouseEntryMode, AdventHouseEntryMode::FreeRoam);
    RunUntil([&] { return House() && !app[Window(1)].IsActive(); });
    app.Run(2);
    Content::Find<GameEvent_Void>("advent/events/Advent-HouseClosed")->Raise();
    RunUntil("UserControl");
    EXPECT_FALSE(House());
}

TEST_F(CalendarVisit, AHouseThatNeverComesIsNotWaitedForTwice) {
    OpenAndGreet(7);
    app.TakeOut("Game-AdventHouse");
    app.ExpectError("Game-AdventHouse");
    app.Tap(Window(7));
    app.Run(18.5f);
    EXPECT_TRUE(app.HasLogged("Advent-HouseReady did not arrive in time: back to the calendar"));
    EXPECT_EQ(State(), "UserControl");
    app.Tap(Window(6));
    app.Run(3);
    EXPECT_TRUE(app.HasLogged("An earlier house load is still pending: back to the calendar"));
    EXPECT_EQ(State(), "UserControl");
    app.Run(float(AdventHouseVisit::ABANDONED_HOUSE_RETRY_SECONDS));
    app.Tap(Window(6));
    app.Run(3);
    EXPECT_EQ(State(), "WindowTransitionOut") << "it may try again";
}

// Such a house would lie white over the calendar, and take every touch.
TEST_F(CalendarVisit, AHouseThatNeverGetsReadyIsSentAway) {
    app.Build("Game-AdventHouse");
    OpenAndGreet(7);
    app.Tap(Window(7));
    app.Run(3);
    EXPECT_TRUE(Scenes::Find("Game-AdventHouse"));
    RunUntil("UserControl");
    EXPECT_FALSE(Scenes::Find("Game-AdventHouse"));

    Content::Find<GameEvent_Void>("advent/events/Advent-HouseReady")->Raise();
    EXPECT_TRUE(app.HasLogged("A house arrived that the calendar is no longer waiting for: unloading it"));
    EXPECT_EQ(State(), "UserControl");
}

TEST_F(CalendarVisit, ANewDayIsAnnounced) {
    Progress().GE_SaveWindowOpened(8);
    OpenOn(9);
    app.Frame();
    EXPECT_NE(Hears("new_window"), Hears("welcome")) << app.Sounds();
    app.Run(8);
    app.Tap("/Game-AdventCalendar/Hud/Help");
    app.Run(0.3f);
    EXPECT_TRUE(Hears("new_window")) << app.Sounds();
}

// There the view stays close to the window, and the child may look around.
TEST_F(CalendarVisit, PhonesStayClose) {
    Screen::Set({1280, 720}, 320, {{0, 0}, {1280, 720}});
    OpenOn(9);
    app.Run(1.2f);
    EXPECT_EQ(State(), "UserControl");
    EXPECT_NEAR(View(), Calendar().FitHalfHeight() / 1.4f, 0.01f);
    EXPECT_TRUE(Calendar().CameraControl().CanZoomOut());
}

// The window of the app may change its shape while nobody listens.
TEST_F(CalendarVisit, FitsAScreenThatChangedBehindTheCurtain) {
    Progress().GE_SaveWindowOpened(9);
    Progress().GE_SaveHwmServer(9);
    app.Make("loading/screen");
    app.Open("AdventHost");
    RunUntil([] { return Scenes::Find("Game-AdventCalendar") != nullptr; });
    app.Frame(3);
    Screen::Set({1024, 768}, 160, {{0, 0}, {1024, 768}});
    RunUntil("UserControl");
    app.Run(1);
    EXPECT_NEAR(View(), AdventCameraFit::ContainHalfHeight(Calendar().CalendarBounds(), 4 / 3.f), 0.01f);
}

TEST_F(CalendarVisit, DevelopersOpenAllWindows) {
    AdventDevMode::Set(true);
    AdventDevMode::RegisterSwitch();
    OpenAndGreet(3);
    EXPECT_EQ(Calendar().WindowForDay(20)->State(), AdventWindowState::Locked);
    app.Tap("/Game-AdventCalendar/Hud/Padlock");
    EXPECT_EQ(Calendar().WindowForDay(20)->State(), AdventWindowState::Unlocked);
}

TEST_F(CalendarVisit, LeadsBackToTheApp) {
    OpenAndGreet(3);
    app.Tap("/Game-AdventCalendar/Hud/Back");
    RunUntil([] { return Scenes::Active()->Name() == "hub_main_menu"; });
}

}  // namespace
}  // namespace TC::World::Game::AdventCalendar
