/*
 * Derives the exit after a solve from what was stored of it, and writes the stored values out as
 * text.
 */
#include "advent/house/day/day_store.h"

#include "engine/text/format.h"

namespace TC::World::Game::AdventCalendar {

// Its Day stays 0, and that alone makes IsStored false.
const AdventDayStore AdventDayStore::None;

AdventRewardExit AdventReplayRule::Exit(const AdventDayStore& store) {
    // A reward collected before plays no part in the exit; only the count and the earlier
    // completion do.
    return AdventHouseRewardPlan::Exit(store.CompletedDayCountAfter, store.WasCompletedBefore);
}

std::string AdventDayStore::ToString() const {
    if (!IsStored()) return "None";
    // A first solve may read "Day 3, no reward, 3 completed after, recorded yes, at 12.50 s".
    return Engine::Format("Day {0}, {1}{2}, {3} completed after{4}", Day,
                          HasReward() ? "reward " + RewardId : "no reward", IsReplay() ? " (replay, no reward)" : "",
                          CompletedDayCountAfter, WasCompletedBefore ? ", completed before" : "") +
           Engine::Format("{0}, recorded {1}, at {2:F2} s", RewardCollectedBefore ? ", reward collected before" : "",
                          Recorded ? "yes" : "NO", SolvedAt);
}

}  // namespace TC::World::Game::AdventCalendar
