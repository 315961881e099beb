#pragma once

namespace TC::World::Game::AdventCalendar {

// Whether a scene of the advent runs as a part of the whole season: in the app always.
struct AdventColdStart {
    static constexpr bool IsColdStartCopy = false;
    static constexpr bool IsCalendarLoaded = true;
};

}  // namespace TC::World::Game::AdventCalendar
