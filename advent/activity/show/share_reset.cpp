/*
 * Computes how a share behaves while it begins anew: how long the reset lasts, whether an input
 * must first settle the moving pieces, and which picture a pie shows meanwhile. The reset's length
 * feeds the check whether it still plays, and that check decides about settling. Nothing is stored
 * here, so the caller keeps the clock and the reason.
 */
#include "advent/activity/show/share_reset.h"

#include <algorithm>

#include "advent/activity/lists.h"

namespace TC::World::Game::AdventCalendar::AdventShareRules {

float ResetSeconds(AdventShareReset reason, float tooManyDelay, float tooFewDelay, float returnSeconds) {
    if (reason == AdventShareReset::None) return 0;
    const float delay = reason == AdventShareReset::TooFew ? tooFewDelay : tooManyDelay;
    return std::max(0.f, delay) + std::max(0.f, returnSeconds);
}

bool ResetPlaying(float secondsSinceReset, float resetSeconds) {
    return secondsSinceReset >= 0 && secondsSinceReset < resetSeconds;
}

// The verdict is asked as well as the counts, because a reset changes the share even when the
// counts before and after are equal.
bool ChangesShare(const AdventActivityModel& model, const AdventActivityState& before, const AdventActivityStep& step) {
    if (!model.Share()) return false;
    return step.Verdict == AdventActivityVerdict::Reset || Counts(model, before) != Counts(model, step.State);
}

bool SettlesFirst(bool changesShare, bool isAnimating, float secondsSinceReset, float resetSeconds) {
    return changesShare && (isAnimating || ResetPlaying(secondsSinceReset, resetSeconds));
}

bool IsOutOfPie(bool isPlaced, float distanceFromHome, float awayDistance) {
    return isPlaced || distanceFromHome > awayDistance;
}

// After too few, a piece counts as gone wherever it is.
bool DrawsWhileResetting(AdventShareReset reason, Whereabouts piece) {
    return piece.HandedOut || reason == AdventShareReset::TooFew || piece.AwayFromHome;
}

int TakenFrameIndex(int taken, int frames) { return PictureFor(taken, frames); }

int TakenFrameWhileResetting(AdventShareReset reason, const std::vector<Whereabouts>& pieces, int frames) {
    const auto isTaken = [reason](Whereabouts piece) { return DrawsWhileResetting(reason, piece); };
    return TakenFrameIndex(int(std::ranges::count_if(pieces, isTaken)), frames);
}

}  // namespace TC::World::Game::AdventCalendar::AdventShareRules
