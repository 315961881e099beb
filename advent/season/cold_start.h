#pragma once

namespace TC::World::Game::AdventCalendar {

// Whether a scene of the advent runs as a part of the whole season: in the app always, but not when a developer opens
// the house alone.
struct AdventColdStart {
    static constexpr bool IsColdStartCopy = false;
    static bool IsCalendarLoaded();
};

}  // namespace TC::World::Game::AdventCalendar
