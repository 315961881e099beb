#pragma once
#include <algorithm>

// How the end of a day is paced: the room's payoff, the line that praises the child, and then what follows. Times are
// seconds.
namespace TC::World::Game::AdventCalendar::AdventHouseSolvePlan {

inline constexpr float COMPLETED_GRACE_SECONDS = 1;

// A payoff that runs longer than it should holds nobody up.
constexpr bool CompletedIsOverdue(double secondsSinceSolve, float payoffSeconds) {
    return std::max(payoffSeconds, 0.f) + COMPLETED_GRACE_SECONDS < secondsSinceSolve;
}

constexpr bool SuccessLineWaits(float lineAtSeconds) { return lineAtSeconds > 0; }

constexpr double PayoffElapsedSeconds(bool isAlive, double sequenceSeconds, double secondsSinceStart) {
    return isAlive ? sequenceSeconds : secondsSinceStart;
}

constexpr bool SuccessLineIsDue(double payoffElapsedSeconds, float lineAtSeconds) {
    return payoffElapsedSeconds >= lineAtSeconds;
}

// Since the last frame; -1 when there was none.
constexpr bool SequenceStalled(bool isAlive, double sequenceSeconds, double previousSeconds) {
    return isAlive && previousSeconds >= 0 && sequenceSeconds <= previousSeconds;
}

constexpr bool WaitingSuccessLineIsDue(float lineAtSeconds, bool isAlive, double sequenceSeconds, bool isStalled,
                                       double secondsSinceStart, bool isOverdue) {
    return isOverdue ||
           SuccessLineIsDue(PayoffElapsedSeconds(isAlive, sequenceSeconds, secondsSinceStart), lineAtSeconds) ||
           (isStalled && secondsSinceStart >= lineAtSeconds);
}

constexpr bool ReadyForReward(bool hasPayoffEnded, bool isLineWaiting, bool isLinePlaying) {
    return hasPayoffEnded && !isLineWaiting && !isLinePlaying;
}

}  // namespace TC::World::Game::AdventCalendar::AdventHouseSolvePlan
