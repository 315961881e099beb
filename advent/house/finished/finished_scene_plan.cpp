/*
 * Decides by plain rules, without any state, which days show their finished scene, and whether two
 * boxes overlap.
 */
#include "advent/house/finished/finished_scene_plan.h"

#include <algorithm>

#include "advent/activity/lists.h"
#include "advent/season/days/calendar_config.h"

namespace TC::World::Game::AdventCalendar::AdventFinishedScenePlan {

using namespace Engine;

Days DaysToShow(const Days& completed, AdventHouseEntryMode mode, int playedDay) {
    Days days;
    for (int day = 1; day <= AdventCalendarConfig::TOTAL_DAYS; ++day) {
        // With days 1, 3 and 5 completed, a visit to day 3 gives 1 and 5; free roam gives all
        // three.
        const bool isPlayed = mode == AdventHouseEntryMode::Region && day == playedDay;
        if (!isPlayed && Contains(completed, day)) days.push_back(day);
    }
    return days;
}

bool Shows(int day, const Days& completed, AdventHouseEntryMode mode, int playedDay) {
    return Contains(DaysToShow(completed, mode, playedDay), day);
}

bool ShowsInPlaceOfRoom(int day, const Days& completed, bool roomLeaves) {
    // In free roam no day is left out as played, so only its completion counts here.
    return roomLeaves && Shows(day, completed, AdventHouseEntryMode::FreeRoam, day);
}

bool Overlaps(const Box& a, const Box& b) {
    // Negative where the boxes lie apart and 0 where they just touch; neither is an overlap.
    const Vec2 common{std::min(a.max.x, b.max.x) - std::max(a.min.x, b.min.x),
                      std::min(a.max.y, b.max.y) - std::max(a.min.y, b.min.y)};
    return common.x > OVERLAP_EPSILON && common.y > OVERLAP_EPSILON;
}

}  // namespace TC::World::Game::AdventCalendar::AdventFinishedScenePlan
