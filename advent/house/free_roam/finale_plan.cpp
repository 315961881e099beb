/*
 * Does the arithmetic of the finale without touching the scene: the views and progress of the
 * pull-out, its time-out, the days to reveal, and the size of the rain. The functions here keep no
 * state of their own between calls.
 */
#include "advent/house/free_roam/finale_plan.h"

#include <algorithm>
#include <cmath>

#include "advent/house/finished/finished_scene_plan.h"
#include "advent/presentation/camera/camera_intro.h"
#include "advent/presentation/frame/room_frame.h"

namespace TC::World::Game::AdventCalendar::AdventHouseFinalePlan {

using namespace Engine;

Box WholeHouseView(const Box& house, float fitHalfHeight, float aspect) {
    return AdventRoomFrame::ViewRect(house.Center(), fitHalfHeight, aspect);
}

// No length counts as over at once, which also keeps the division away from zero.
float PullOutProgress(float elapsed, float seconds) { return seconds <= 0 ? 1 : Clamp01(elapsed / seconds); }

Box PullOutViewAt(const Box& from, const Box& to, float elapsed, float seconds, Ease ease) {
    const float progress = PullOutProgress(elapsed, seconds);
    // The ends are returned as they are, so the last view equals `to` without rounding.
    if (progress <= 0) return from;
    return progress >= 1 ? to : AdventCameraOutro::ViewAt(from, to, progress, ease);
}

bool IsExactFit(float halfHeight, Vec2 centre, float fitHalfHeight, Vec2 houseCentre, float tolerance) {
    const auto isSame = [tolerance](float a, float b) { return std::abs(a - b) <= tolerance; };
    return isSame(halfHeight, fitHalfHeight) && isSame(centre.x, houseCentre.x) && isSame(centre.y, houseCentre.y);
}

float ExitTimeoutSeconds(float restoreSeconds, float marginSeconds) {
    return std::max(restoreSeconds, 0.f) + std::max(marginSeconds, 0.f);
}

std::vector<int> WholeHouseScenes(const std::vector<int>& completedDays, int playedDay, bool roomLeaves) {
    std::vector<int> days =
        AdventFinishedScenePlan::DaysToShow(completedDays, AdventHouseEntryMode::FreeRoam, playedDay);
    // The played room is still there itself if it doesn't leave, so its day drops out: {22, 23,
    // 24} with 24 played becomes {22, 23}.
    if (!roomLeaves) std::erase(days, playedDay);
    return days;
}

std::vector<int> ScenesRevealedAtPullOut(const std::vector<int>& completedDays, int playedDay, bool roomLeaves,
                                         const std::vector<int>& shownDays) {
    std::vector<int> days = WholeHouseScenes(completedDays, playedDay, roomLeaves);
    std::erase_if(days, [&](int day) { return std::ranges::find(shownDays, day) != shownDays.end(); });
    return days;
}

float ConfettiAfter(float pullOutSeconds) { return std::max(pullOutSeconds, 0.f); }

float RainScale(float viewHalfHeight, float referenceHalfHeight) {
    return viewHalfHeight > 0 && referenceHalfHeight > 0 ? viewHalfHeight / referenceHalfHeight : 1;
}

float RainEmitterWidth(float viewWidth, float scale, float authoredWidth, float margin) {
    // A view 20 wide at scale 2 and margin 1.1 needs 20 / 2 * 1.1 = 11, so an authored 8 grows to
    // 11 and a 12 stays. A margin below 1 counts as 1.
    return scale <= 0 ? authoredWidth : std::max(authoredWidth, viewWidth / scale * std::max(margin, 1.f));
}

}  // namespace TC::World::Game::AdventCalendar::AdventHouseFinalePlan
