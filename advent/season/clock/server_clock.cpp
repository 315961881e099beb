/*
 * Tells the time by a server's answer instead of the device's clock, which anyone can set.
 * RefreshAsync runs one probe at a time, and AnchorOn ties a believable answer to the device's
 * steady clock, from which UtcNow counts on. NotePaused and NoteResumed bracket a pause and
 * compare both device clocks; if they disagree too much, the source is dropped and the next
 * refresh skips the throttle. All of this shares the one state below.
 */
#include "advent/season/clock/server_clock.h"

#include <cmath>
#include <limits>

#include "advent/season/clock/server_time_probe.h"
#include "advent/season/log.h"
#include "advent/season/remote/remote_keys.h"
#include "engine/base/at_start.h"
#include "engine/net/network.h"
#include "engine/time/clock.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

namespace {

// Minus infinity makes the first refresh neither recent nor stale, so it passes the throttle
// without a special case.
constexpr double Never = -std::numeric_limits<double>::infinity();

// A moment by both of the device's clocks: the one that nobody can set, and the one that everybody can.
struct Moment {
    double real = 0;
    DateTime device;

    static Moment Now() { return {Clock::Real(), Clock::UtcNow()}; }
    // By how many seconds the clocks disagree on the time since then.
    double Drift() const { return std::abs(Clock::UtcNow().SecondsSince(device) - (Clock::Real() - real)); }
};

struct State {
    AdventClockSource source = AdventClockSource::None;
    DateTime anchorUtc;  // a server's time at the moment `anchor`
    Moment anchor;
    std::optional<Moment> pause;
    // Compared before and after a probe to tell whether a pause fell in between.
    int pauseCount = 0;
    double staleBefore = Never;  // the last jump of the device's clock
    double lastRefresh = Never;
    Task<bool> refresh;
    bool verbose = true;
    DateTime sanityStartDate = AdventRemoteKeys::DefaultStartDate();
};
State state;
const AtStart reset([] { state = {}; });

}  // namespace

AdventClockSource AdventServerClock::Source() { return state.source; }

std::optional<DateTime> AdventServerClock::UtcNow() {
    if (!HasAnchor()) return {};
    // An anchor of 12:00:00 taken at real second 100 gives 12:00:30 at second 130. Setting the
    // device's clock changes nothing here.
    return state.anchorUtc.PlusSeconds(Clock::Real() - state.anchor.real);
}

AdventClockReading AdventServerClock::Reading() {
    if (!HasAnchor()) return {};
    return {UtcNow(), state.source, state.anchorUtc, state.anchor.device};
}

bool AdventServerClock::IsRefreshing() { return state.refresh && !state.refresh.IsOver(); }

Task<bool> AdventServerClock::RefreshAsync(std::string trigger, bool ignoreThrottle) {
    // Later callers share the running task; their own trigger and ignoreThrottle are dropped.
    if (IsRefreshing()) return state.refresh;
    const bool isRecent = Clock::Real() - state.lastRefresh < REFETCH_THROTTLE_SECONDS;
    // A jump after the last refresh overrides the throttle: refreshed at 100 and jumped at 105,
    // the clock is asked again at once.
    const bool isStale = state.lastRefresh < state.staleBefore;
    if (isRecent && !isStale && !ignoreThrottle) return DoneTask(HasAnchor());
    state.refresh = RefreshInternalAsync(std::move(trigger), false);
    return state.refresh.Run();
}

Task<bool> AdventServerClock::RefreshInternalAsync(std::string trigger, bool afterPause) {
    const int pausesBefore = state.pauseCount;
    if (Network::Reach() != Reachability::None) {
        // Set before the probe, so a failed try counts for the throttle too, while being offline
        // doesn't use it up.
        state.lastRefresh = Clock::Real();
        try {
            const std::optional<AdventTimeAnswer> answer = co_await AdventServerTimeProbe::ProbeAsync();
            if (answer) AnchorOn(*answer, pausesBefore);
        } catch (const std::exception& error) {
            Log::Warning("[Advent] Clock refresh ({0}) failed: {1}: {2}", trigger, Log::NameOf(typeid(error)),
                         error.what());
        }
    }
    // The answer may be from before the pause.
    if (state.pauseCount != pausesBefore && !afterPause) {
        // Tried again once only, as afterPause is now true. It can't go through RefreshAsync,
        // which would hand back this very task while it is still running.
        co_return co_await RefreshInternalAsync(trigger + ", after a pause", true);
    }
    co_return HasAnchor();
}

void AdventServerClock::AnchorOn(const AdventTimeAnswer& answer, int pausesBefore) {
    std::string reason;
    if (state.pauseCount != pausesBefore) return Log("[Advent] Clock: {0} answered across a pause", answer.Host);
    if (!IsSane(answer.ServerUtc, reason)) return Log("[Advent] Clock: {0} isn't believed: {1}", answer.Host, reason);
    // Both halves of the anchor must belong to the moment of the answer. If that was 2 seconds ago
    // and the device now says 12:00:05, its half becomes 12:00:03; otherwise Drift would start 2
    // seconds off.
    const double age = Clock::Real() - answer.RealtimeAtResponse;
    state.anchorUtc = answer.ServerUtc;
    state.anchor = {answer.RealtimeAtResponse, Clock::UtcNow().PlusSeconds(-age)};
    state.source = AdventClockSource::Header;
    Log("[Advent] Clock: {0}", Describe());
}

void AdventServerClock::NotePaused() {
    ++state.pauseCount;
    state.pause = Moment::Now();
}

void AdventServerClock::NoteResumed(std::string_view reason) {
    // A resume without a pause does nothing, and neither does a second one, since the pause is
    // taken out below.
    if (!state.pause) return;
    const double mismatch = std::exchange(state.pause, std::nullopt)->Drift();
    // Small shifts can each stay under the limit within their own pause; measured from the anchor
    // they add up.
    const bool hasDrifted = HasAnchor() && state.anchor.Drift() >= STALE_DRIFT_SECONDS;
    if (mismatch < STALE_DRIFT_SECONDS && !hasDrifted) return;
    // RefreshAsync compares this with the last refresh and then asks a server without waiting for
    // the throttle.
    state.staleBefore = Clock::Real();
    state.source = AdventClockSource::None;
    Log("[Advent] Clock: the device's clock has jumped ({0}): a server must be asked anew", reason);
}

DateTime AdventServerClock::SanityStartDate() { return state.sanityStartDate; }
void AdventServerClock::SetSanityStartDate(DateTime date) { state.sanityStartDate = date; }

// Both ends count as sane: a start of 2024-12-01 allows 2023-12-01 to 2026-12-01. The reason is
// written only on refusal.
bool AdventServerClock::IsSane(DateTime serverUtc, std::string& reason) {
    const DateTime start = state.sanityStartDate;
    const DateTime first = DateTime::At(start.Year() - 1, start.Month(), start.Day());
    const DateTime last = DateTime::At(start.Year() + 2, start.Month(), start.Day());
    if (serverUtc >= first && serverUtc <= last) return true;
    reason = Format("Date {0:O} is outside [{1:yyyy-MM-dd}, {2:yyyy-MM-dd}]", serverUtc, first, last);
    return false;
}

std::string AdventServerClock::Describe() {
    if (!HasAnchor()) return "none";
    const DateTime server = *UtcNow(), device = Clock::UtcNow();
    // A positive difference means that the device is ahead of the server.
    return Format("{0} → server now {1:O} (device now {2:O}, device − server {3:F0}s)", state.source, server, device,
                  device.SecondsSince(server));
}

void AdventServerClock::Initialize(bool verbose) { state.verbose = verbose; }
bool AdventServerClock::IsVerbose() { return AdventLog::InfoCompiled && state.verbose; }

}  // namespace TC::World::Game::AdventCalendar
