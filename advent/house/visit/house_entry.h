#pragma once
#include <optional>
#include <string>

#include "advent/house_entry_mode.h"
#include "advent/season/days/day_entry.h"

namespace TC::World::Game::AdventCalendar {

// How a visit of the house begins: in one day's room, or in the whole house.
struct AdventHouseEntry {
    int Day = 0;
    AdventHouseEntryMode Mode = AdventHouseEntryMode::FreeRoam;
    bool FromDebug = false;  // the developer's settings have chosen it

    bool IsRegion() const { return Mode == AdventHouseEntryMode::Region; }
    std::string ToString() const;
    bool operator==(const AdventHouseEntry&) const = default;

    static AdventHouseEntry Choose(const AdventHouseEntry& calendar, bool isCalendarLoaded,
                                   const AdventHouseEntry& developer);
    static AdventHouseEntry WholeHouse(bool fromDebug) { return {0, AdventHouseEntryMode::FreeRoam, fromDebug}; }

    // Why a day can't be played, if it can't.
    static std::optional<std::string> RegionProblem(const AdventHouseEntry& entry, bool hasDayEntry, bool hasRegion,
                                                    bool hasRoom);
};

namespace AdventHousePrompt {

// What the child is told to do; not set for a day that says nothing.
AdventAudioReference Choose(const AdventDayEntry* day);

}  // namespace AdventHousePrompt
}  // namespace TC::World::Game::AdventCalendar
