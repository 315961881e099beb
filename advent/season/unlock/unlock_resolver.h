#pragma once
#include <optional>
#include <string_view>
#include <vector>

#include "advent/season/unlock/unlock_input.h"
#include "advent/season/unlock/unlock_result.h"

namespace TC::World::Game::AdventCalendar {

// Decides which of the 24 days are open. It trusts the time of a server, not the device's clock, which a child can set:
// without a server the device's clock may open one day beyond the highest that a server has granted, and what was
// granted stays open.
class AdventUnlockResolver {
public:
    static constexpr int TOTAL_DAYS = 24;
    static constexpr int FAIL_CLOSED_DAYS = 400;  // a server whose date is further from the first day isn't believed
    static constexpr std::string_view DEVICE_TIMEZONE = "device";

    static AdventUnlockResult Resolve(const AdventUnlockInput& input);
    // What will be saved once the caller has done what the result asks for.
    static AdventProfileReading Persisted(const AdventProfileReading& before, const AdventUnlockResult& result);

    // `parsed` tells whether the configured text was a date; else it is the default.
    static Engine::DateTime StartDateOf(const AdventUnlockInput& input, bool& parsed);
    static std::vector<int> ParseDisabledDays(std::string_view value);
    // False for an unreadable text. No offset, in seconds, stands for the device's own zone.
    static bool TryParseTimezone(std::string_view value, std::optional<int>& fixedOffset);
};

}  // namespace TC::World::Game::AdventCalendar
