#pragma once
#include <limits>
#include <string>

#include "advent/house/day/reward/reward_plan.h"

namespace TC::World::Game::AdventCalendar {

// A day that is played again gives nothing for a second time. "Before" is what the child had reached before this solve.
namespace AdventReplayRule {

constexpr bool IsReplay(bool completedBefore, bool collectedBefore) { return completedBefore || collectedBefore; }
constexpr bool GivesReward(bool completedBefore, bool collectedBefore) { return !completedBefore && !collectedBefore; }
constexpr bool CompletesDay(bool completedBefore) { return !completedBefore; }
constexpr bool MarksLastCompleted(bool hasReward, bool completedBefore, bool collectedBefore) {
    return !completedBefore && !(hasReward && collectedBefore);
}
inline std::vector<AdventRewardLine> Lines(bool givesReward, bool hasLine) {
    return AdventHouseRewardPlan::Lines(givesReward && hasLine);
}
AdventRewardExit Exit(const AdventDayStore& store);

}  // namespace AdventReplayRule

// What the solve of a day has changed in the child's progress. By itself: nothing was stored.
struct AdventDayStore {
    static const AdventDayStore None;

    int Day = 0;
    std::string RewardId{};  // empty for a day without one
    bool WasCompletedBefore = false;
    bool RewardCollectedBefore = false;
    int CompletedDayCountAfter = 0;
    bool Recorded = false;
    float SolvedAt = -std::numeric_limits<float>::infinity();  // unscaled seconds

    bool IsStored() const { return Day > 0; }
    bool IsOf(int day) const { return IsStored() && Day == day; }
    bool HasReward() const { return !RewardId.empty(); }
    bool IsReplay() const { return AdventReplayRule::IsReplay(WasCompletedBefore, RewardCollectedBefore); }
    bool GivesReward() const {
        return IsStored() && HasReward() && AdventReplayRule::GivesReward(WasCompletedBefore, RewardCollectedBefore);
    }
    std::string ToString() const;
};

}  // namespace TC::World::Game::AdventCalendar
