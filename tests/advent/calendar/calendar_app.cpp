/*
 * Lets tests look into the running calendar and wait for it. Waiting runs the app in steps until a
 * condition holds, and the state's name serves both as a condition and in the message of a wait
 * that failed.
 */
#include "tests/advent/calendar/calendar_app.h"

#include "advent/calendar/window/window_view.h"
#include "advent/house/house_logic.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

Core::Profiles::SOProfileAdventData& CalendarApp::Progress() {
    return *Content::Find<Core::Profiles::SOProfileAdventData>("advent/so-profile-advent-data");
}

std::string CalendarApp::Window(int day) { return Calendar().WindowForDay(day)->Object().Path(); }

std::string CalendarApp::State() {
    if (!Scenes::Find("Game-AdventCalendar")) return "no calendar";
    const auto& states = Get<StateMachine>("/Game-AdventCalendar/Calendar/States");
    // A machine that has not entered a state yet counts as loading.
    return states.CurrentState() ? states.CurrentState()->Name() : "LoadData";
}

AdventHouse_Logic* CalendarApp::House() const {
    const Scene* house = Scenes::Find("Game-AdventHouse");
    return house ? house->Root().Get<AdventHouse_Logic>() : nullptr;
}

void CalendarApp::WaitFor(const std::function<bool()>& holds, float longest) {
    constexpr float Step = 0.25f;  // only its last frame is drawn
    // Asked before each step, so a condition that holds already costs no time; 40 s are at most
    // 160 steps.
    for (float waited = 0; waited < longest && !holds(); waited += Step) Run(Step);
    EXPECT_TRUE(holds()) << "after " << longest << " s in " << State();
}

void CalendarApp::WaitFor(std::string_view state) {
    WaitFor([&] { return State() == state; });
}

}  // namespace TC::World::Game::AdventCalendar
