/*
 * Puts the state of the windows into short text, joining neighbouring doors with the same label
 * into one run.
 */
#include "advent/calendar/rules/door.h"

#include "engine/text/format.h"
#include "engine/text/joined.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

std::string DoorLabel(const AdventDoor& door) {
    std::vector<std::string> notes;
    // Having been opened is noted only for an unlocked door; a completed one gets no such note.
    if (door.State == AdventWindowState::Unlocked && door.WasOpened) notes.emplace_back("opened");
    if (door.IsToday) notes.emplace_back("today");
    const std::string state(EnumName(door.State));
    return notes.empty() ? state : Format("{0} ({1})", state, Joined(notes));
}

std::string DescribeWindowStates(std::span<const AdventDoor> doors) {
    std::vector<std::string> runs;
    for (std::size_t first = 0, next; first < doors.size(); first = next) {
        const std::string label = DoorLabel(doors[first]);
        const auto goesOn = [&](std::size_t i) {
            // A run needs days without a gap as well as equal labels: locked days 1, 2 and 4 give
            // "1–2 Locked" and "4 Locked". Looking back at i - 1 is in range because the search
            // starts after the first door.
            return i < doors.size() && doors[i].Day == doors[i - 1].Day + 1 && DoorLabel(doors[i]) == label;
        };
        for (next = first + 1; goesOn(next);) ++next;
        runs.push_back(next == first + 1 ? Format("{0} {1}", doors[first].Day, label)
                                         : Format("{0}–{1} {2}", doors[first].Day, doors[next - 1].Day, label));
    }
    return Joined(runs);
}

}  // namespace TC::World::Game::AdventCalendar
