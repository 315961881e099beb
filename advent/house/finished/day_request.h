#pragma once
#include <string>

namespace TC::World::Game::AdventCalendar {

class AdventActivity;
class AdventHouseRegion;
class AdventHouse_Logic;

// What is to be shown of a day, and where. Nothing is known of an activity or a region that is missing.
struct AdventDayRequest {
    int Day = 0;
    const AdventActivity* Activity = nullptr;
    const AdventHouseRegion* Region = nullptr;

    static AdventDayRequest Of(int day, const AdventHouse_Logic& house);
};

}  // namespace TC::World::Game::AdventCalendar
