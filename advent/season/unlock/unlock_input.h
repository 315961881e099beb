#pragma once
#include <cstdint>
#include <functional>
#include <optional>
#include <string>

#include "advent/season/clock/clock_reading.h"

namespace TC::World::Core::Profiles {
class SOProfileAdventData;
}

// Everything that the question "which day is open?" may depend on.
namespace TC::World::Game::AdventCalendar {

// How the season is set, from afar or by the app itself.
struct AdventRemoteValues {
    std::string SeasonId;
    std::string StartDate;     // "yyyy-MM-dd"
    int MaxDay = 0;            // no later day opens
    int MinDay = 0;            // the days up to this one are open in any case
    std::string DisabledDays;  // "3,17"
    bool ForceHouseUnlocked = false;
    std::string Timezone;     // "device", or an offset from UTC such as "+01:00"
    bool FromServer = false;  // a server has said which season it is

    static AdventRemoteValues CodeDefaults(std::string seasonId, std::string startDate) {
        return {std::move(seasonId), std::move(startDate), 24, 0, "", false, "device", false};
    }
    bool operator==(const AdventRemoteValues&) const = default;
};

// What is saved on this device.
struct AdventProfileReading {
    std::string SeasonKey;
    int HwmServer = 0;  // the highest day that a server ever granted
    std::int64_t LastServerUtcTicks = 0;
    std::int64_t DeviceUtcAtCaptureTicks = 0;
    bool HasEverAnchored = false;
    bool HasOpenedWindows = false;

    static AdventProfileReading Of(const Core::Profiles::SOProfileAdventData& profile);
    bool operator==(const AdventProfileReading&) const = default;
};

// The levers of developers.
struct AdventUnlockDebug {
    std::optional<int> OverrideDay;
    bool UnlockAll = false;
    bool IgnoreRemoteConfig = false;
    bool IgnoreServerClock = false;
    bool SimulateNeverAnchored = false;
    bool ForceHouseUnlocked = false;

    bool operator==(const AdventUnlockDebug&) const = default;
};

// The local time of a moment, summer time included.
using AdventTimeZone = std::function<Engine::DateTime(Engine::DateTime utc)>;

struct AdventUnlockInput {
    AdventRemoteValues Remote;
    AdventRemoteValues Defaults;
    AdventClockReading Clock;
    AdventProfileReading Profile;
    Engine::DateTime DeviceUtcNow;
    AdventTimeZone DeviceZone;  // none: UTC
    AdventUnlockDebug Debug;
};

}  // namespace TC::World::Game::AdventCalendar
