/*
 * Plays Advent seasons on a simulated device and checks which days are open and what progress
 * survives. A test decides what the device, the servers and the cloud will say, then starts the
 * app at some moment. The fixture carries the saved files into the new app, connects the servers
 * and lets the unlock service work out the day. Values for the cloud have to be set before the
 * start or the opening that should hear them.
 */
#include <filesystem>
#include <map>
#include <optional>

#include "advent/season/clock/server_clock.h"
#include "advent/season/unlock/unlock_service.h"
#include "engine/data/content.h"
#include "engine/device/save_file.h"
#include "engine/device/user_files.h"
#include "engine/net/network.h"
#include "engine/scene/template.h"
#include "engine/text/date_text.h"
#include "tests/remoteconfig/played_cloud.h"

namespace TC::World::Game::AdventCalendar {
namespace {

using namespace Engine;
using Tidewell::VorUziv::Core::GameEvents::GameEvent_Int;
using Tidewell::VorUziv::Core::GameEvents::GameEvent_String;

constexpr double Hour = 3600, SecondsOfDay = 24 * Hour;

// A child's device through the season. The world has a time of its own; the device's clock may say something else, and
// so may the first of the two servers.
class December : public testing::Test {
protected:
    // The app is ended at any moment, and started at another one with what it has saved.
    void StartAt(DateTime moment) {
        // The files are copied before the old app goes and written back before the calendar is
        // created, so only what was saved survives. On the first start, or after a reset, there is
        // no app to copy from and the device begins empty.
        std::map<std::string, std::string> saved;
        if (app) {
            for (const auto& file : std::filesystem::directory_iterator(UserFiles::Folder())) {
                const std::string name = file.path().filename().string();
                if (file.is_regular_file()) saved[name] = UserFiles::Read(name).value_or("");
            }
        }
        app.reset();
        app.emplace("{}", "content");
        app->frameTime = 0.1f;
        for (const auto& [name, text] : saved) UserFiles::Write(name, text);

        // The real clock may already have run, so its value is taken off: at 40 real seconds,
        // start lies 40 seconds before the moment, and World() gives the moment itself.
        start = moment.PlusSeconds(-Clock::Real());
        // Moments are in UTC. The device's error is added to its clock here, while its zone is set
        // separately and doesn't shift the moment.
        app->SetUtc(moment.PlusSeconds(deviceIsAhead));
        app->SetUtcOffset(zone);
        // The network, the cloud and the list of time servers must be in place before the services
        // are created below, so that their first questions find them.
        Connect(hasNetwork);
        app->Put("data", "services/cloud", RemoteConfig::PlayedCloud::Asset);
        app->Put("data", "services/time", R"({ "AdventTimeServers": { "hosts": [)" + timeServers + "] } }");
        SceneObject::Create(*Content::Find<Template>("services/advent"));
        app->Put("templates", "calendar", R"({ "AdventUnlockService": { "_gameData": "advent/so-advent-game-data",
            "_eventDoHwmServer": "advent/events/ProfileAdventEvent_DoHwmServer" } })");
        service = SceneObject::Create(*Content::Find<Template>("calendar")).Get<AdventUnlockService>();
        // A second is five times the 0.2 that an answer takes, which gives the cloud time to be
        // heard before Open asks for the day.
        app->Run(1);
        Open();
    }
    void StartAt(int day, int hour = 10) { StartAt(DateTime::At(2026, 12, day, hour)); }
    void Open() {
        // The refresh is a routine that runs on the service, and four seconds leave room for
        // several answers of 0.2 in a row. Tests also call Open by itself, to ask again without a
        // restart.
        service->Start(service->RefreshAndResolve("calendar"));
        app->Run(4);
    }

    void Connect(bool isOn) {
        // Kept for the next StartAt, which connects in the same way, so an outage lasts through
        // restarts until a test ends it.
        hasNetwork = isOn;
        Network::SetReach(isOn ? Reachability::Local : Reachability::None);
        cloud.AnswerAfter(0.2f);
        Http::Serve(
            "https://cloud.test/", [this](const HttpRequest&) { return Date(World()); }, 0.2f);
        // This server alone goes through Answer, so it is the one that is counted and can lie. The
        // cloud and the second server date their answers with the world's time.
        Http::Serve(
            "https://first.test", [this](const HttpRequest&) { return Answer(); }, 0.2f);
        Http::Serve(
            "https://second.test", [this](const HttpRequest&) { return Date(World()); }, 0.2f);
        // The bare prefix covers all three hosts. A later call with true registers their own
        // answers anew.
        if (!isOn) Http::Serve("https://", [](const HttpRequest&) { return HttpResponse::NoConnection("no network"); });
    }
    HttpResponse Answer() {
        ++asked;
        return lie ? lie(World()) : Date(World());
    }
    static HttpResponse Date(DateTime utc) { return {.status = 204, .headers = {{"Date", DateText(utc, "R")}}}; }

    // The app is hidden, and comes back.
    void Away(double seconds, double clockIsTurnedBy = 0) {
        // Focus goes before the pause and comes back after it. In between the device's clock may
        // be turned, and the turns add up: 12 days ahead and 5 more make 17.
        App::SetFocus(false);
        App::SetPaused(true);
        app->Sleep(seconds);
        if (clockIsTurnedBy != 0) app->SetUtc(World().PlusSeconds(deviceIsAhead += clockIsTurnedBy));
        App::SetPaused(false);
        App::SetFocus(true);
        app->Run(3);
    }

    void Play(int day) {
        // Progress is made through events rather than by writing into the profile. A day may have
        // no reward, and then no item is reported.
        const AdventItem* reward = Data().Config()->DayEntry(day)->Reward();
        Tell<GameEvent_Int>("DoWindowOpened", day);
        if (reward) Tell<GameEvent_String>("DoItemCollected", reward->Id());
        Tell<GameEvent_Int>("DoDayCompleted", day);
    }
    template <class Event>
    void Tell(const std::string& event, const auto& value) {
        Content::Find<Event>("advent/events/ProfileAdventEvent_" + event)->Raise(value);
    }

    // Follows the real clock, which Sleep moves on too, and not the device's clock. Turning the
    // device's clock therefore leaves the world's time alone.
    DateTime World() const { return start.PlusSeconds(Clock::Real()); }
    AdventGameData& Data() { return *service->GameData(); }
    int Day() { return Data().UnlockedDay(); }

    RemoteConfig::PlayedCloud cloud;
    // A reference into the cloud's own table, so writing here changes what the cloud says next.
    // The cloud must stay declared above it, as members are initialised in this order.
    std::map<std::string, std::string>& values =
        cloud.projects["own"] = {{"seasonal_xmas_advent_enabled", "true"},
                                 {"seasonal_xmas_advent_season_id", "2026"},
                                 {"seasonal_xmas_advent_start_date", "2026-12-01"},
                                 {"seasonal_xmas_advent_min_unlocked_day", "0"}};
    // Pasted into a JSON list as it stands, quotes included; an empty text means no hosts.
    std::string timeServers = R"("https://first.test/", "https://second.test/generate_204")";
    std::function<HttpResponse(DateTime)> lie;  // what the first server says instead of the time
    int asked = 0;
    bool hasNetwork = true;
    double deviceIsAhead = 0, zone = 0;  // seconds
    DateTime start;
    std::optional<TestApp> app;
    Ref<AdventUnlockService> service;
};

TEST_F(December, OpensAWindowEachDayAndForgetsNone) {
    zone = Hour;
    for (int day = 1; day <= 26; ++day) {
        // An hour east of UTC, 0 and 22 o'clock are 1 and 23, so the starts lie near both ends of
        // the child's day; 23 would already belong to the next one. On the 25th and 26th the
        // calendar stays at 24.
        StartAt(day, day % 2 ? 0 : 22);
        ASSERT_EQ(Day(), std::min(day, 24));
        // Read after the restart but before the day is played, so the count is one behind: 4 on
        // the 5th.
        EXPECT_EQ(Data().Profile()->completedDayCount(), std::min(day - 1, 24));
        if (day <= 24) Play(day);
    }
    EXPECT_EQ(Data().Profile()->collectedItemIds().size(), 23u);
}

// The new day begins at midnight where the child is, while the calendar is open.
TEST_F(December, ANewDayBeginsWhenTheChildComesBackAfterMidnight) {
    zone = -5 * Hour;
    // Five hours west of UTC, 4 o'clock on the 5th is still 23 on the 4th, and the hour away leads
    // past midnight.
    StartAt(5, 4);
    EXPECT_EQ(Day(), 4);
    Away(Hour);
    EXPECT_EQ(Day(), 5);
    values["seasonal_xmas_advent_timezone"] = "+01:00";
    // At +01:00, 23 o'clock UTC is midnight of the 6th. The device's own zone would make it 18 on
    // the 5th.
    StartAt(5, 23);
    EXPECT_EQ(Day(), 6) << "the season can have one zone for everybody";
}

// Nobody leaves the calendar and comes back to it.
TEST_F(December, ANewDayBeginsWhileTheCalendarIsOpen) {
    // StartAt itself takes five seconds, one and then four. The first check thus comes at
    // 23:59:55, and the eight seconds after it cross midnight.
    StartAt(DateTime::At(2026, 12, 4, 23, 59, 50));
    int changes = 0;
    Referable listener;
    // Added after the start, so the opening itself isn't among the changes counted.
    Data().UnlockChanged.Add({&listener, [&] { ++changes; }});
    EXPECT_EQ(Day(), 4);
    app->Run(8);
    EXPECT_EQ(Day(), 5) << "midnight has passed before the child's eyes";

    const int before = asked;
    const auto sleep = [this](double seconds) {  // the lid is closed, and opened again
        app->Sleep(seconds);
        App::SetPaused(true);
        App::SetPaused(false);
    };
    // Ten hours lead to the morning of the 5th and a whole day to that of the 6th. Unlike in Away,
    // the focus stays where it is.
    sleep(10 * Hour);
    app->Frame(2);
    EXPECT_EQ(Day(), 5);
    sleep(SecondsOfDay);
    app->Frame(2);
    EXPECT_EQ(Day(), 6);
    app->Run(100);
    EXPECT_EQ(asked, before) << "the server's time goes on by itself";
    EXPECT_EQ(changes, 2) << "the hints of the calendar begin anew each time";

    // Nobody knows how late it is, and the network comes back after the child.
    Connect(false);
    // Four days later it is the 10th, but with the clock set two hours back and no server to ask,
    // only 6 + 1 = 7 opens. Once the network is there, 10 follows without another opening or
    // return.
    sleep(4 * SecondsOfDay);
    app->SetUtc(World().PlusSeconds(deviceIsAhead = -2 * Hour));
    App::SetPaused(true);
    App::SetPaused(false);
    app->Run(5);
    EXPECT_EQ(Day(), 7) << "one more, as for everybody without a network";
    Connect(true);
    app->Run(3);
    EXPECT_EQ(Day(), 10);
}

TEST_F(December, WithoutANetworkOneMoreDayOpensAndNoneIsLost) {
    StartAt(4);
    Play(4);
    Connect(false);
    // The last day learned from a server is 4, and one beyond it is the limit, however late or
    // often the app starts: 5 on the 6th and still 5 on the 20th.
    for (const auto& [day, open] : std::map<int, int>{{4, 4}, {5, 5}, {6, 5}, {20, 5}}) {
        StartAt(day);
        EXPECT_EQ(Day(), open);
        EXPECT_TRUE(Data().Profile()->HasCompletedDay(4));
    }
    Connect(true);
    Open();
    EXPECT_EQ(Day(), 20) << "the network is back, and nobody has to wait";
}

TEST_F(December, TheAppsOwnDaysAreOpenUntilACloudIsHeard) {
    // This device has heard neither cloud nor server yet, so the app's own data decides and opens
    // all 24. When they answer, the open day goes down to 10, while progress is kept.
    hasNetwork = false;
    StartAt(10);
    EXPECT_EQ(Day(), 24);
    EXPECT_EQ(Data().UnlockSource(), AdventUnlockSource::Floor);
    Play(10);
    Connect(true);
    Open();
    EXPECT_EQ(Day(), 10);
    EXPECT_TRUE(Data().Profile()->HasCompletedDay(10)) << "it is the same season";
}

TEST_F(December, TheCloudTellsTheTimeToo) {
    // With no hosts listed, the time has to come from the Date of the cloud's own answer.
    timeServers = "";
    StartAt(10);
    EXPECT_EQ(Day(), 10);
    EXPECT_EQ(asked, 0);
}

TEST_F(December, TurningTheDevicesClockOpensNothing) {
    // The clock runs ahead by 12, 17 and then 22 days. That changes nothing while a server
    // answers, and opens a single extra day without one. Turned by -60 it is 38 days behind, and
    // the day is again the 3 that a server confirmed.
    deviceIsAhead = 12 * SecondsOfDay;
    StartAt(3);
    EXPECT_EQ(Day(), 3);
    Away(60, 5 * SecondsOfDay);
    EXPECT_EQ(Day(), 3);
    Connect(false);
    Away(60, 5 * SecondsOfDay);
    EXPECT_EQ(Day(), 4) << "one more, as for everybody without a network";
    Away(60, -60 * SecondsOfDay);
    EXPECT_EQ(Day(), 3) << "what was granted stays";
}

TEST_F(December, SleepingForAWeekIsNoJump) {
    StartAt(3);
    const int before = asked;
    // The device's clock has moved by just as much as was slept, so the week counts: 3 + 7 = 10. A
    // clock that moves by more than the time away, as with the 600 seconds below, brings a new
    // question even after a minute.
    Away(7 * SecondsOfDay);
    EXPECT_EQ(Day(), 10);
    EXPECT_EQ(asked, before + 1) << "five minutes have passed, so a server may be asked again";
    Away(60);
    EXPECT_EQ(asked, before + 1);
    Away(60, 600);
    EXPECT_EQ(asked, before + 2) << "the clock was turned: nobody knows how late it is";
}

TEST_F(December, DoesNotBelieveServersThatLie) {
    StartAt(6);
    // Makes an answer with a fixed date, whatever the world's time is. The returned function holds
    // copies of the date and headers, as it is called long after this one has returned.
    const auto dated = [](DateTime date, std::vector<HttpHeader> more = {}) {
        return [=](DateTime) {
            HttpResponse response = Date(date);
            response.headers.insert(response.headers.end(), more.begin(), more.end());
            return response;
        };
    };
    // Asks the other one when it has no usable answer.
    for (const auto& nonsense : std::vector<std::function<HttpResponse(DateTime)>>{
             dated(DateTime::At(2026, 12, 20), {{"Age", "0"}}),
             [](DateTime) {
                 return HttpResponse{.status = 200, .headers = {{"Date", "tomorrow"}}};
             },
             [](DateTime) {
                 return HttpResponse{.status = 200, .headers = {{"Server", "x"}}};
             },
             [](DateTime) { return HttpResponse::NoConnection("gone"); }}) {
        // An Age header, even of 0, marks an answer out of a cache, whose Date may be old. Were it
        // believed, the first of these answers would open day 20.
        lie = nonsense;
        StartAt(7);
        EXPECT_EQ(Day(), 7);
    }
    // A wrong year opens nothing and loses nothing.
    for (const int year : {1970, 2025, 2028, 2031}) {
        // A November of another year is readable as a date, so the text alone doesn't give it
        // away. Whatever is made of it, the 7 already reached must stay and nothing beyond the
        // true 8 may open.
        lie = dated(DateTime::At(year, 11, 20));
        StartAt(8);
        EXPECT_GE(Day(), 7) << year;
        EXPECT_LE(Day(), 8) << year;
    }
    // An error page tells the time as well as any other.
    lie = [](DateTime world) {
        HttpResponse response = Date(world);
        response.status = 503;
        return response;
    };
    StartAt(9);
    EXPECT_EQ(Day(), 9);
}

TEST_F(December, OnlyAServerBeginsANewSeason) {
    StartAt(24);
    Play(24);
    values["seasonal_xmas_advent_season_id"] = "2029";
    values["seasonal_xmas_advent_start_date"] = "2029-12-01";
    // The cloud already has the new season but can't be heard, and the device's own date of 2029
    // isn't enough to clear the progress.
    Connect(false);
    StartAt(DateTime::At(2029, 12, 2, 10));
    EXPECT_TRUE(Data().Profile()->HasCompletedDay(24));
    Connect(true);
    StartAt(DateTime::At(2029, 12, 2, 11));
    EXPECT_EQ(Day(), 2) << "also years later a server's date is believed";
    EXPECT_FALSE(Data().Profile()->HasCompletedDay(24));
    EXPECT_EQ(Data().Profile()->seasonKey(), "2029|2029");
}

// A year later a cloud begins the next season, also for whoever has played in a version that didn't save which season
// it was.
TEST_F(December, WhatWasPlayedWithoutACloudWaitsForItsSeason) {
    for (const bool isOldVersion : {false, true}) {
        const auto sendSeason = [&](const std::string& year) {
            values["seasonal_xmas_advent_season_id"] = year;
            values["seasonal_xmas_advent_start_date"] = year + "-12-01";
        };
        hasNetwork = false;
        StartAt(24);
        Play(24);
        // The older save is imitated by removing the season key and its spares. This has to come
        // before the next StartAt, which carries the files over.
        if (isOldVersion) {
            const SaveFile file(std::string(Core::Profiles::SOProfileAdventData::FILE_NAME));
            file.Delete(Core::Profiles::SOProfileAdventData::DataKeySeasonKey);
            file.Delete(Core::Profiles::SOProfileAdventData::DataKeySeasonKeySpares);
        }
        hasNetwork = true;
        sendSeason("2027");
        StartAt(DateTime::At(2027, 12, 2, 10));
        EXPECT_EQ(Day(), 2);
        EXPECT_TRUE(Data().Profile()->openedWindows().empty()) << "there is something to win again";
        Play(1);

        // The 24 played in 2026 was set aside, not deleted, and returns as soon as the cloud names
        // 2026 again; the 1 from 2027 then waits in its turn. The season sent decides this, since
        // the date stays in December 2027.
        sendSeason("2026");
        StartAt(DateTime::At(2027, 12, 3, 10));
        EXPECT_EQ(Data().Profile()->openedWindows(), std::vector{24});
        sendSeason("2027");
        StartAt(DateTime::At(2027, 12, 4, 10));
        EXPECT_EQ(Data().Profile()->openedWindows(), std::vector{1});
        // With an app still there, StartAt would hand the files of the first pass on to the
        // second.
        app.reset();  // the next child has a device of its own
    }
}

// Whoever sets the season from afar may be wrong. Once that is put right, everything is there again.
TEST_F(December, AWrongAnswerCostsNothing) {
    StartAt(9);
    Play(9);
    const struct {
        std::string key, wrong;
        bool isBelieved;
    } cases[] = {{"start_date", "9999-12-31", false},
                 {"start_date", "0001-01-01", false},
                 {"start_date", "2027-12-01", true},
                 {"season_id", "test", true}};
    for (const auto& [key, wrong, isBelieved] : cases) {
        // A reference, so the exchange changes what the cloud says while the right value is kept
        // for later.
        std::string& value = values["seasonal_xmas_advent_" + key];
        const std::string right = std::exchange(value, wrong);
        StartAt(9);
        // The two extreme dates are ignored and the progress stays in view. A plausible date or
        // another id counts as a different season, in which day 9 hasn't been played.
        EXPECT_EQ(Data().Profile()->HasCompletedDay(9), !isBelieved) << wrong;
        EXPECT_TRUE(AdventServerClock::HasAnchor()) << wrong;
        value = right;
        // Stays in force for the cases that follow, so from here on the time comes from elsewhere
        // than the first server.
        lie = [](DateTime) { return HttpResponse::NoConnection("busy"); };
        StartAt(9);
        EXPECT_TRUE(Data().Profile()->HasCompletedDay(9)) << wrong;
        EXPECT_EQ(Day(), 9) << wrong;
    }
}

TEST_F(December, CanBeSteeredFromAfar) {
    values["seasonal_xmas_advent_max_unlocked_day"] = "5";
    values["seasonal_xmas_advent_disabled_days"] = "2,4";
    StartAt(9);
    EXPECT_EQ(Day(), 5);
    EXPECT_TRUE(Data().IsDayDisabled(4) && !Data().IsDayDisabled(3));
    values["seasonal_xmas_advent_disabled_days"] = "";
    // The maximum of 5 is still set, so this also shows that the minimum wins over it.
    values["seasonal_xmas_advent_min_unlocked_day"] = "24";
    values["seasonal_xmas_advent_force_house_unlocked"] = "true";
    StartAt(9);
    EXPECT_EQ(Day(), 24);
    EXPECT_TRUE(Data().HouseForced() && !Data().IsDayDisabled(4));
}

// The calendar waits for the time, but not for ever; what comes late is shown when it comes.
TEST_F(December, OpensWithWhatIsKnownWhenServersAreSlow) {
    StartAt(4);
    StartAt(6);
    service->StopRoutines();
    int changes = 0;
    Referable listener;
    Data().UnlockChanged.Add({&listener, [&] { ++changes; }});
    // Turning the clock by 15 minutes makes the service ask the servers again instead of going on
    // with the time it has.
    Away(60, 900);
    EXPECT_GE(changes, 2) << "at once, and when the servers have answered";
    EXPECT_TRUE(app->HasLogged("Unlock (focus, refreshed)"));
}

TEST_F(December, AFailureKeepsTheDay) {
    StartAt(4);
    // Put in after StartAt, which replaces the app and whatever had been put into it.
    app->Put("data", "bare", R"({ "AdventGameData": {} })");
    app->Put("templates", "bare", R"({ "AdventUnlockService": { "_gameData": "bare" } })");
    auto bare = SceneObject::Create(*Content::Find<Template>("bare")).Get<AdventUnlockService>();
    // Announced before the routine runs. The day kept is 0 because this service has not resolved
    // one before.
    app->ExpectError("[Advent] Unlock (calendar) failed, keeping day 0: the game data has no calendar");
    bare->Start(bare->RefreshAndResolve("calendar"));
    app->Run(4);
    EXPECT_FALSE(bare->GameData()->HasResolvedUnlock());
}

}  // namespace
}  // namespace TC::World::Game::AdventCalendar
