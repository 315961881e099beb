#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/math/date_time.h"

namespace TC::World::Game::AdventCalendar {

// Why a day is open.
enum class AdventUnlockSource {
    Header = 0,           // by the server's date
    Hwm = 2,              // a server has granted it before
    OfflineEstimate = 3,  // by the device's clock, since the last time that a server was heard
    NeverAnchored = 4,    // no server was ever heard
    Floor = 5,            // open in any case
    Debug = 6,
};

// Which days are open, and what the caller should save.
struct AdventUnlockResult {
    int UnlockedDay = 0;  // up to this one; 0: none
    AdventUnlockSource Source = AdventUnlockSource::Header;
    std::vector<int> DisabledDays;
    bool HouseForced = false;
    Engine::DateTime StartDate;
    bool FailClosed = false;  // the dates make no sense: only what was granted before is open

    std::string OwnSeasonKey;  // to be saved first: the app's own season, for what is reached without a server
    std::string SeasonKey;
    bool ShouldEnsureSeason = false;
    bool SeasonChanged = false;  // what is saved belongs to another season
    std::optional<std::int64_t> AnchorServerTicks;
    std::int64_t AnchorDeviceTicks = 0;
    std::optional<int> NewHwmServer;

    std::string Detail;  // all of this in a line for the log
};

}  // namespace TC::World::Game::AdventCalendar
