/*
 * Answers whether the times of a payoff stay within their limits and whether its first steps come
 * in order. The functions keep no state, and upper limits are widened by TOLERANCE so that
 * rounding doesn't refuse a value that just meets them.
 */
#include "advent/checks/payoff_budget.h"

#include <algorithm>
#include <cmath>

#include "advent/tolerance.h"

namespace TC::World::Game::AdventCalendar::AdventReactionPlan {

float SolveToLeaveSeconds(float payoffSeconds, float lineEnd) {
    // The longer of the two counts: a payoff of 2.5 and a line that ends at 3 give 3 + 1.25 + 0.3
    // = 4.55.
    return std::max(payoffSeconds, lineEnd) + REWARD_MIN_SECONDS + REVEAL_HOLD_SECONDS;
}

float LeaveCapSeconds(float lineEnd) { return LEAVE_CAP_SECONDS + AudioCapExtraSeconds(lineEnd); }

bool FitsSolveToLeave(float payoffSeconds, float lineEnd) {
    // With NaN as its second argument std::max returns the first, so without this test an unknown
    // end of the line would go unnoticed.
    return !std::isnan(lineEnd) && SolveToLeaveSeconds(payoffSeconds, lineEnd) <= LeaveCapSeconds(lineEnd) + TOLERANCE;
}

bool FitsPayoff(float payoffSeconds, float lineEnd) {
    // A long line stretches the limit: one that ends at 3 allows 3.35.
    return payoffSeconds <= std::max(PAYOFF_MAX_SECONDS, lineEnd + CLIP_TAIL_SECONDS) + TOLERANCE;
}

bool FitsSuccessLineStart(float successAtSeconds) {
    return successAtSeconds >= 0 && successAtSeconds <= SUCCESS_LINE_MAX_START_SECONDS + TOLERANCE;
}

bool FitsStage(float seconds) { return seconds <= STAGE_REACTION_MAX_SECONDS + TOLERANCE; }

bool HoldsHandsFirst(float successAtSeconds, const std::vector<Span>& frameFades) {
    return successAtSeconds <= 0 || std::ranges::all_of(frameFades, [&](const Span& fade) {
               return fade.At + fade.Duration <= successAtSeconds + TOLERANCE;
           });
}

bool FramesRoomFirst(const std::vector<Span>& frameRoomSteps, const std::vector<float>& otherStepStarts) {
    // No framing step is fine, but several fail whatever their times are.
    if (frameRoomSteps.size() != 1) return frameRoomSteps.empty();
    const float framed = RoomFramedAtSeconds(frameRoomSteps);
    return std::ranges::all_of(otherStepStarts, [&](float start) { return start >= framed - TOLERANCE; });
}

bool SpeaksOnceRoomFramed(float successAtSeconds, float roomFramedAtSeconds) {
    return roomFramedAtSeconds <= 0 || roomFramedAtSeconds <= successAtSeconds + TOLERANCE;
}

}  // namespace TC::World::Game::AdventCalendar::AdventReactionPlan
