/*
 * Plays a season in the running app: from the main menu to the calendar, through the rooms of
 * single days and into the open house. Start() comes first in each test and serves as a restart
 * too, as it carries the saved progress over to a new app. Enter(), Play() and Leave() go a
 * child's way by tapping, whereas PlayAtOnce() writes a day's results directly. Each test ends by
 * looking through the app's log for problems.
 */
#include <cstdlib>
#include <optional>
#include <set>

#include "advent/calendar/window/window_view.h"
#include "advent/house/free_roam/scene_sticker.h"
#include "advent/house/house_logic.h"
#include "advent/rooms/activity_room.h"
#include "engine/device/user_files.h"
#include "engine/draw/screen.h"
#include "engine/math/random.h"
#include "tests/advent/calendar/calendar_app.h"
#include "tests/advent/house/house_visit.h"

namespace TC::World::Game::AdventCalendar {
namespace {

using namespace Engine;
using Progress = Core::Profiles::SOProfileAdventData;

// A child's December, from the main menu to the open house. There is no net.
class WholeSeason : public testing::Test {
protected:
    // The app is started, with what it has saved before it was ended.
    void Start() {
        // The file is read while the old app still stands and written back before the services are
        // made, so that they can find it. On the first call there is no app and nothing to carry
        // over.
        std::optional<std::string> saved;
        if (app) saved = UserFiles::Read(std::string(Progress::FILE_NAME));
        app.reset();
        app.emplace();
        if (saved) UserFiles::Write(std::string(Progress::FILE_NAME), *saved);
        app->Make("services/remote_config");
        app->Make("services/advent");
        app->Make("loading/screen");
        app->Open("hub_main_menu");
        app->Run(3);
        app->Tap("Menu/Advent/Way in");
        app->WaitFor("UserControl");
        app->Run(0.5f);
    }

    void Enter(int day) {
        app->Tap(app->Window(day));
        app->WaitFor([&] { return RoomState() == "TaskActivity"; });
        app->Run(0.5f);
    }
    void Leave() {
        app->Tap("/Game-AdventHouse/Hud/Calendar");
        ComeHome();
    }
    void ComeHome() {
        app->WaitFor("UserControl");
        EXPECT_FALSE(app->House());
    }
    // Ends in the room, because what comes next depends on the progress: the calendar, or free
    // roam once the last missing day is done.
    void Play(int day) {
        Enter(day);
        Solve(*app, *app->House());
    }
    void PlayAtOnce(int day) {
        const AdventItem* reward = app->Calendar().GameData().Config()->DayEntry(day)->Reward();
        // Saves what a played day would: opened, collected if the day has a reward, and completed.
        // The refresh then shows it in the calendar that is already open.
        app->Progress().GE_SaveWindowOpened(day);
        if (reward) app->Progress().GE_SaveItemCollected(reward->Id());
        app->Progress().GE_SaveDayCompleted(day);
        app->Calendar().RefreshWindowStates();
    }
    std::string RoomState() {
        // Empty without a house or a state, so that it can be asked again and again while a room
        // is awaited.
        if (!app->House()) return "";
        const SceneObject* state = app->Get<StateMachine>("/Game-AdventHouse/States").CurrentState();
        return state ? state->Name() : "";
    }
    bool HasBauble(int day) { return app->IsSeen(app->Window(day) + "/Hanger/Item"); }

    AdventSceneSticker& Thing(std::string_view id) {
        for (AdventSceneSticker* thing : app->House()->Object().GetAllInChildren<AdventSceneSticker>(true)) {
            if (thing->Id() == id) return *thing;
        }
        throw std::runtime_error("There is no " + std::string(id));
    }
    std::string Problems() const {
        std::string problems;
        for (const Log::Line& line : app->lines) {
            // Whatever isn't Info counts, except for lines about Firebase, since there is no net.
            if (line.level != Log::Level::Info && line.text.find("Firebase") == std::string::npos) {
                problems += line.text + "\n";
            }
        }
        return problems;
    }

    std::optional<CalendarApp> app;
};

// Rooms of every kind are played; the others are tested one by one. SEASON=all plays them here too.
TEST_F(WholeSeason, LeadsFromTheFirstWindowToTheOpenHouse) {
    // An empty set stands for every day. Without SEASON, days 1, 9 and 24 are played and the other
    // 21 are only written.
    const std::set<int> played = std::getenv("SEASON") ? std::set<int>{} : std::set<int>{1, 9, 24};
    Start();
    for (int day = 1; day <= Progress::AdventTotalDays; ++day) {
        SCOPED_TRACE(day);
        EXPECT_FALSE(HasBauble(day));
        if (!played.empty() && !played.contains(day)) {
            PlayAtOnce(day);
            continue;
        }
        Play(day);
        // The last day doesn't lead back to the calendar but on into the house.
        if (day == Progress::AdventTotalDays) break;
        ComeHome();
        EXPECT_TRUE(HasBauble(day));
    }
    app->WaitFor([this] { return RoomState() == "FreeRoam"; });
    EXPECT_TRUE(app->Progress().houseUnlocked());
    app->Run(1);

    // Something is carried to another room, and is there after a restart.
    constexpr std::string_view cat = "scene-tc-missing-shoe/Props/Cat";
    const Vec2 there = app->House()->RegionForDay(2)->WorldRect().Center();
    Carry(*app, *app->House(), Thing(cat).RestWorldRect().Center(), there);
    app->Run(0.5f);
    // It may come to rest a little beside the aim, so the comparison after the restart uses this
    // place.
    const Vec2 left = Thing(cat).RestWorldRect().Center();
    EXPECT_LT(Distance(left, there), 1);
    Leave();
    EXPECT_TRUE(HasBauble(Progress::AdventTotalDays));
    // Asked before Start(), which replaces the app and its log.
    EXPECT_EQ(Problems(), "");

    Start();
    app->Tap("/Game-AdventCalendar/Hud/House");
    app->WaitFor([this] { return RoomState() == "FreeRoam"; });
    EXPECT_LT(Distance(Thing(cat).RestWorldRect().Center(), left), 0.01f);
    EXPECT_EQ(Problems(), "");
}

// The house opens when the last of all days is done, whichever that is.
TEST_F(WholeSeason, MayBePlayedInAnyOrder) {
    Start();
    // That makes 21 days; 1, 23 and 24 are still missing.
    for (int day = 2; day <= 22; ++day) PlayAtOnce(day);

    Enter(1);
    // Following a hint doesn't finish the day, and leaving half-way gives no bauble.
    FollowHint(*app, *app->House());
    Leave();
    EXPECT_FALSE(HasBauble(1));
    Play(1);
    ComeHome();
    EXPECT_TRUE(HasBauble(1));

    Play(9);  // again
    ComeHome();
    // The 21 and day 1: playing day 9 again adds nothing.
    EXPECT_EQ(app->Progress().completedDayCount(), 22);

    Play(24);
    ComeHome();
    // 23 of 24 days: finishing the one with the highest number isn't enough.
    EXPECT_FALSE(app->Progress().houseUnlocked());
    Play(23);
    app->WaitFor([this] { return RoomState() == "FreeRoam"; });
    EXPECT_TRUE(app->Progress().houseUnlocked());
    EXPECT_EQ(Problems(), "");
}

// An impatient child who goes in and out, with 23 days done. For a longer hunt:
// TOUCHES=9999 build/tests/test_advent --gtest_filter='WholeSeason.StandsWildTouches'
TEST_F(WholeSeason, StandsWildTouches) {
    const char* wanted = std::getenv("TOUCHES");
    const int touches = wanted ? std::atoi(wanted) : 60;
    Start();
    for (int day = 1; day <= 23; ++day) PlayAtOnce(day);
    // A fixed seed, so that a failure can be repeated with the same touches.
    Random dice(5);
    const auto anywhere = [&dice] { return Vec2(dice.Value(), dice.Value()) * Screen::Size(); };
    for (int touch = 0; touch < touches; ++touch) {
        app->Press(anywhere());
        if (dice.Range(0, 3) == 0) app->Move(anywhere());
        app->Release();
        app->Run(dice.Range(0.f, 1.5f));
        // A touch may have led out to the main menu. The log has to be read before Start() drops
        // it; the saved days are carried over.
        if (app->IsActive("hub_main_menu")) {
            EXPECT_EQ(Problems(), "");
            Start();
        }
    }
    EXPECT_EQ(Problems(), "");
}

}  // namespace
}  // namespace TC::World::Game::AdventCalendar
