#pragma once
#include <span>
#include <string>

#include "advent/calendar/rules/window_state.h"

namespace TC::World::Game::AdventCalendar {

// What the rules know of a window.
struct AdventDoor {
    int Day = 0;
    AdventWindowState State = AdventWindowState::Locked;
    bool IsToday = false;
    bool WasOpened = false;
};

// For developers: "Unlocked (opened, today)", and of all windows "1–3 Completed, 4 Unlocked (today), 5–24 Locked".
std::string DoorLabel(const AdventDoor& door);
std::string DescribeWindowStates(std::span<const AdventDoor> doors);

}  // namespace TC::World::Game::AdventCalendar
