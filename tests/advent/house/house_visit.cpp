/*
 * Opens the advent house as the calendar does and plays it by touch. The constructor writes
 * earlier progress into the profile, loads the calendar scene once and leaves the rest to Reopen,
 * which loads a new house scene on top for each visit. Rooms, states and objects are looked up
 * from that scene's root. The finger turns world points into screen points and plays a room by
 * asking it for a hint again after each step.
 */
#include "tests/advent/house/house_visit.h"

#include <numeric>

#include "advent/house/tree/decorate_button.h"
#include "advent/rooms/activity_room.h"
#include "advent/season/game_data.h"
#include "engine/draw/camera.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;
using Tidewell::VorUziv::Core::GameEvents::GameEvent_Void;

// Days(0) gives an empty list. The number becomes an unsigned size, so it must not be negative.
std::vector<int> HouseVisit::Days(int last) {
    std::vector<int> days(std::size_t(last), 0);
    std::iota(days.begin(), days.end(), 1);
    return days;
}

HouseVisit::HouseVisit(int day, const std::vector<int>& completed) {
    for (const int done : completed) {
        Progress().GE_SaveDayCompleted(done);
        // The config needs a row for each completed day, but a row may lack a reward; then only
        // the day is stored.
        if (const AdventItem* reward =
                Content::Find<AdventGameData>("advent/so-advent-game-data")->Config()->DayEntry(done)->Reward()) {
            Progress().GE_SaveItemCollected(reward->Id());
        }
    }
    // Registered before a house is loaded, so that no closing is missed.
    Content::Find<GameEvent_Void>("advent/events/Advent-HouseClosed")->RegisterListener(&_closed);
    Build("Game-AdventCalendar");  // it stays behind the house
    Scenes::Load("Game-AdventCalendar", SceneMode::Additive);
    Reopen(day);
}

void HouseVisit::Reopen(int day) {
    auto& data = *Content::Find<AdventGameData>("advent/so-advent-game-data");
    data.SelectedDay = day;
    // Day 0 asks for the whole house. Any other number asks for a region, even 25, and the house
    // itself has to cope with that.
    data.HouseEntryMode = day == WholeHouse ? AdventHouseEntryMode::FreeRoam : AdventHouseEntryMode::Region;
    Reopen();
}

void HouseVisit::Reopen() {
    // The first visit has nothing to unload. The count is cleared only after a frame, so that what
    // the old house raises up to then isn't taken for the closing of the new one.
    if (_load.IsValid()) Scenes::Unload(_load);
    Frame();
    _closed.count = 0;
    _load = Scenes::Load("Game-AdventHouse", SceneMode::Additive);
    for (int frames = 0; !_load.Result(); ++frames) {
        // After 1001 frames without a result the test fails instead of hanging.
        if (frames > 1000) throw std::runtime_error("The house doesn't open");
        Frame();
    }
    _house = _load.Result()->Root();
}

Core::Profiles::SOProfileAdventData& HouseVisit::Progress() {
    return *Content::Find<Core::Profiles::SOProfileAdventData>("advent/so-profile-advent-data");
}

AdventActivityRoom& HouseVisit::Room() {
    if (AdventActivityRoom* room = House().CurrentActivity()) return *room;
    throw std::runtime_error("No room is played");
}

SceneObject& HouseVisit::In(std::string_view path) { return *_house->Find(path); }

std::string HouseVisit::State() {
    const SceneObject* state = In("States").Get<StateMachine>()->CurrentState();
    return state ? state->Name() : "";
}

void HouseVisit::RunUntil(std::string_view state, float longest) {
    // The state is looked at before each step of 0.1 s, so one that is reached already costs no
    // time, while one that comes and goes within a step is missed.
    for (float waited = 0; State() != state && waited < longest; waited += 0.1f) Run(0.1f);
    EXPECT_EQ(State(), state) << "after " << longest << " s";
}

// The finger

static Vec2 OnScreen(const AdventHouse_Logic& house, Vec2 world) {
    return house.Object().Find("Camera")->Get<Camera>()->ToScreen(Vec3(world));
}

void Carry(TestApp& app, const AdventHouse_Logic& house, Vec2 fromWorld, Vec2 toWorld) {
    constexpr int Steps = 10;
    // Both ends are worked out before the press, so a camera that moves meanwhile doesn't bend the
    // path.
    const Vec2 from = OnScreen(house, fromWorld), to = OnScreen(house, toWorld);
    app.Press(from);
    for (int step = 1; step <= Steps; ++step) app.Move(Lerp(from, to, float(step) / Steps));
    app.Release();
}

static void TapAt(TestApp& app, Vec2 screen) {
    app.Press(screen);
    app.Release();
}

// What whoever makes a room has to mend where there is nothing that a child could do next.
static std::string DeadEnd(const AdventActivityRoom& room, const AdventHintTarget& hint) {
    const std::vector<AdventGoalState>& goals = room.State().Goals;
    // The index of the first open goal is used in the model's list as well, so both lists must
    // have the same order.
    const auto next = std::ranges::find(goals, false, &AdventGoalState::Complete);
    if (hint.Kind != AdventHintKind::None || next == goals.end()) return "the hint leads nowhere: " + hint.Text();
    const std::string& slot = room.Model()->Goals()[std::size_t(next - goals.begin())].Id;
    return room.Name() + " can't be solved: Elements has nothing left for the slot " + slot +
           ". Add it, or mend what that accepts";
}

void FollowHint(TestApp& app, AdventHouse_Logic& house) {
    const auto& done = house.Overlay().DoneButton;
    if (done->IsShown()) return TapAt(app, OnScreen(house, Vec2(done->Object().Position())));
    const AdventActivityRoom& room = *house.CurrentActivity();
    const AdventHintTarget hint = room.Hint();
    const auto points = room.TryHintPoints(hint);
    // This ends only the one step; Solve has to ask for the fatal failure itself.
    ASSERT_TRUE(points) << DeadEnd(room, hint);
    // Over a tray the hand waits at its upper edge, since it would be covered.
    const Vec2 below = room.Tree() ? Vec2(0, 1) : Vec2();
    if (hint.Kind != AdventHintKind::Tap) return Carry(app, house, points->From - below, points->To);
    TapAt(app, OnScreen(house, points->From));
}

void Solve(TestApp& app, AdventHouse_Logic& house) {
    const AdventActivityRoom& room = *house.CurrentActivity();
    // After each hint the room gets a second to settle. Sixty hints without success end the loop,
    // and the check below fails.
    for (int tries = 0; !room.IsSolved() && tries < 60; ++tries) {
        FollowHint(app, house);
        if (testing::Test::HasFatalFailure()) return;
        app.Run(1);
    }
    EXPECT_TRUE(room.IsSolved());
}

Vec2 HouseVisit::OnScreen(Vec2 world) { return AdventCalendar::OnScreen(House(), world); }

void HouseVisit::Carry(Vec2 from, Vec2 to) { AdventCalendar::Carry(*this, House(), from, to); }

void HouseVisit::TapOn(std::string_view path) { TapAt(*this, OnScreen(Vec2(In(path).Position()))); }
void HouseVisit::FollowHint() { AdventCalendar::FollowHint(*this, House()); }
void HouseVisit::Solve() { AdventCalendar::Solve(*this, House()); }

std::string HouseVisit::Problems() const {
    std::string problems;
    for (const Log::Line& line : lines) {
        if (line.level != Log::Level::Info) problems += line.text + "\n";
    }
    return problems;
}

}  // namespace TC::World::Game::AdventCalendar
