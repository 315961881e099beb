#include "advent/activity/show/reaction_plan.h"

#include <algorithm>
#include <cmath>

#include "advent/tolerance.h"

// Where a length isn't known it is not a number, and std::max then keeps its first value.
namespace TC::World::Game::AdventCalendar::AdventReactionPlan {

float TotalSeconds(const std::vector<Span>& steps) {
    const auto end = [](const Span& step) { return step.Loop ? step.At : step.At + step.Duration; };
    return steps.empty() ? 0 : end(*std::ranges::max_element(steps, {}, end));
}

float RoomFramedAtSeconds(const std::vector<Span>& frameRoomSteps) {
    float framed = 0;
    for (const Span& step : frameRoomSteps) {
        framed = std::max(framed, std::max(0.f, step.At) + std::max(0.f, step.Duration));
    }
    return framed;
}

float SuccessLineEndSeconds(float successAtSeconds, float successSeconds) {
    return std::max(0.f, successAtSeconds) + successSeconds;
}

float AudioCapExtraSeconds(float successLineEndSeconds) {
    return std::max(0.f, successLineEndSeconds - LINE_BUDGET_SECONDS);
}

float SolveToLeaveSeconds(float payoffSeconds, float lineEnd) {
    return std::max(payoffSeconds, lineEnd) + REWARD_MIN_SECONDS + REVEAL_HOLD_SECONDS;
}

float LeaveCapSeconds(float lineEnd) { return LEAVE_CAP_SECONDS + AudioCapExtraSeconds(lineEnd); }

bool FitsSolveToLeave(float payoffSeconds, float lineEnd) {
    return !std::isnan(lineEnd) && SolveToLeaveSeconds(payoffSeconds, lineEnd) <= LeaveCapSeconds(lineEnd) + TOLERANCE;
}

bool FitsPayoff(float payoffSeconds, float lineEnd) {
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
    if (frameRoomSteps.size() != 1) return frameRoomSteps.empty();
    const float framed = RoomFramedAtSeconds(frameRoomSteps);
    return std::ranges::all_of(otherStepStarts, [&](float start) { return start >= framed - TOLERANCE; });
}

bool SpeaksOnceRoomFramed(float successAtSeconds, float roomFramedAtSeconds) {
    return roomFramedAtSeconds <= 0 || roomFramedAtSeconds <= successAtSeconds + TOLERANCE;
}

}  // namespace TC::World::Game::AdventCalendar::AdventReactionPlan
