/*
 * Holds the rules for displays, free of scene objects, so that they work on plain days, boxes and
 * points. DisplayDays asks PictureFor about each day of the calendar, LoadOrder sorts the days
 * that are to be loaded, and the overlap functions tell whether a display would cover the room
 * being played.
 */
#include "advent/house/finished/activity_display_plan.h"

#include <algorithm>

#include "advent/activity/lists.h"
#include "advent/house/finished/finished_scene_plan.h"
#include "advent/season/days/calendar_config.h"

namespace TC::World::Game::AdventCalendar::AdventActivityDisplayPlan {

using namespace Engine;

AdventDayPicture PictureFor(int day, const Days& completed, AdventHouseEntryMode mode, int playedDay,
                            bool isSeenFromAbove) {
    if (day < 1 || day > AdventCalendarConfig::TOTAL_DAYS) return AdventDayPicture::None;
    // The order of these tests matters: a completed day that is played again in Region mode is a
    // LiveRoom, not a FinishedScene.
    if (mode == AdventHouseEntryMode::Region && day == playedDay) return AdventDayPicture::LiveRoom;
    if (Contains(completed, day)) return AdventDayPicture::FinishedScene;
    return isSeenFromAbove ? AdventDayPicture::None : AdventDayPicture::Display;
}

Days DisplayDays(const Days& completed, AdventHouseEntryMode mode, int playedDay,
                 const std::function<bool(int day)>& isSeenFromAbove) {
    Days days;
    for (int day = 1; day <= AdventCalendarConfig::TOTAL_DAYS; ++day) {
        // Without a function to ask, no day counts as seen from above.
        const bool isFromAbove = isSeenFromAbove && isSeenFromAbove(day);
        if (PictureFor(day, completed, mode, playedDay, isFromAbove) == AdventDayPicture::Display) days.push_back(day);
    }
    return days;
}

bool LeavesOutSharedTree(int day) { return day == AdventFinishedScenePlan::SHARED_TREE_DAY; }

bool HiddenByOverlap(const Pictures& neighbour, const Pictures& playedRoom) {
    return !OverlappingPairs(neighbour, playedRoom).empty();
}

// Gives index pairs, neighbour first: (2, 0) means that the neighbour's third box overlaps the
// played room's first. If either list is empty, there are none.
std::vector<std::pair<int, int>> OverlappingPairs(const Pictures& neighbour, const Pictures& playedRoom) {
    std::vector<std::pair<int, int>> pairs;
    for (int i = 0; i < std::ssize(neighbour); ++i) {
        for (int j = 0; j < std::ssize(playedRoom); ++j) {
            if (AdventFinishedScenePlan::Overlaps(neighbour[i], playedRoom[j])) pairs.emplace_back(i, j);
        }
    }
    return pairs;
}

Days LoadOrder(std::vector<std::pair<int, Vec2>> places, Vec2 camera) {
    std::ranges::sort(places, {}, [camera](const auto& place) {
        const Vec2 way = place.second - camera;
        // Squared distance sorts like distance, and the day settles ties. With the camera at (0,
        // 0), day 9 at (5, 0), day 3 at (3, 4) and day 7 at (0, 2) give 25, 25 and 4, so the order
        // is 7, 3, 9.
        return std::pair(Dot(way, way), place.first);
    });
    Days days;
    for (const auto& place : places) days.push_back(place.first);
    return days;
}

float FadeInAlpha(float elapsed, float seconds) { return seconds <= 0 ? 1 : std::clamp(elapsed / seconds, 0.f, 1.f); }

}  // namespace TC::World::Game::AdventCalendar::AdventActivityDisplayPlan
