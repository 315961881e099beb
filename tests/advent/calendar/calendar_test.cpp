#include "advent/calendar/calendar.h"

#include "advent/calendar/window/window_view.h"
#include "advent/presentation/camera/camera_control.h"
#include "advent/presentation/camera/camera_fit.h"
#include "advent/rooms/activity_room.h"
#include "engine/data/content.h"
#include "engine/device/screen.h"
#include "tests/hub/hub_app.h"

namespace TC::World::Game::AdventCalendar {
namespace {

using namespace Engine;

// The calendar as a child finds it on a day of December. Each new day it opens anew.
class CalendarVisit : public testing::Test {
protected:
    void OpenOn(int day) {
        Progress().GE_SaveHwmServer(day);
        app.Make("loading/screen");
        app.Open("AdventHost");
        while (!Scenes::Find("Game-AdventCalendar") || State() == "LoadData") app.Frame();
    }
    static Core::Profiles::SOProfileAdventData& Progress() {
        return *Content::Find<Core::Profiles::SOProfileAdventData>("advent/so-profile-advent-data");
    }
    AdventCalendar_Logic& Calendar() { return app.Get<AdventCalendar_Logic>("/Game-AdventCalendar/Calendar"); }
    std::string State() {
        const auto& states = app.Get<StateMachine>("/Game-AdventCalendar/Calendar/States");
        return states.CurrentState() ? states.CurrentState()->Name() : "LoadData";
    }
    float View() { return Calendar().CameraControl().CurrentHalfHeight(); }
    static std::string Window(int day) { return "/Game-AdventCalendar/World/Windows/" + std::to_string(day); }

    Hub::HubApp app;
};

TEST_F(CalendarVisit, FirstSessionShowsTodaysWindowFromCloseBy) {
    OpenOn(5);
    EXPECT_EQ(State(), "Intro");
    EXPECT_NEAR(View(), Calendar().FitHalfHeight() / 1.4f, 0.01f);
    app.Run(2.9f);
    EXPECT_EQ(State(), "Intro");
    app.Run(0.2f);
    EXPECT_EQ(State(), "UserControl");
    EXPECT_NEAR(View(), Calendar().FitHalfHeight(), 0.01f);
    for (int i = 0; i < 20; ++i) app.Run(0.5f), std::cout << app.Sounds() << "\n";
}

TEST_F(CalendarVisit, ClosedWindowsRattle) {
    OpenOn(5);
    app.Run(4);
    app.Tap(Window(6));
    app.Run(0.2f);
    EXPECT_NE(app.Sounds().find("boing"), std::string::npos) << app.Sounds();
    EXPECT_EQ(State(), "UserControl");
}

TEST_F(CalendarVisit, WhoDoesNothingIsShownTodaysWindow) {
    OpenOn(5);
    app.Run(8);
    for (int i = 0; i < 30; ++i) {
        app.Run(1);
        std::cout << i << ": " << app[Window(5)].LocalScale().x << " " << app.IsSeen("/Game-AdventCalendar/World/Hand") << "\n";
    }
    app.SavePicture("build/hint.png");
}

TEST_F(CalendarVisit, ADayIsPlayedAndItsBaubleHangsInTheWindow) {
    OpenOn(7);
    app.Run(4);
    const double tapped = Clock::Unscaled();
    app.Tap(Window(7));
    EXPECT_EQ(State(), "WindowTransitionOut");
    EXPECT_TRUE(Progress().HasOpenedWindow(7));
    while (!Scenes::Find("Game-AdventHouse")) app.Frame();
    std::cout << "house after " << Clock::Unscaled() - tapped << " s\n";
    app.Run(2);
    EXPECT_FALSE(app[Window(7)].IsActive());
    Content::Find<Tidewell::VorUziv::Core::GameEvents::GameEvent_Int>("advent/events/ProfileAdventEvent_DoDayCompleted")->Raise(7);
    Calendar().GameData().LastCompletedDay = 7;
    Content::Find<Tidewell::VorUziv::Core::GameEvents::GameEvent_Void>("advent/events/Advent-HouseClosed")->Raise();
    EXPECT_EQ(State(), "ReturnFromHouse");
    const double back = Clock::Unscaled();
    while (State() != "UserControl") app.Frame();
    std::cout << "control after " << Clock::Unscaled() - back << " s\n";
    EXPECT_EQ(Calendar().GameData().LastCompletedDay, 0);
    EXPECT_FALSE(Scenes::Find("Game-AdventHouse"));
    app.Run(0.3f);
    app.SavePicture("build/back.png");
    EXPECT_TRUE(app.IsSeen(Window(7) + "/Hanger/Item"));
}

TEST_F(CalendarVisit, AHouseThatNeverComesIsNotWaitedForTwice) {
    OpenOn(7);
    app.Run(4);
    app.TakeOut("Game-AdventHouse");
    app.ExpectError("Game-AdventHouse");
    app.Tap(Window(7));
    app.Run(16.5f);
    std::cout << State() << "\n";
    app.Run(3);
    EXPECT_EQ(State(), "UserControl");
    app.Tap(Window(6));
    app.Run(3);
    EXPECT_TRUE(app.HasLogged("An earlier house load is still pending"));
    EXPECT_EQ(State(), "UserControl");
}

TEST_F(CalendarVisit, TheWholeHouseIsVisitedByItsButton) {
    Progress().GE_SaveHouseUnlocked();
    for (int day = 1; day <= 24; ++day) Progress().GE_SaveDayCompleted(day);
    OpenOn(24);
    app.Run(5);
    app.SavePicture("build/all.png");
    app.Tap("/Game-AdventCalendar/Hud/House");
    app.Run(2);
    EXPECT_EQ(Calendar().GameData().SelectedDay, 0);
    EXPECT_EQ(Calendar().GameData().HouseEntryMode, AdventHouseEntryMode::FreeRoam);
    EXPECT_TRUE(Scenes::Find("Game-AdventHouse"));
    Content::Find<Tidewell::VorUziv::Core::GameEvents::GameEvent_Void>("advent/events/Advent-HouseClosed")->Raise();
    app.Run(2);
    EXPECT_EQ(State(), "UserControl");
}

TEST_F(CalendarVisit, LeadsBackToTheApp) {
    OpenOn(3);
    app.Run(4);
    app.Tap("/Game-AdventCalendar/Hud/Back");
    app.Run(5);
    EXPECT_EQ(Scenes::Active()->Name(), "hub_main_menu");
}

TEST_F(CalendarVisit, DISABLED_Film) {
    for (int day = 1; day <= 6; ++day) Progress().GE_SaveDayCompleted(day);
    OpenOn(9);
    app.Run(3);
    int picture = 100;
    const auto film = [&](int count) {
        while (count-- > 0) {
            app.Run(0.1f);
            app.SavePicture("build/film/" + std::to_string(picture++) + ".png");
        }
    };
    app.Tap(Window(9));
    film(22);
    app.Run(1);
    Content::Find<Tidewell::VorUziv::Core::GameEvents::GameEvent_Int>("advent/events/ProfileAdventEvent_DoDayCompleted")->Raise(9);
    Calendar().GameData().LastCompletedDay = 9;
    Content::Find<Tidewell::VorUziv::Core::GameEvents::GameEvent_Void>("advent/events/Advent-HouseClosed")->Raise();
    film(20);
}

TEST_F(CalendarVisit, ANewDayIsAnnounced) {
    Progress().GE_SaveWindowOpened(8);
    OpenOn(9);
    std::string heard;
    for (int i = 0; i < 12; ++i) app.Run(0.25f), heard += app.Sounds() + "\n";
    const bool isAnnounced = heard.find("new_window") != heard.npos, isWelcomed = heard.find("voice/advent/welcome") != heard.npos;
    std::cout << "announced " << isAnnounced << ", welcomed " << isWelcomed << "\n";
    EXPECT_NE(isAnnounced, isWelcomed);
    app.Run(5);
    app.Tap("/Game-AdventCalendar/Hud/Help");
    app.Run(0.3f);
    EXPECT_NE(app.Sounds().find("new_window"), std::string::npos) << app.Sounds();
}

TEST_F(CalendarVisit, AHouseThatComesTooLateIsSentAway) {
    OpenOn(7);
    app.Run(4);
    app.TakeOut("Game-AdventHouse");
    app.ExpectError("Game-AdventHouse");
    app.Tap(Window(7));
    app.Run(20);
    EXPECT_EQ(State(), "UserControl");
    Content::Find<Tidewell::VorUziv::Core::GameEvents::GameEvent_Void>("advent/events/Advent-HouseReady")->Raise();
    EXPECT_TRUE(app.HasLogged("A house arrived that the calendar is no longer waiting for"));
    app.Tap(Window(6));
    app.Run(3);
    EXPECT_EQ(State(), "WindowTransitionOut") << "it may try again";
}

// On a phone the view stays close to the window, and the child may look around from there.
TEST_F(CalendarVisit, PhonesStayClose) {
    Screen::Set({1280, 720}, 320, {{0, 0}, {1280, 720}});
    OpenOn(9);
    EXPECT_NEAR(View(), Calendar().FitHalfHeight() / 1.4f, 0.01f);
    app.Run(1.1f);
    EXPECT_EQ(State(), "UserControl");
    EXPECT_NEAR(View(), Calendar().FitHalfHeight() / 1.4f, 0.01f);
    app.SavePicture("build/phone.png");
    for (const int day : {8, 9, 24}) {
        const Vec2 size = app.Get<BoxCollider>(Window(day)).size;
        std::cout << day << ": " << size.x << " x " << size.y << " units, " << size.x * 720 / 10.8f / 320 * 2.54f << " cm\n";
    }
    EXPECT_TRUE(Calendar().CameraControl().CanZoomOut());
    app.Tap(Window(9));
    app.Run(3);
    Content::Find<Tidewell::VorUziv::Core::GameEvents::GameEvent_Void>("advent/events/Advent-HouseClosed")->Raise();
    app.Run(3);
    EXPECT_NEAR(View(), Calendar().FitHalfHeight(), 0.01f);
}

// The window may change its shape while nobody listens.
TEST_F(CalendarVisit, FitsAScreenThatChangedBehindTheCurtain) {
    Progress().GE_SaveHwmServer(9);
    Progress().GE_SaveWindowOpened(9);
    app.Make("loading/screen");
    app.Open("AdventHost");
    while (!Scenes::Find("Game-AdventCalendar")) app.Frame();
    app.Frame(3);
    Screen::Set({1024, 768}, 160, {{0, 0}, {1024, 768}});
    while (State() != "UserControl") app.Frame();
    app.Run(1);
    EXPECT_NEAR(View(), AdventCameraFit::ContainHalfHeight(Calendar().CalendarBounds(), 4 / 3.f), 0.01f);
}

// A child that taps at once has the whole calendar at once.
TEST_F(CalendarVisit, ATapEndsTheGreeting) {
    OpenOn(3);
    app.Tap(Window(2));
    app.Run(0.15f);
    EXPECT_EQ(State(), "UserControl");
    EXPECT_NEAR(View(), Calendar().FitHalfHeight(), 0.01f);
}

}  // namespace
}  // namespace TC::World::Game::AdventCalendar
