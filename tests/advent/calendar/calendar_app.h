#pragma once
#include <functional>
#include <string>
#include <string_view>

#include "advent/calendar/calendar.h"
#include "advent/season/progress/profile_data.h"
#include "tests/hub/hub_app.h"

namespace TC::World::Game::AdventCalendar {

class AdventHouse_Logic;

// The app with a child in front of the calendar, or in the house behind it.
class CalendarApp : public Hub::HubApp {
public:
    static Core::Profiles::SOProfileAdventData& Progress();

    AdventCalendar_Logic& Calendar() { return Get<AdventCalendar_Logic>("/Game-AdventCalendar/Calendar"); }
    std::string Window(int day);       // the path of its object
    std::string State();               // of the calendar
    AdventHouse_Logic* House() const;  // null while it isn't there

    void WaitFor(const std::function<bool()>& holds, float longest = 40);
    void WaitFor(std::string_view state);
};

}  // namespace TC::World::Game::AdventCalendar
