/*
 * Gets the season's clock going once the component's first frame has come. Boot waits for the
 * remote values, decides from them whether a time is wanted, hands over the start date and starts
 * a request whose end it doesn't await. Pauses and changes of focus meanwhile go straight to
 * AdventServerClock. The time itself is kept there, and this component just reads it.
 */
#include "advent/season/clock/server_clock_bootstrap.h"

#include "advent/season/clock/server_clock.h"
#include "advent/season/clock/server_time_probe.h"
#include "advent/season/log.h"
#include "advent/season/remote/dev_mode.h"
#include "advent/season/remote/remote_config.h"
#include "advent/season/remote/remote_keys.h"
#include "advent/season/unlock/unlock_resolver.h"
#include "engine/time/wait.h"
#include "remoteconfig/values/remote_config_values.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

static const Registered<AdventServerClockBootstrap> registered;

void AdventServerClockBootstrap::Describe(Fields& field) {
    FIELDS(field, _verboseLogging);
    field.Method("DebugFetchNow", this, &AdventServerClockBootstrap::DebugFetchNow);
}

// The wait ends after BOOT_CONFIG_WAIT_SECONDS even if the fetch hasn't: the snapshot of that
// moment then counts, with the defaults handed in beside it. The start date is set before the
// refresh, so that the range of believed dates is in place when an answer comes.
Task<> AdventServerClockBootstrap::Boot() {
    AdventServerClock::Initialize(_verboseLogging);
    const double start = Clock::Real();
    while (!AdventRemoteConfig.IsFetchComplete() && Clock::Real() - start < BOOT_CONFIG_WAIT_SECONDS) {
        co_await NextFrame();
    }
    const bool isDevMode = AdventDevMode::IsOn();
    const bool isEnabled =
        RemoteConfig::RemoteConfigValues::Bool(AdventRemoteConfig.Snapshot(), AdventRemoteKeys::EnabledName(isDevMode),
                                               AdventRemoteKeys::EnabledDefault(isDevMode))
            .Value;
    // A test build asks for the time even when the advent is switched off.
    if (!AdventServerTimeProbe::ProbesAtBoot(isEnabled, AdventLog::IsAdventTestBuild)) co_return;
    WarnWithoutTime(isDevMode);
    AdventServerClock::SetSanityStartDate(ConfiguredStartDate());
    AdventServerClock::RefreshAsync("boot");
}

void AdventServerClockBootstrap::WarnWithoutTime(bool isDevMode) const {
    const int day = RemoteConfig::RemoteConfigValues::Int(AdventRemoteConfig.Snapshot(),
                                                          AdventRemoteKeys::MinUnlockedDayName(isDevMode), 0)
                        .Value;
    // From TOTAL_DAYS on no window is left to wait for its date, so a lack of hosts does no harm.
    if (day >= AdventUnlockResolver::TOTAL_DAYS || !AdventServerTimeProbe::Hosts().empty()) return;
    Log::Warning(this,
                 "[Advent] The windows after day {0} open by their date, but there is no server to ask for the time: "
                 "they stay closed until services.json names one",
                 day);
}

// Pause and focus are passed on as they come, without pairing them: the clock can get two notes of
// the same kind in a row.
void AdventServerClockBootstrap::Note(bool isAway, std::string_view reason) {
    if (isAway) AdventServerClock::NotePaused();
    else AdventServerClock::NoteResumed(reason);
}

std::string AdventServerClockBootstrap::ClockSource() const { return Format("{0}", AdventServerClock::Source()); }
std::string AdventServerClockBootstrap::ServerUtcNow() const {
    const auto now = AdventServerClock::UtcNow();
    return now ? Format("{0:O}", *now) : "none";
}

void AdventServerClockBootstrap::DebugFetchNow() {
    if (AdventLog::DebugToolsAllowed) AdventServerClock::RefreshAsync("debug button", true);
    else Log::Warning(this, "[Advent] Fetch Server Time Now is a debug tool: ignored in store builds");
}

}  // namespace TC::World::Game::AdventCalendar
