#include "advent/activity/show/reaction_plan.h"

#include <algorithm>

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

}  // namespace TC::World::Game::AdventCalendar::AdventReactionPlan
