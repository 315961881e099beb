/*
 * Counts taps as a step from one progress to the next: Tap returns the new progress with a result,
 * and the caller stores it. The other functions turn the count and the authored values into what
 * is shown and when.
 */
#include "advent/activity/rules/tap_rules.h"

#include <algorithm>
#include <cmath>

#include "advent/activity/lists.h"

namespace TC::World::Game::AdventCalendar::AdventTapRules {

Tapped Tap(const AdventTapProgress& progress, int requiredTaps, float now, float cooldownSeconds) {
    const int required = Required(requiredTaps);
    // Completion goes before the cooldown, so a finished goal answers AlreadyComplete even while
    // it cools down. Both early answers return the progress unchanged, so a tap that comes too
    // soon doesn't prolong the wait.
    if (progress.Count >= required) return {progress, AdventTapResult::AlreadyComplete};
    if (!progress.Cooldown.CanPress(now, cooldownSeconds)) return {progress, AdventTapResult::CoolingDown};

    const AdventTapProgress next{progress.Count + 1, progress.Cooldown.Pressed(now)};
    return {next, next.Count >= required ? AdventTapResult::Completed : AdventTapResult::Advanced};
}

int Required(int requiredTaps) { return std::max(requiredTaps, 1); }

int StageIndex(int count, int stages) { return PictureFor(count, stages); }

float StageDelay(float authoredSeconds) {
    return std::isfinite(authoredSeconds) && authoredSeconds > 0 ? authoredSeconds : 0;
}
bool ShowsStageAtOnce(float authoredSeconds) { return StageDelay(authoredSeconds) <= 0; }

}  // namespace TC::World::Game::AdventCalendar::AdventTapRules
