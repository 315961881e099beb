/*
 * Holds the title button's decisions as functions without state, so the same inputs give the same
 * answer. The enabled flag and the day become a look; the look, with the menu and loading flags,
 * decides what a tap does. Separate rules set the pace of the rechecks and of the requests for the
 * time. The component passes in the current time and its own flags.
 */
#pragma once
#include <string>
#include <string_view>

#include "advent/season/unlock/unlock_input.h"
#include "advent/season/unlock/unlock_result.h"

namespace TC::World::Game::AdventCalendar {

enum class AdventTitleButtonLook { Hidden = 0, ComingSoon = 1, Unlocked = 2 };
enum class AdventTitleButtonTap { None = 0, Load = 1 };

// How the way into the advent looks, what a tap on it does, and how often it asks for the time.
struct AdventTitleButtonRules {
    using Look = AdventTitleButtonLook;

    static constexpr int FIRST_DAY = 1;
    static constexpr double UNANCHORED_RECHECK_SECONDS = 2;
    static constexpr double ANCHORED_RECHECK_SECONDS = 60;
    static constexpr double CLOCK_RETRY_SECONDS = 10;
    static constexpr std::string_view CLOCK_TRIGGER = "title button";

    // Day 0, which also stands for a failed resolve, is coming soon; day 1 and later are unlocked.
    static constexpr Look LookForDay(int day) { return day < FIRST_DAY ? Look::ComingSoon : Look::Unlocked; }
    static constexpr Look LookFor(bool enabled, int unlockedDay, bool isAdventTestBuild) {
        // Comes first, so a test build shows the button unlocked even with the flag off or on day
        // 0.
        if (isAdventTestBuild) return Look::Unlocked;
        return enabled ? LookForDay(unlockedDay) : Look::Hidden;
    }

    // A button that is coming soon swallows touches; a hidden one lets them through.
    static constexpr float Alpha(Look look) { return look == Look::Hidden ? 0 : 1; }
    static constexpr bool Interactable(Look look) { return look == Look::Unlocked; }
    static constexpr bool BlocksRaycasts(Look look) { return look != Look::Hidden; }

    static constexpr AdventTitleButtonTap DebugTapFor(bool menuClosed, bool loading) {
        return menuClosed && !loading ? AdventTitleButtonTap::Load : AdventTitleButtonTap::None;
    }
    static constexpr AdventTitleButtonTap TapFor(Look look, bool menuClosed, bool loading) {
        // Adds only the look to the debug rule, so both kinds of tap obey the same menu and
        // loading conditions.
        return look == Look::Unlocked ? DebugTapFor(menuClosed, loading) : AdventTitleButtonTap::None;
    }

    static constexpr double RecheckSeconds(bool hasAnchor) {
        return hasAnchor ? ANCHORED_RECHECK_SECONDS : UNANCHORED_RECHECK_SECONDS;
    }
    static constexpr bool ShouldRefreshClock(bool shown, bool hasAnchor, bool refreshRunning, bool atOnce, double now,
                                             double lastRefreshTime) {
        // These three outweigh atOnce: once the clock has an anchor, even enabling or focus asks
        // no more.
        if (!shown || hasAnchor || refreshRunning) return false;
        // With a last request at 100 seconds, 109 is too early and 110 is allowed. The component
        // starts from minus infinity, so its first request is never too early.
        return atOnce || now - lastRefreshTime >= CLOCK_RETRY_SECONDS;
    }

    static AdventRemoteValues CodeDefaults() { return AdventRemoteValues::CodeDefaults("2026", "2026-12-01"); }

    static std::string DayText(int day, AdventUnlockSource source);
    static std::string_view Name(Look look);
    static std::string Describe(Look look, std::string_view trigger, bool enabled, std::string_view origin,
                                std::string_view dayText, std::string_view enabledKey);
};

}  // namespace TC::World::Game::AdventCalendar
