#pragma once
#include <vector>

namespace TC::World::Game::AdventCalendar {

// How far a day's window has come; 2 is no state.
enum class AdventWindowState { Locked = 0, Unlocked = 1, Completed = 3 };

namespace AdventWindowStates {

inline constexpr int FIRST_DAY = 1;

constexpr bool IsLocked(int day, int unlockedDay, bool isDisabled) {
    return isDisabled || day < FIRST_DAY || unlockedDay < day;
}
// A window that has been open once never locks again.
constexpr AdventWindowState Resolve(int day, int unlockedDay, bool isDisabled, bool wasOpened, bool isCompleted) {
    if (isCompleted) return AdventWindowState::Completed;
    return wasOpened || !IsLocked(day, unlockedDay, isDisabled) ? AdventWindowState::Unlocked
                                                                : AdventWindowState::Locked;
}
constexpr bool IsToday(int day, int unlockedDay) { return unlockedDay > 0 && day == unlockedDay; }

}  // namespace AdventWindowStates

enum class AdventWindowTapAction { LockedFeedback = 0, Enter = 1 };

namespace AdventWindowTaps {

constexpr AdventWindowTapAction ActionFor(AdventWindowState state) {
    return state == AdventWindowState::Locked ? AdventWindowTapAction::LockedFeedback : AdventWindowTapAction::Enter;
}
// Only the first time that a day is opened is kept.
constexpr bool RecordsOpening(AdventWindowState state, bool wasOpened) {
    return state == AdventWindowState::Unlocked && !wasOpened;
}
// The whole calendar shakes along with a window, though not as often as windows may be tapped.
constexpr bool ShouldShake(bool hasWobbled, float now, float lastShakeTime, float cooldownSeconds) {
    return hasWobbled && now - lastShakeTime >= cooldownSeconds;
}

}  // namespace AdventWindowTaps
}  // namespace TC::World::Game::AdventCalendar
