#pragma once
#include <span>

#include "advent/calendar/rules/door.h"

namespace TC::World::Game::AdventCalendar {

enum class AdventIdleHint { None = 0, Pulse = 1, Hand = 2 };

// When a child that does nothing is shown a window, and which one. Times are seconds without any input.
namespace AdventIdleSchedule {

inline constexpr float PULSE_AFTER_SECONDS = 10, HAND_AFTER_SECONDS = 30;
inline constexpr int NO_DAY = 0;

constexpr AdventIdleHint Reached(double idleSeconds, bool isAnyDoorOpenable) {
    if (!isAnyDoorOpenable) return AdventIdleHint::None;
    if (idleSeconds >= HAND_AFTER_SECONDS) return AdventIdleHint::Hand;
    return idleSeconds >= PULSE_AFTER_SECONDS ? AdventIdleHint::Pulse : AdventIdleHint::None;
}
constexpr AdventIdleHint Due(double idleSeconds, bool isAnyDoorOpenable, AdventIdleHint given) {
    const AdventIdleHint reached = Reached(idleSeconds, isAnyDoorOpenable);
    return reached > given ? reached : AdventIdleHint::None;
}

constexpr bool IsOpenable(AdventWindowState state) { return state == AdventWindowState::Unlocked; }
// Today's, or else the latest.
constexpr int TargetDay(std::span<const AdventDoor> doors) {
    int latest = NO_DAY;
    for (const AdventDoor& door : doors) {
        if (!IsOpenable(door.State)) continue;
        if (door.IsToday) return door.Day;
        latest = door.Day > latest ? door.Day : latest;
    }
    return latest;
}

}  // namespace AdventIdleSchedule
}  // namespace TC::World::Game::AdventCalendar
