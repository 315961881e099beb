#pragma once
#include <optional>
#include <string>

#include "advent/season/game_data.h"

namespace TC::World::Game::AdventCalendar {

// Lets developers begin the season anew.
struct AdventDebugReset {
    static constexpr std::string_view REFUSED_LINE =
        "[Advent] Debug: reset refused, the debug tools are not allowed in this build";

    // What there was.
    struct Cleared {
        int Opened = 0, Completed = 0, Collected = 0, Moved = 0;
        bool HouseUnlocked = false;
        bool PadlockOff = false;  // all windows were open by the developers' lever

        bool operator==(const Cleared&) const = default;
    };

    static std::optional<Cleared> Clear(AdventGameData& gameData, bool allowed);
    static std::string LogLine(const Cleared& cleared, int unlockedDay);
};

}  // namespace TC::World::Game::AdventCalendar
