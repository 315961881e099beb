/*
 * Decides which day is open from the configured values, the clocks, the saved progress and the
 * debug levers. Resolve settles the season first, then finds a candidate day by failing closed, by
 * server time or by an offline estimate, and finally applies cap, granted day, floor and debug
 * day. It saves nothing itself: the result carries the new anchor, granted day and season key, and
 * Persisted merges them into the reading that Resolve was given. Throughout, hwm is the highest
 * day granted by a server.
 */
#include "advent/season/unlock/unlock_resolver.h"

#include <algorithm>
#include <cstdlib>

#include "advent/season/developer/debug_unlock_all.h"
#include "advent/season/remote/remote_keys.h"
#include "engine/text/format.h"
#include "engine/text/joined.h"
#include "engine/text/letters.h"
#include "engine/text/parse.h"

namespace TC::World::Game::AdventCalendar {

using Engine::DateTime;
using Engine::Format;

namespace {

// Two days away from the ends of the calendar, so that no time zone leads beyond them.
constexpr std::int64_t MinEstimateTicks = 2 * DateTime::TicksPerDay;
constexpr std::int64_t MaxEstimateTicks = 3'155'378'975'999'999'999 - 2 * DateTime::TicksPerDay;

// Zero means that no day is open. The clamp comes before the narrowing to int, so a huge distance
// cannot wrap around.
int ClampDay(std::int64_t day) { return int(std::clamp<std::int64_t>(day, 0, AdventUnlockResolver::TOTAL_DAYS)); }

// Counts the days of the season from the moments in which they begin in the child's zone.
struct SeasonCalendar {
    DateTime start;
    std::optional<int> fixedOffset;
    // Refers to the zone in the input, so the calendar must not outlive it.
    const AdventTimeZone& zone;

    std::int64_t DaysSinceStart(DateTime utc) const {
        // A fixed offset wins over the device's zone; with neither, UTC counts.
        const DateTime local = fixedOffset ? utc.PlusSeconds(*fixedOffset) : zone ? zone(utc) : utc;
        // Both sides are cut to whole days first, so the day changes at local midnight. With the
        // start 2026-12-01 and +01:00, 23:30 UTC on 30 November is 00:30 on the first: the
        // difference is 0, which DayAt makes day 1.
        return local.ticks / DateTime::TicksPerDay - start.ticks / DateTime::TicksPerDay;
    }
    int DayAt(DateTime utc) const { return ClampDay(DaysSinceStart(utc) + 1); }
};

DateTime OwnStartDate(const AdventRemoteValues& defaults) {
    return AdventRemoteKeys::TryParseStartDate(defaults.StartDate).value_or(AdventRemoteKeys::DefaultStartDate());
}

// With the id "advent" and a start in 2026 the key is "advent|2026". Moving the start within the
// year keeps the season; another year makes a new one.
std::string SeasonKeyOf(const std::string& seasonId, DateTime start) {
    return Format("{0}|{1}", seasonId, start.Year());
}

std::string DescribeDebug(const AdventUnlockDebug& debug) {
    std::vector<std::string> levers;
    if (debug.IgnoreRemoteConfig) levers.emplace_back("ignore Remote Config");
    if (debug.IgnoreServerClock) levers.emplace_back("ignore server clock");
    if (debug.SimulateNeverAnchored) levers.emplace_back("never anchored");
    if (debug.UnlockAll) levers.emplace_back("all windows unlocked");
    return levers.empty() ? "" : " | debug: " + Engine::Joined(levers);
}

// The day before caps and floors, and the sentence that explains it.
struct Candidate {
    int day = 0;
    AdventUnlockSource source = AdventUnlockSource::NeverAnchored;
    std::string reason = "never anchored";
};

// Nobody can tell the day: what was granted stays.
Candidate FailedClosed(int hwm, bool hasStart, const SeasonCalendar& calendar, const std::string& startDate) {
    return {hwm, AdventUnlockSource::Hwm,
            hasStart ? Format("fail closed: server time over {0} days from {1:yyyy-MM-dd}",
                              AdventUnlockResolver::FAIL_CLOSED_DAYS, calendar.start)
                     : Format("fail closed: start date \"{0}\" unparsable", startDate)};
}

Candidate FromServer(const AdventClockReading& clock, DateTime now, const SeasonCalendar& calendar) {
    const int day = calendar.DayAt(now);
    return {day, AdventUnlockSource::Header,
            Format("online ({0}): server {1:yyyy-MM-ddTHH:mm:ssZ} is day {2}", clock.Source, now, day)};
}

Candidate FromDevice(const AdventProfileReading& stored, DateTime deviceNow, int hwm, const SeasonCalendar& calendar) {
    const std::int64_t elapsed = deviceNow.ticks - stored.DeviceUtcAtCaptureTicks;
    // A clock that went backwards tells nothing about the time that has passed, so the granted day
    // stays.
    if (elapsed < 0) {
        return {hwm, AdventUnlockSource::Hwm, "offline: the device clock is behind the last anchor"};
    }
    // Compares by subtraction, because adding a long elapsed time to the stored one could
    // overflow.
    const bool isBeyondEnd = elapsed > MaxEstimateTicks - stored.LastServerUtcTicks;
    const std::int64_t estimate = isBeyondEnd ? MaxEstimateTicks : stored.LastServerUtcTicks + elapsed;
    const int day = calendar.DayAt({std::max(estimate, MinEstimateTicks)});
    // With hwm 5 and an estimated day 9 the answer is 6. An estimate does not raise hwm, so more
    // days offline do not add up to more than this one.
    return {std::min(day, hwm + 1), AdventUnlockSource::OfflineEstimate,
            Format("offline estimate: day {0} by the device clock, capped at hwm + 1 = {1}", day, hwm + 1)};
}

// What the device's clock said at the latest moment that a server has named: from there it counts on without one.
void TakeAnchor(AdventUnlockResult& result, const AdventUnlockInput& input, DateTime serverNow, std::int64_t known) {
    // The two halves belong to the same moment, so a stored pair is used only when it is complete;
    // otherwise the present server and device times form the pair.
    const bool hasAnchor = input.Clock.AnchorServerUtc && input.Clock.AnchorDeviceUtc;
    const DateTime server = hasAnchor ? *input.Clock.AnchorServerUtc : serverNow;
    if (server.ticks <= known) return;
    result.AnchorServerTicks = server.ticks;
    result.AnchorDeviceTicks = (hasAnchor ? *input.Clock.AnchorDeviceUtc : input.DeviceUtcNow).ticks;
}

}  // namespace

AdventUnlockResult AdventUnlockResolver::Resolve(const AdventUnlockInput& input) {
    const AdventRemoteValues& values = input.Debug.IgnoreRemoteConfig ? input.Defaults : input.Remote;
    const auto serverNow = input.Debug.IgnoreServerClock ? std::nullopt : input.Clock.UtcNow;
    const int cap = ClampDay(values.MaxDay), floor = ClampDay(values.MinDay);

    bool hasStart = false;
    SeasonCalendar calendar{StartDateOf(input, hasStart), {}, input.DeviceZone};
    const bool hasTimezone = TryParseTimezone(values.Timezone, calendar.fixedOffset);

    AdventUnlockResult result;
    result.StartDate = calendar.start;
    // The distance is measured in both directions, and only when a server time is there. Offline,
    // only an unreadable start date fails closed.
    result.FailClosed = !hasStart || (serverNow && std::abs(calendar.DaysSinceStart(*serverNow)) > FAIL_CLOSED_DAYS);
    result.SeasonKey = SeasonKeyOf(values.SeasonId, calendar.start);
    result.ShouldEnsureSeason = !result.FailClosed && values.FromServer;
    result.DisabledDays = ParseDisabledDays(values.DisabledDays);
    result.HouseForced = values.ForceHouseUnlocked || input.Debug.ForceHouseUnlocked;

    AdventProfileReading stored = input.Profile;
    // What is reached before a server names a season belongs to the app's own: a later one must not take it over.
    if (stored.SeasonKey.empty() && !result.FailClosed && (stored.HasOpenedWindows || !values.FromServer)) {
        // A profile with opened windows gets the app's own key even if a server already names a
        // season, so the next check can notice that the two differ. Without opened windows the key
        // stays empty and the server's season is adopted without a reset.
        stored.SeasonKey = result.OwnSeasonKey = SeasonKeyOf(input.Defaults.SeasonId, OwnStartDate(input.Defaults));
    }
    if (result.ShouldEnsureSeason && !stored.SeasonKey.empty() && stored.SeasonKey != result.SeasonKey) {
        result.SeasonChanged = true;
        // Drops hwm and anchor as well, or the days of the old season would be open in the new
        // one.
        stored = {};
    }
    // Only the working copy loses its progress; Persisted starts from the real reading, so the
    // saved hwm survives this lever.
    if (input.Debug.SimulateNeverAnchored) stored = {.SeasonKey = stored.SeasonKey};
    int hwm = ClampDay(stored.HwmServer);

    // If no branch applies, day 0 remains, and only a stored hwm or the floor can open something.
    Candidate candidate;
    if (result.FailClosed) {
        candidate = FailedClosed(hwm, hasStart, calendar, values.StartDate);
    } else if (serverNow) {
        candidate = FromServer(input.Clock, *serverNow, calendar);
        TakeAnchor(result, input, *serverNow, stored.LastServerUtcTicks);
        // Only server time raises hwm, and only up to the cap: day 12 with cap 10 and hwm 7 grants
        // 10. The local hwm rises too, as the steps below need it.
        if (const int granted = std::min(candidate.day, cap); granted > hwm) result.NewHwmServer = hwm = granted;
    } else if (stored.HasEverAnchored && stored.LastServerUtcTicks > 0 && stored.DeviceUtcAtCaptureTicks > 0) {
        candidate = FromDevice(stored, input.DeviceUtcNow, hwm, calendar);
    }

    // The cap holds back what is new; it takes nothing away.
    const int capped = std::min(candidate.day, cap);
    // With candidate 12, cap 10, hwm 11 and floor 3 the day is 11: both hwm and floor may exceed
    // the cap.
    result.UnlockedDay = ClampDay(std::max({capped, hwm, floor}));
    // Ties go to the candidate's source. A day just granted equals hwm and is therefore still
    // shown as coming from the server.
    result.Source = std::max(capped, hwm) < floor ? AdventUnlockSource::Floor
                    : hwm > capped                ? AdventUnlockSource::Hwm
                                                  : candidate.source;
    // Comes last, so it overrides cap, hwm and floor, but it leaves NewHwmServer alone and is not
    // saved as granted.
    if (const auto day = AdventDebugUnlockAll::DebugDay(input.Debug.OverrideDay, input.Debug.UnlockAll)) {
        result.UnlockedDay = ClampDay(*day);
        result.Source = AdventUnlockSource::Debug;
    }

    result.Detail = Format("day {0} ({1}) | {2} | cap {3}, floor {4}, hwm {5}", result.UnlockedDay, result.Source,
                           candidate.reason, cap, floor, hwm) +
                    (result.NewHwmServer ? " (raised)" : "") +
                    Format(" | start {0:yyyy-MM-dd}, season \"{1}\"", calendar.start, result.SeasonKey) +
                    (result.SeasonChanged ? " (new season)" : "") + (values.FromServer ? "" : ", code defaults") +
                    (hasTimezone ? "" : ", timezone \"" + values.Timezone + "\" unreadable: device zone used") +
                    DescribeDebug(input.Debug);
    return result;
}

AdventProfileReading AdventUnlockResolver::Persisted(const AdventProfileReading& before,
                                                     const AdventUnlockResult& result) {
    // Repeats the reset that Resolve made on its copy, so old progress is not saved under the new
    // key.
    AdventProfileReading after = result.SeasonChanged ? AdventProfileReading() : before;
    if (!result.OwnSeasonKey.empty()) after.SeasonKey = result.OwnSeasonKey;
    // Comes after the own key, because the server's season must win when both are set.
    if (result.ShouldEnsureSeason) after.SeasonKey = result.SeasonKey;
    // Compares with the reading after the reset: in a new season the stored time is 0, so an
    // anchor older than the last season's can still be taken.
    if (result.AnchorServerTicks && *result.AnchorServerTicks > after.LastServerUtcTicks) {
        after.LastServerUtcTicks = *result.AnchorServerTicks;
        after.DeviceUtcAtCaptureTicks = result.AnchorDeviceTicks;
        after.HasEverAnchored = true;
    }
    after.HwmServer = std::max(after.HwmServer, result.NewHwmServer.value_or(0));
    return after;
}

// The flag speaks of the configured date only. When it is false, the app's own date is returned
// for the calendar while Resolve fails closed.
DateTime AdventUnlockResolver::StartDateOf(const AdventUnlockInput& input, bool& parsed) {
    const auto& configured = input.Debug.IgnoreRemoteConfig ? input.Defaults : input.Remote;
    const auto start = AdventRemoteKeys::TryParseStartDate(configured.StartDate);
    parsed = start.has_value();
    return start ? *start : OwnStartDate(input.Defaults);
}

std::vector<int> AdventUnlockResolver::ParseDisabledDays(std::string_view value) {
    std::vector<int> days;
    for (const std::string_view part : Engine::Split(value, ',')) {
        // Unreadable parts become 0 and drop out in the range check: "17,x,3,0,3" ends as 3 and
        // 17.
        const int day = Engine::ParseInt(part).value_or(0);
        if (day >= 1 && day <= TOTAL_DAYS) days.push_back(day);
    }
    std::ranges::sort(days);
    // Removes only neighbouring duplicates, so the sort must come first.
    days.erase(std::unique(days.begin(), days.end()), days.end());
    return days;
}

// False means unreadable and leaves the offset empty, the same state as for "device", so the
// device's zone is used.
bool AdventUnlockResolver::TryParseTimezone(std::string_view value, std::optional<int>& fixedOffset) {
    fixedOffset.reset();
    value = Engine::Trimmed(value);
    if (value.empty() || Engine::IsSameWord(value, DEVICE_TIMEZONE)) return true;
    if (value[0] != '+' && value[0] != '-') return false;

    const auto number = [](std::string_view digits) {
        // The digit check keeps out a second sign, as in "+-1:00".
        return std::ranges::all_of(digits, Engine::IsDigit) ? Engine::ParseInt(digits) : std::nullopt;
    };
    const std::size_t colon = value.find(':');
    if (colon == value.npos) return false;
    const auto hours = number(value.substr(1, colon - 1)), minutes = number(value.substr(colon + 1));
    if (!hours || !minutes || *hours > 14 || *minutes > 59) return false;
    // The sign covers hours and minutes alike: "-05:30" gives -60 * 330 = -19800 seconds.
    fixedOffset = (value[0] == '-' ? -60 : 60) * (*hours * 60 + *minutes);
    return true;
}

}  // namespace TC::World::Game::AdventCalendar
