/*
 * Settles how a visit of the house begins: which of two entries counts, why a day's room can't be
 * played, and which prompt belongs to the day.
 */
#include "advent/house/visit/house_entry.h"

#include "advent/presentation/frame/house_grid.h"
#include "advent/season/days/calendar_config.h"
#include "engine/text/format.h"

namespace TC::World::Game::AdventCalendar {

using Engine::Format;

std::string AdventHouseEntry::ToString() const {
    const std::string_view source = FromDebug ? " (debug SO)" : "";
    return IsRegion() ? Format("Region day {0}{1}", Day, source) : Format("FreeRoam{0}", source);
}

AdventHouseEntry AdventHouseEntry::Choose(const AdventHouseEntry& calendar, bool isCalendarLoaded,
                                          const AdventHouseEntry& developer) {
    AdventHouseEntry entry = isCalendarLoaded ? calendar : developer;
    // Set from the choice alone, whatever the chosen entry carried before.
    entry.FromDebug = !isCalendarLoaded;
    return entry;
}

std::optional<std::string> AdventHouseEntry::RegionProblem(const AdventHouseEntry& entry, bool hasDayEntry,
                                                           bool hasRegion, bool hasRoom) {
    constexpr int Days = AdventCalendarConfig::TOTAL_DAYS;
    // The whole house has no problem to report. For a day, the first failing check gives the text:
    // day 0 is reported as out of range, even if its row and region are missing too. No value
    // means that it can be played.
    if (!entry.IsRegion()) return {};
    if (entry.Day < 1 || entry.Day > Days) return Format("day {0} is outside 1–{1}", entry.Day, Days);
    if (!hasDayEntry) return Format("day {0} has no row in the config", entry.Day);
    if (!hasRegion) return Format("day {0} has no region under [House]/Regions", entry.Day);
    if (hasRoom) return {};
    return Format("room {0} is missing from the camera rooms (Write Rooms adds it)",
                  AdventHouseGrid::RoomId(entry.Day));
}

AdventAudioReference AdventHousePrompt::Choose(const AdventDayEntry* day) {
    // A missing day and a day without a prompt both give an unset reference.
    return day && day->Prompt() ? *day->Prompt() : AdventAudioReference();
}

}  // namespace TC::World::Game::AdventCalendar
