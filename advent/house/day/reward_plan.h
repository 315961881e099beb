#pragma once
#include <algorithm>

// How the reward of a day is paced. The child can do nothing from the solve until it is over, so all of it is capped.
// Times are seconds.
namespace TC::World::Game::AdventCalendar::AdventHouseRewardPlan {

inline constexpr float FLY_SECONDS = 0.5f;     // the bauble pops up
inline constexpr float STORE_SECONDS = 0.45f;  // and shrinks away
inline constexpr float CAP_SECONDS = 5;

constexpr float CapSeconds(float leadIn, float extraHold, float payoffExtra) {
    return std::max(leadIn, 0.f) + CAP_SECONDS + std::max(extraHold, 0.f) + std::max(payoffExtra, 0.f);
}
constexpr float RewardCapSeconds(float sinceSolve, float cap, float leadIn) {
    return std::max(std::max(leadIn, 0.f) + FLY_SECONDS + STORE_SECONDS, cap - std::max(sinceSolve, 0.f));
}
constexpr float StoreAt(float revealAt, float lastLineAt, float hold, float extraHold) {
    return std::max(revealAt + FLY_SECONDS + std::max(hold, 0.f), lastLineAt) + std::max(extraHold, 0.f);
}
constexpr bool StoreDue(float elapsed, float storeAt, float cap) {
    return elapsed >= storeAt || elapsed >= cap - STORE_SECONDS;
}

}  // namespace TC::World::Game::AdventCalendar::AdventHouseRewardPlan
