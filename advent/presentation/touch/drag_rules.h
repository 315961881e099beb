#pragma once
#include <optional>

#include "engine/math/vec.h"

namespace TC::World::Game::AdventCalendar {

enum class AdventDragOutcome { Tray, Tap, Drop, Miss, Refused };

// What the release of a carried thing means.
namespace AdventDragRelease {

// Once moved, it stays moved, also back at the point of its press.
inline bool MovedBeyondSlop(bool wasMoving, Engine::Vec2 pressed, Engine::Vec2 now, float slopPixels) {
    return wasMoving || Distance(pressed, now) > slopPixels;
}

inline bool LeavesTheSlop(bool wasMoving, Engine::Vec2 pressed, Engine::Vec2 now, float slopPixels) {
    return !wasMoving && MovedBeyondSlop(false, pressed, now, slopPixels);
}

// A small finger slides while it taps: what stays close to its press, and is let go where nobody takes it, was tapped.
inline bool IsTap(bool hasMoved, bool staysClose, bool isTaken) { return !hasMoved || (staysClose && !isTaken); }

inline AdventDragOutcome Decide(bool isOverTray, bool hasMoved, bool hasTarget, bool isRefused) {
    if (isOverTray) return AdventDragOutcome::Tray;
    if (!hasMoved) return AdventDragOutcome::Tap;
    if (isRefused) return AdventDragOutcome::Refused;
    return hasTarget ? AdventDragOutcome::Drop : AdventDragOutcome::Miss;
}

}  // namespace AdventDragRelease

// How a carried thing comes to lie above all others. Within a sorting group it has to leave that as a whole; else its
// pictures are lifted one by one.
namespace AdventHeldSorting {

inline std::optional<int> GroupOrder(std::optional<int> enclosingOrder, int boost) {
    if (boost <= 0 || !enclosingOrder) return {};
    return *enclosingOrder + boost;
}

inline int RendererBoost(std::optional<int> groupOrder, int boost) { return groupOrder ? 0 : boost; }

}  // namespace AdventHeldSorting
}  // namespace TC::World::Game::AdventCalendar
