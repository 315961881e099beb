#pragma once
#include <optional>
#include <string>
#include <vector>

#include "advent/calendar/rules/window_state.h"

namespace TC::World::Game::AdventCalendar {

enum class AdventReturnLine { DayComplete = 0 };

// What a child finds when it comes back from the house: the bauble that it has won hangs itself into the day's window.
struct AdventReturnPlan {
    static constexpr int NO_DAY = 0;

    int RevealDay = NO_DAY;
    std::vector<AdventReturnLine> Lines;

    static AdventReturnPlan For(int lastCompletedDay, std::optional<AdventWindowState> window);
    static constexpr bool IsDay(int day) { return day >= 1 && day <= 24; }

    bool Reveals() const { return RevealDay != NO_DAY; }
    std::string Describe() const;
};

}  // namespace TC::World::Game::AdventCalendar
