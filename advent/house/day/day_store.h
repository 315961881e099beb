#pragma once
#include <limits>
#include <string>

namespace TC::World::Game::AdventCalendar {

// A day that is played again gives nothing for a second time.
namespace AdventReplayRule {

constexpr bool IsReplay(bool completedBefore, bool collectedBefore) { return completedBefore || collectedBefore; }
constexpr bool GivesReward(bool completedBefore, bool collectedBefore) { return !completedBefore && !collectedBefore; }
constexpr bool CompletesDay(bool completedBefore) { return !completedBefore; }
constexpr bool MarksLastCompleted(bool hasReward, bool completedBefore, bool collectedBefore) {
    return !completedBefore && !(hasReward && collectedBefore);
}

}  // namespace AdventReplayRule

// What the solve of a day has changed in the child's progress. By itself: nothing was stored.
struct AdventDayStore {
    int Day = 0;
    std::string RewardId;  // empty for a day without one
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
    // The 24th day opens the whole house, once.
    bool OpensHouse() const { return CompletedDayCountAfter >= 24 && !WasCompletedBefore; }
};

}  // namespace TC::World::Game::AdventCalendar
