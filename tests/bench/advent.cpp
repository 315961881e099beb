/*
 * Walks the advent's scenes as a child would and prints what each step costs. The waits poll state
 * machines by name: a scene is loaded or a window opened, then frames run until the machine stands
 * in the state that is wished for. The profile's saved days decide what the scenes show, so they
 * are written before a scene opens, or the calendar is told to look again.
 */
#include "tests/bench/advent.h"

#include "advent/calendar/calendar.h"
#include "advent/season/game_data.h"
#include "engine/data/content.h"
#include "engine/scene/scenes.h"

namespace Bench {

using namespace Engine;
using namespace TC::World::Game::AdventCalendar;
using Tidewell::VorUziv::Core::GameEvents::GameEvent_Void;

static AdventGameData& Data() { return *Content::Find<AdventGameData>("advent/so-advent-game-data"); }

// Gives an empty name while the scene isn't there yet or its machine has no state, so that a wait
// can ask from the first frame on.
static std::string StateOf(const std::string& machine) {
    const SceneObject* states = Scenes::FindObject(machine);
    const SceneObject* state = states ? states->Get<StateMachine>()->CurrentState() : nullptr;
    return state ? state->Name() : "";
}

// The function keeps the pointer, not a copy, so the name has to outlive it. The callers pass
// literals.
static std::function<bool()> IsInCalendar(const char* state) {
    return [state] { return StateOf("Game-AdventCalendar/Calendar/States") == state; };
}

static std::function<bool()> IsInHouse(const char* state, const std::string& scene = "Game-AdventHouse") {
    return [=] { return StateOf(scene + "/States") == state; };
}

// The house around a room is captured and blurred before the room is shown.
void MeasureRoom(App& app, const std::string& scene, double bare) {
    Scenes::Load(scene);
    MeasureUntil(app, "A day's room, from the wish until it may be played", IsInHouse("TaskActivity", scene));
    MeasureFrames(app, "A day's room, with the blurred house around it");
    PrintMemory(bare);
}

static AdventCalendar_Logic& OpenCalendar(App& app) {
    Data().Profile()->GE_SaveHwmServer(24);
    Scenes::Load("AdventHost");
    MeasureUntil(app, "The calendar, from the wish to its curtain's end", IsInCalendar("Intro"));
    while (!IsInCalendar("UserControl")()) Frame(app);
    return *Scenes::FindObject("Game-AdventCalendar/Calendar")->Get<AdventCalendar_Logic>();
}

void MeasureWholeHouse(App& app, double bare) {
    for (int day = 1; day <= 24; ++day) Data().Profile()->GE_SaveDayCompleted(day);
    OpenCalendar(app).GoToWindowTransitionOut(nullptr);
    MeasureUntil(app, "The whole house, from the wish until it may be played with", IsInHouse("FreeRoam"));
    MeasureFrames(app, "The whole house, with all that is in it");
    PrintMemory(bare);
}

// From its curtain through all of its windows and back.
void MeasureCalendar(App& app, double bare) {
    Data().Profile()->ClearAdventData();
    AdventCalendar_Logic& calendar = OpenCalendar(app);
    MeasureFrames(app, "The calendar on its first day: all windows closed");

    // This reference serves all three visits below, so the world has to outlive each room.
    const SceneObject& world = *Scenes::FindObject("Game-AdventCalendar/World");
    // Days 1 to 23, which leaves the last one open. The calendar is on the screen already, hence
    // the refresh.
    for (int day = 1; day < 24; ++day) Data().Profile()->GE_SaveDayCompleted(day);
    calendar.RefreshWindowStates();
    MeasureFrames(app, "The calendar with 23 baubles");
    PrintMemory(bare);

    for (const int day : {1, 12, 23}) {
        calendar.GoToWindowTransitionOut(calendar.WindowForDay(day));
        // A null window, as above, means the whole house; here the world being switched off shows
        // that the room has taken over.
        MeasureUntil(app, "From the tap on a window into its room", [&world] { return !world.IsActive(); });
        for (int i = 0; i < 30; ++i) Frame(app);
        // Stands for the child leaving the house. The next window is tapped after the calendar has
        // its user control back.
        Content::Find<GameEvent_Void>("advent/events/Advent-HouseClosed")->Raise();
        while (!IsInCalendar("UserControl")()) Frame(app);
        PrintMemory(bare);
    }
}

}  // namespace Bench
