/*
 * Answers two questions about a day without a reward: whether that is meant, and where the house
 * leads next.
 */
#include "advent/house/day/reward/reward_plan.h"

#include "advent/house/day/day_store.h"
#include "advent/season/days/day_entry.h"

namespace TC::World::Game::AdventCalendar::AdventHouseRewardPlan {

bool IsRewardless(const AdventItem* reward, const AdventDayStore& store, int day) {
    if (reward || !AdventDayEntry::MayHaveNoReward(day)) return false;
    // A store of this very day that has a reward shows that the missing one isn't meant.
    return !store.IsOf(day) || !store.HasReward();
}

AdventRewardExit ExitWithoutReward(const AdventDayStore& store, int day) {
    return store.IsOf(day) ? AdventReplayRule::Exit(store) : AdventRewardExit::ReturnToCalendar;
}

}  // namespace TC::World::Game::AdventCalendar::AdventHouseRewardPlan
