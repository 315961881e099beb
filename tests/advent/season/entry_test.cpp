/*
 * Drives the whole app from the main menu through the advent's title button and back, and checks
 * what the button shows, which scene is there after a while and what was logged. A test opens the
 * menu with its own remote values, presses the button, and then lets time run before it looks.
 * Where the day matters it comes from a served clock or from saved progress; elsewhere
 * min_unlocked_day opens the windows without a server. The last test needs no app: it puts
 * snapshots of a load straight through the rules that name its stage and choose the help.
 */
#include "advent/season/clock/server_clock.h"
#include "advent/season/entry/load_monitor_rules.h"
#include "advent/season/entry/title_button.h"
#include "advent/season/remote/remote_config.h"
#include "core/audio/audio_manager.h"
#include "core/loading/loading_screen.h"
#include "engine/data/text_tables.h"
#include "engine/draw/camera.h"
#include "engine/draw/screen.h"
#include "engine/net/http.h"
#include "engine/net/network.h"
#include "engine/text/date_text.h"
#include "hub/hub_globals.h"
#include "remoteconfig/seasonal/remote_holiday_data.h"
#include "tests/corner/remote_values.h"
#include "tests/hub/hub_app.h"

namespace TC::World::Game::AdventCalendar {

namespace {

using namespace Engine;
using Look = AdventTitleButtonLook;
using Values = std::map<std::string, std::string>;

constexpr auto Button = "Menu/Advent/Way in", Face = "Menu/Advent/Way in/Face/Icon";

// The app as it will be when the calendar is built. The child is in the main menu.
class AdventDoor : public testing::Test {
protected:
    // The reach is static and outlives the fixture: a test that has set None would otherwise leave
    // the next one without a network.
    ~AdventDoor() override { Network::SetReach({}); }

    // Values and time servers are in place before services/advent is made, and the menu opens
    // last, so what the button shows rests on them from the start. A test that serves the time or
    // changes the progress does so before this call.
    void OpenMenu(const Values& values) {
        PutRemoteValues(values);
        app.Put("data", "services/time", R"({ "AdventTimeServers": { "hosts": ["https://time.test"] } })");
        app.Make("services/advent");
        app.Make("loading/screen");
        app.Open("hub_main_menu");
        app.Run(3);
    }
    // The served clock starts at now when this is called and goes on with Clock::Real(). Begun at
    // 23:59:30, it answers a request made 45 s later with 00:00:15 of the next day.
    void ServeTime(DateTime now) {
        const double began = Clock::Real();
        Http::Serve("https://time.test", [=, this](const HttpRequest&) {
            ++asked;
            const DateTime present = now.PlusSeconds(Clock::Real() - began);
            // The time travels in the Date header alone. Tests reach Unlocked with it in spite of
            // the 404, so the status must not decide whether an answer counts.
            return HttpResponse{.status = 404, .headers = {{"Date", DateText(present, "R")}}};
        });
    }
    // Look() is dereferenced unchecked, so it must hold a value: call this only once the menu is
    // open.
    Look Shown() { return *app.Get<AdventTitleButton>(Button).Look(); }
    std::string_view Picture() { return app.Get<Image>(Face).picture->Key(); }
    std::string PlaceAfter(float seconds) {
        app.Run(seconds);
        return app.Place();
    }

    Hub::HubApp app;
    int asked = 0;
};

// The values are empty, so this is the case of a missing "enabled", which must count as off.
TEST_F(AdventDoor, IsNotThereWhileTheAdventIsOff) {
    OpenMenu({});
    EXPECT_EQ(Shown(), Look::Hidden);
    EXPECT_FALSE(app.IsSeen("Menu/Advent"));
    app.Tap(Button);
    EXPECT_EQ(PlaceAfter(2), "hub_main_menu");
    EXPECT_EQ(asked, 0);
}

// With the offset at +00:00 the first day begins at midnight of the served clock, 30 s after its
// start.
TEST_F(AdventDoor, SaysComingSoonBeforeTheFirstDay) {
    ServeTime(DateTime::At(2026, 11, 30, 23, 59, 30));
    OpenMenu({{"enabled", "true"}, {"timezone", "+00:00"}});
    EXPECT_EQ(Shown(), Look::ComingSoon);
    EXPECT_EQ(Picture(), "menu/advent_soon");
    EXPECT_TRUE(app.IsSeen(Face));
    app.Tap(Button);
    EXPECT_EQ(PlaceAfter(2), "hub_main_menu");

    // Some 5 s have gone by since the clock was served, so it stands near 23:59:35. Another 100 s
    // bring it to about 00:01:15 on 1 December.
    app.Run(100);
    EXPECT_EQ(Shown(), Look::Unlocked) << "the day has begun while the menu was open";
    EXPECT_EQ(Picture(), "menu/advent_open");
    // One answer is enough: the start of the day is found by counting on from it, not by asking
    // again.
    EXPECT_EQ(asked, 1);
}

TEST_F(AdventDoor, LeadsIntoTheAdventAndBack) {
    OpenMenu({{"enabled", "true"}, {"min_unlocked_day", "24"}});
    // A rate other than the advent's 60, so that the check after the way back can tell a restored
    // rate from one that was left alone.
    Clock::SetTargetFrameRate(30);
    // The second visit shows that the first has left nothing behind that would block the button or
    // keep a scene loaded.
    for (int visit = 0; visit < 2; ++visit) {
        app.Tap(Button);
        app.Tap(Button);  // an impatient one
        EXPECT_EQ(PlaceAfter(5), "Game-AdventCalendar");
        EXPECT_EQ(Hub::HubGlobals::CurrentMenu(), Hub::HubGlobals::MenuType::Special);
        EXPECT_FALSE(Tidewell::Audio::AudioManager::Instance()->IsPlaying("audio/music/menu"));
        EXPECT_EQ(Clock::TargetFrameRate(), 60);
        EXPECT_FALSE(LoadingScreen::Instance->Object().IsActive());
        EXPECT_EQ(Scenes::FindObject("[AdventLoadMonitor]"), nullptr);

        // The back button can't be seen while the calendar greets the child. The wait goes in
        // steps of 1 s and ends after 20, so a button that never comes fails the test and doesn't
        // hang it.
        const auto greets = [&] { return !app.IsSeen("/Game-AdventCalendar/Hud/Back"); };
        for (int wait = 0; greets() && wait < 20; ++wait) app.Run(1);
        app.Run(1);
        app.Tap("/Game-AdventCalendar/Hud/Back");
        EXPECT_EQ(PlaceAfter(4), "hub_main_menu");
        EXPECT_EQ(Clock::TargetFrameRate(), 30);
        // Only the menu is left, so both the host scene and the calendar scene have been unloaded.
        EXPECT_EQ(Scenes::Loaded().size(), 1u);
    }
}

TEST_F(AdventDoor, OpensWithoutANetworkWhenItWasOpenBefore) {
    Network::SetReach(Reachability::None);
    auto& progress = *Content::Find<Core::Profiles::SOProfileAdventData>("advent/so-profile-advent-data");
    // Saved before the menu opens: a day that is already in the progress must open the calendar
    // though no server can be reached.
    progress.GE_SaveHwmServer(3);
    OpenMenu({{"enabled", "true"}});
    EXPECT_EQ(Shown(), Look::Unlocked);
    app.Tap(Button);
    EXPECT_EQ(PlaceAfter(8), "Game-AdventCalendar");
}

// With reach None no request goes out at all. Once it is Local, 13 s must do for noticing that,
// asking and changing the look. Noon on 3 December lies within the advent in every time zone, so
// "timezone" can be left out.
TEST_F(AdventDoor, WithoutANetworkItStaysClosedUntilAServerIsHeard) {
    Network::SetReach(Reachability::None);
    ServeTime(DateTime::At(2026, 12, 3, 12));
    OpenMenu({{"enabled", "true"}});
    app.Run(20);
    EXPECT_EQ(Shown(), Look::ComingSoon);
    EXPECT_EQ(asked, 0);
    Network::SetReach(Reachability::Local);
    app.Run(13);
    EXPECT_EQ(Shown(), Look::Unlocked);
}

// What a child sees when the advent doesn't open: a moment of the loading screen, and the menu again.
TEST_F(AdventDoor, ComesBackWhenTheAdventCannotBeLoaded) {
    OpenMenu({{"enabled", "true"}, {"min_unlocked_day", "24"}});
    app.ExpectError("The scene \"AdventHost\" can't be loaded");
    app.ExpectError("[Advent] [Load] The host scene failed to load");
    app.ExpectError("The Advent did not open (the load failed");
    app.Get<AdventTitleButton>(Button).UE_OnPressed();
    // Taken out after the press and before the app runs on, so the load has been asked for when
    // its scene turns out to be gone.
    app.TakeOut("AdventHost");
    EXPECT_EQ(PlaceAfter(5), "hub_main_menu");
    EXPECT_FALSE(LoadingScreen::Instance->Object().IsActive());
    EXPECT_TRUE(Tidewell::Audio::AudioManager::Instance()->IsPlaying("audio/music/menu"));
    // The button must offer the advent again, or one failed load would shut the child out until
    // the menu is rebuilt.
    EXPECT_EQ(Shown(), Look::Unlocked);
}

TEST_F(AdventDoor, ComesBackWhenTheCalendarNeverAppears) {
    OpenMenu({{"enabled", "true"}, {"min_unlocked_day", "24"}});
    app.TakeOut("Game-AdventCalendar");
    app.ExpectError("The scene \"Game-AdventCalendar\" can't be loaded");
    app.ExpectError("The Advent did not open (stalled in LoadingCalendar for 25 s");
    app.Tap(Button);
    // The host scene loads and the calendar doesn't. After 20 s the limit of 25 s hasn't been
    // reached, so the child still waits in the host; 15 s more make 35, and the monitor has led it
    // back.
    EXPECT_EQ(PlaceAfter(20), "AdventHost");
    EXPECT_EQ(PlaceAfter(15), "hub_main_menu");
}

// The texts take long to be read, and the child has gone elsewhere meanwhile.
TEST_F(AdventDoor, StaysClosedWhenTheChildHasGone) {
    OpenMenu({{"enabled", "true"}, {"min_unlocked_day", "24"}});
    app.Get<AdventTitleButton>(Button).UE_OnPressed();
    // The press has only begun its work when the other change of scene is asked for. The later
    // wish wins, and the advent gives way with a line in the log.
    LoadingScreen::ChangeTo("hub_parents");
    EXPECT_EQ(PlaceAfter(5), "hub_parents");
    EXPECT_TRUE(app.HasLogged("the Advent stays closed"));
}

// The same, but where it wanted to go can't be opened: it stays in a menu that is as it was.
TEST_F(AdventDoor, CanBeTriedAgainAfterItHasStayedClosed) {
    OpenMenu({{"enabled", "true"}, {"min_unlocked_day", "24"}});
    // Remembered before the press, because an opened advent sets the current menu to Special, and
    // one that stays closed must leave what was there.
    const auto menu = Hub::HubGlobals::CurrentMenu();
    app.Get<AdventTitleButton>(Button).UE_OnPressed();
    LoadingScreen::ChangeTo("hub_parents");
    app.TakeOut("hub_parents");
    app.ExpectError("The scene \"hub_parents\" can't be loaded");
    EXPECT_EQ(PlaceAfter(5), "hub_main_menu");
    EXPECT_TRUE(app.HasLogged("the Advent stays closed"));
    EXPECT_EQ(Hub::HubGlobals::CurrentMenu(), menu);
    EXPECT_TRUE(Tidewell::Audio::AudioManager::Instance()->IsPlaying("audio/music/menu"));
    // A press that came to nothing must not leave the button believing that a load is still under
    // way.
    app.Tap(Button);
    EXPECT_EQ(PlaceAfter(5), "Game-AdventCalendar");
}

// Whatever shape the window has, two holidays at a time have a way in each.
TEST_F(AdventDoor, StandsApartFromHalloween) {
    // Set before the menu opens, so that both ways in are there when it is laid out.
    Content::Find<Seasonal::RemoteHolidayData>("seasonal/holiday")
        ->SetHoliday(Seasonal::RemoteHolidayData::HolidayType::Halloween);
    OpenMenu({{"enabled", "true"}, {"min_unlocked_day", "24"}});
    // The shapes go from 4:3 (1024 by 768) over 16:9 to 21:9 (2520 by 1080).
    for (const Vec2 size : {Vec2(1024, 768), Vec2(1280, 720), Vec2(2520, 1080)}) {
        Screen::Set(size, 160, {{0, 0}, size});
        // The layout follows the new size only when a frame has run; boxes read before that would
        // belong to the previous shape.
        app.Frame();
        const Box window = Camera::ViewOf(Camera::Main());
        const Box advent = app.Get<Rect>(Button).WorldArea();
        const Box halloween = app.Get<Rect>("Holidays/Halloween/menu/Way in/Button").WorldArea();
        for (const Box& way : {advent, halloween}) {
            EXPECT_TRUE(window.Contains(way.min) && window.Contains(way.max)) << size.x;
        }
        EXPECT_FALSE(advent.Overlaps(halloween)) << size.x;
    }
}

// OpenMenu is left out, and with it the list of time servers. The value 3 opens days 1 to 3, and
// nothing could tell when day 4 begins, which has to be logged.
TEST_F(AdventDoor, NamesASeasonThatNobodyCanDate) {
    PutRemoteValues({{"enabled", "true"}, {"min_unlocked_day", "3"}});
    app.Make("services/advent");
    app.Frame(3);
    EXPECT_TRUE(app.HasLogged("The windows after day 3 open by their date, but there is no server to ask"));
}

TEST_F(AdventDoor, LeavesTheMenusLayoutWhenItIsSwitchedOff) {
    OpenMenu({{"enabled", "true"}});
    const int place = app["Menu/Advent"].SiblingIndex();
    const auto values = AdventRemoteConfig.Snapshot();
    // Applied while the menu is open: the entry must step out of the layout at once, to the last
    // place among its siblings, and return to its old index when the same values come back.
    AdventRemoteConfig.Apply(RemoteConfig::RemoteConfigSnapshot::Empty, true);
    EXPECT_EQ(app["Menu/Advent"].SiblingIndex(), int(app["Menu"].Children().size()) - 1);
    EXPECT_TRUE(app.Get<Rect>("Menu/Advent").ignoresLayout);
    EXPECT_EQ(Shown(), Look::Hidden);
    AdventRemoteConfig.Apply(values, true);
    EXPECT_EQ(app["Menu/Advent"].SiblingIndex(), place);
    EXPECT_FALSE(app.Get<Rect>("Menu/Advent").ignoresLayout);
}

TEST_F(AdventDoor, HasOneSourceOfValues) {
    OpenMenu({{"enabled", "true"}});
    // The new name tells the second host from the first, so the test can see that it was the
    // second that went and that the first one's values still hold.
    app.Make("services/advent").Rename("another");
    app.Frame(2);
    EXPECT_TRUE(app.HasLogged("A second Advent remote config host"));
    EXPECT_EQ(Scenes::FindObject("another"), nullptr);
    EXPECT_NE(Shown(), Look::Hidden);
}

TEST(AdventLoad, IsHelpedWhereItGetsStuck) {
    using Rules = AdventLoadMonitorRules;
    using enum LoadStatus;
    using Stage = AdventLoadStage;
    using Recovery = AdventLoadRecovery;
    // The third and fourth members are what the rules advise after 25 s: the one when nothing has
    // been tried yet, the other when help was given before.
    struct Case {
        AdventLoadSnapshot seen;
        Stage stage;
        Recovery after25Seconds, afterHelp;
    };
    // valid, status, host, calendar, app's loading screen, curtain
    for (const auto& [seen, stage, first, second] : {
             // The stage is named after the first thing that is missing, in the order load, host,
             // calendar, curtain. Forcing the host is tried once and then given up for the way
             // back, while hiding the app's loading screen may be advised again.
             Case{{true, None, false, false, true}, Stage::LoadingHost, Recovery::ReturnToApp, Recovery::ReturnToApp},
             Case{{true, Succeeded, false, false, true},
                  Stage::ActivatingHost,
                  Recovery::ForceActivateHost,
                  Recovery::ReturnToApp},
             Case{{true, Succeeded, true, false, true},
                  Stage::LoadingCalendar,
                  Recovery::ReturnToApp,
                  Recovery::ReturnToApp},
             Case{{true, Succeeded, true, true, true, false},
                  Stage::WaitingForCurtain,
                  Recovery::HideAppLoadingScreen,
                  Recovery::HideAppLoadingScreen},
             Case{{true, Succeeded, true, true, true, true},
                  Stage::WaitingForCurtain,
                  Recovery::ReturnToApp,
                  Recovery::ReturnToApp},
         }) {
        EXPECT_EQ(Rules::StageOf(seen), stage);
        EXPECT_EQ(Rules::RecoveryFor(stage, seen, 24.9, false), Recovery::None) << Rules::Describe(seen);
        // The limit is inclusive: nothing happens at 24.9 s, and help comes at exactly 25.
        EXPECT_EQ(Rules::RecoveryFor(stage, seen, 25, false), first) << Rules::Describe(seen);
        EXPECT_EQ(Rules::RecoveryFor(stage, seen, 25, true), second) << Rules::Describe(seen);
    }
    // The loading screen and the curtain are left at their defaults here; with neither in the way
    // the load is done.
    EXPECT_EQ(Rules::StageOf({true, Succeeded, true, true}), Stage::Done);
    // A snapshot that isn't valid counts as failed just like a load that says so, and neither
    // waits for the 25 s: the advice at 0 s is already to return.
    for (const AdventLoadSnapshot& lost : {AdventLoadSnapshot{true, Failed}, AdventLoadSnapshot{}}) {
        EXPECT_EQ(Rules::StageOf(lost), Stage::Failed);
        EXPECT_EQ(Rules::RecoveryFor(Stage::Failed, lost, 0, false), Recovery::ReturnToApp);
    }
}

}  // namespace
}  // namespace TC::World::Game::AdventCalendar
