#pragma once

namespace TC::World::Game::AdventCalendar {

enum class AdventActivityFamily;

// Where a visit of the house is; each step is a state of the same name.
enum class AdventHouseStep {
    Intro = 0,
    LoadData = 1,
    TaskActivity = 3,
    Reward = 4,
    Finale = 5,
    FreeRoam = 6,
    ReturnToCalendar = 8,
};

// When the child may look about by itself.
namespace AdventHouseZoomRule {

constexpr bool ShowsZoomButtons(AdventHouseStep step) { return step == AdventHouseStep::FreeRoam; }

constexpr bool TapDaysPanAndZoom = false;
bool ActivityUserCamera(AdventActivityFamily family);  // in a room where things are only tapped

}  // namespace AdventHouseZoomRule
}  // namespace TC::World::Game::AdventCalendar
