/*
 * Describes a window's looks as plain values: spot, number, glow and item. For picks them from the
 * state, and the sway and the twinkle follow from the item and the glow, so they can't contradict
 * them.
 */
#pragma once
#include <string>

#include "advent/calendar/rules/window_state.h"

namespace TC::World::Game::AdventCalendar {

enum class AdventWindowNumberLook { Hidden = 0, Muted = 1, Lit = 2 };
enum class AdventWindowGlowLook { None = 0, Soft = 1, Today = 2 };
// 1 is not used, so a number can't be cast to this enum without a check.
enum class AdventWindowItemLook { Hidden = 0, FullColour = 2 };

// What can be seen of a window.
struct AdventWindowLook {
    bool CompletedSpot = false;  // it stands open
    AdventWindowNumberLook Number = AdventWindowNumberLook::Lit;
    AdventWindowGlowLook Glow = AdventWindowGlowLook::None;
    AdventWindowItemLook Item = AdventWindowItemLook::Hidden;

    static AdventWindowLook For(AdventWindowState state, bool isToday);
    static constexpr AdventWindowGlowLook TodayGlowOrNone(bool isToday) {
        return isToday ? AdventWindowGlowLook::Today : AdventWindowGlowLook::None;
    }

    constexpr bool ItemSways() const { return Item == AdventWindowItemLook::FullColour; }
    constexpr bool Twinkles() const { return Glow == AdventWindowGlowLook::Today; }
    std::string ToString() const;
    // Compares the four fields, which is enough, as the rest is derived from them.
    bool operator==(const AdventWindowLook&) const = default;
};

}  // namespace TC::World::Game::AdventCalendar
