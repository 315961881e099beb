/*
 * Looks up a day's activity and region for the house; a missing config or day entry leaves the
 * activity null, which callers have to check.
 */
#include "advent/house/finished/day_request.h"

#include "advent/house/house_logic.h"
#include "advent/season/game_data.h"

namespace TC::World::Game::AdventCalendar {

AdventDayRequest AdventDayRequest::Of(int day, const AdventHouse_Logic& house) {
    const AdventCalendarConfig* config = house.GameData().Config();
    const AdventDayEntry* entry = config ? config->DayEntry(day) : nullptr;
    return {day, entry ? entry->activity.Get() : nullptr, house.RegionForDay(day)};
}

}  // namespace TC::World::Game::AdventCalendar
