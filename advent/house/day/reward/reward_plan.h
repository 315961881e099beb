#pragma once
#include <algorithm>
#include <limits>
#include <optional>
#include <string_view>
#include <vector>

namespace TC::World::Game::AdventCalendar {

class AdventItem;
struct AdventDayStore;

// Where the house leads after a day.
enum class AdventRewardExit { ReturnToCalendar = 0, Finale = 1 };

// What is said while a reward is shown.
enum class AdventRewardLine { Reveal = 0 };

// How the reward of a day is paced. The child can do nothing from the solve until it is over, so all of it is capped.
// Times are seconds.
namespace AdventHouseRewardPlan {

inline constexpr float FLY_SECONDS = 0.5f;     // the bauble pops up
inline constexpr float STORE_SECONDS = 0.45f;  // and shrinks away
inline constexpr float CAP_SECONDS = 5;
inline constexpr float LEAVE_MARGIN_SECONDS = 0.1f;  // nobody complains of so little
inline constexpr float LEAD_IN_SECONDS_DEFAULT = 0.75f;
inline constexpr float EXTRA_HOLD_SECONDS_DEFAULT = 2.5f;

inline constexpr std::string_view EVENT_DAY_COMPLETED = "advent_day_completed";
inline constexpr std::string_view PARAMETER_DAY = "day";

constexpr float AtLeastZero(float seconds) { return std::max(seconds, 0.f); }

// What is said, in order.
inline std::vector<AdventRewardLine> Lines(bool hasLine) {
    return hasLine ? std::vector{AdventRewardLine::Reveal} : std::vector<AdventRewardLine>();
}
// For authors: whether a line is over by the time that the bauble is gone.
constexpr bool ChainEndsByTheStore(float lineSeconds, float hold, float extraHold) {
    return lineSeconds <= AtLeastZero(hold) + FLY_SECONDS + AtLeastZero(extraHold) + STORE_SECONDS;
}

// A day that gives nothing takes no time.
constexpr float PaceSeconds(bool givesReward, float configured) { return givesReward ? AtLeastZero(configured) : 0; }

// How long all may take from the solve on, and how much of that is left for the reward, from its own start.
constexpr float CapSeconds(float leadIn, float extraHold, float payoffExtra) {
    return AtLeastZero(leadIn) + CAP_SECONDS + AtLeastZero(extraHold) + AtLeastZero(payoffExtra);
}
constexpr float RewardCapSeconds(float sinceSolve, float cap, float leadIn) {
    return std::max(AtLeastZero(leadIn) + FLY_SECONDS + STORE_SECONDS, cap - AtLeastZero(sinceSolve));
}
constexpr bool ExceedsCap(float sinceSolve, float cap) { return sinceSolve > cap + LEAVE_MARGIN_SECONDS; }
// By how much a line that begins late would outlast the cap.
constexpr float RewardLineExtraSeconds(float lineStart, float lineSeconds, float cap) {
    return AtLeastZero(AtLeastZero(lineStart) + AtLeastZero(lineSeconds) - cap);
}

// When the bauble goes: once it was seen long enough, and its last line has begun.
constexpr float StoreAt(float revealAt, std::optional<float> lastLineAt, float hold, float extraHold) {
    if (!lastLineAt) return std::numeric_limits<float>::infinity();
    return std::max(revealAt + FLY_SECONDS + AtLeastZero(hold), *lastLineAt) + AtLeastZero(extraHold);
}
constexpr bool StoreDue(float elapsed, float storeAt, float cap) {
    return elapsed >= storeAt || elapsed >= cap - STORE_SECONDS;
}
constexpr bool Leaves(bool hasStoreEnded, bool hasChainEnded) { return hasStoreEnded && hasChainEnded; }

// Whether a day without a reward is meant to have none.
bool IsRewardless(const AdventItem* reward, const AdventDayStore& store, int day);

// The last day that was missing opens the whole house, once.
constexpr AdventRewardExit Exit(int completedDayCount, bool wasCompletedBefore) {
    const bool isLast = completedDayCount > 23 && !wasCompletedBefore;
    return isLast ? AdventRewardExit::Finale : AdventRewardExit::ReturnToCalendar;
}
AdventRewardExit ExitWithoutReward(const AdventDayStore& store, int day);

}  // namespace AdventHouseRewardPlan
}  // namespace TC::World::Game::AdventCalendar
