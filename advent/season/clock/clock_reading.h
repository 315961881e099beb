#pragma once
#include <optional>

#include "engine/math/date_time.h"

namespace TC::World::Game::AdventCalendar {

enum class AdventClockSource {
    None = 0,    // no server has told the time
    Header = 1,  // the date of a server's answer
};

// What the server clock says at one moment.
struct AdventClockReading {
    std::optional<Engine::DateTime> UtcNow;
    AdventClockSource Source = AdventClockSource::None;
    std::optional<Engine::DateTime> AnchorServerUtc;  // when the server answered, by its clock
    std::optional<Engine::DateTime> AnchorDeviceUtc;  // and by the device's
};

}  // namespace TC::World::Game::AdventCalendar
