/*
 * Turns days and their areas into the specs of rooms, checks which days have a region, and settles
 * how the house is entered and left. RoomSpecs throws on a repeated day, since a room's id comes
 * from its day alone, while Problems reports every kind of mismatch as text and leaves the
 * decision to its caller.
 */
#include "advent/presentation/frame/house_grid.h"

#include <algorithm>
#include <map>
#include <stdexcept>

#include "engine/text/format.h"
#include "engine/text/joined.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

static constexpr int days = 24;

std::string AdventHouseGrid::RoomId(int day) { return Format("day-{0:00}", day); }

std::vector<AdventHouseRoomSpec> AdventHouseGrid::RoomSpecs(std::vector<std::pair<int, Box>> regions) {
    std::map<int, int> count;
    for (const auto& [day, area] : regions) ++count[day];
    // The repeated days are gathered first, so that the exception names all of them at once.
    std::vector<std::string> repeated;
    for (const auto& [day, times] : count) {
        if (times > 1) repeated.push_back(std::to_string(day));
    }
    if (!repeated.empty()) throw std::invalid_argument("More than one region for day " + Joined(repeated) + ".");

    // The list was passed by value, so sorting leaves the caller's order alone. No day occurs
    // twice by now, so the order is unambiguous.
    std::ranges::sort(regions, {}, &std::pair<int, Box>::first);
    std::vector<AdventHouseRoomSpec> specs;
    for (const auto& [day, area] : regions) specs.push_back({day, RoomId(day), area});
    return specs;
}

std::vector<std::string> AdventHouseRegionSet::Problems(const std::vector<int>& regionDays) {
    std::map<int, int> count;
    // Each day starts with a count of 0, or a missing one would not be in the map at all. Regions
    // for 1, 1 and 25 then give 2 to 24 as missing, 1 as repeated and 25 as unknown.
    for (int day = 1; day <= days; ++day) count[day] = 0;
    for (const int day : regionDays) ++count[day];
    std::vector<std::string> missing, repeated, unknown;
    for (const auto& [day, times] : count) {
        if (times == 0) missing.push_back(std::to_string(day));
        if (times > 1) repeated.push_back(std::to_string(day));
        if (day < 1 || day > days) unknown.push_back(std::to_string(day));
    }
    std::vector<std::string> problems;
    if (!missing.empty()) problems.push_back("no region for day " + Joined(missing) + ": those days have no room");
    if (!repeated.empty()) problems.push_back("more than one region for day " + Joined(repeated));
    if (!unknown.empty()) problems.push_back(Format("regions for days outside 1–{0}: {1}", days, Joined(unknown)));
    return problems;
}

AdventHouseReturnRoute AdventHouseHandOff::Return(bool isCalendarLoaded) {
    return isCalendarLoaded ? AdventHouseReturnRoute::HouseClosed : AdventHouseReturnRoute::LoadCalendar;
}

bool AdventHouseHandOff::IntroPlaysPrompt(AdventHouseEntryMode mode, bool hasPrompt) {
    return mode == AdventHouseEntryMode::Region && hasPrompt;
}

float AdventHouseHandOff::FadeSeconds(float authored, bool skipsTransitions) {
    const float seconds = std::max(authored, 0.f);
    // Skipping only shortens: 0.5 becomes 0.1, but a fade of 0.05 stays as it is.
    return skipsTransitions ? std::min(seconds, 0.1f) : seconds;
}

}  // namespace TC::World::Game::AdventCalendar
