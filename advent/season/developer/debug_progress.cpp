/*
 * Works out three lists from data handed in, and changes nothing itself: the rewarded days up to a
 * limit, the day numbers absent from such a list, and the ids of placeable items. MissingDays is
 * meant to be fed with what DaysThrough returned for the same lastDay.
 */
#include "advent/season/developer/debug_progress.h"

#include <algorithm>
#include <map>

#include "advent/activity/lists.h"
#include "advent/activity/tree/decoration_plan.h"

namespace TC::World::Game::AdventCalendar {

std::vector<AdventDebugDay> AdventDebugProgress::DaysThrough(const std::vector<AdventDayEntry>& days, int lastDay) {
    std::map<int, std::string> rewards;  // by day
    for (const AdventDayEntry& day : days) {
        const AdventItem* reward = day.Reward();
        const bool isWanted = day.dayNumber > 0 && day.dayNumber <= lastDay;
        // The map sorts by day, and emplace keeps the first entry of a day that occurs twice: days
        // 3, 1, 3 come out as 1, 3.
        if (isWanted && reward && !reward->Id().empty()) rewards.emplace(day.dayNumber, reward->Id());
    }
    std::vector<AdventDebugDay> written;
    for (const auto& [day, reward] : rewards) written.push_back({day, reward});
    return written;
}

std::vector<int> AdventDebugProgress::MissingDays(const std::vector<AdventDebugDay>& written, int lastDay) {
    std::vector<int> missing;
    // With days 1 and 3 written and a lastDay of 4 this gives 2 and 4.
    for (int day = 1; day <= lastDay; ++day) {
        if (std::ranges::find(written, day, &AdventDebugDay::Day) == written.end()) missing.push_back(day);
    }
    return missing;
}

std::vector<std::string> AdventDebugProgress::PlaceableIds(const std::vector<Engine::Ref<AdventItem>>& catalogue) {
    std::vector<std::string> ids;
    for (const auto& item : catalogue) {
        if (AdventDecorationPlan::IsPlaceable(item) && !Contains(ids, item->Id())) ids.push_back(item->Id());
    }
    return ids;
}

}  // namespace TC::World::Game::AdventCalendar
