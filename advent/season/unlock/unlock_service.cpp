/*
 * Gathers the remote values, the server's clock, the saved progress and the device's clock into
 * one input, lets AdventUnlockResolver decide on it, then saves and publishes the result. Loading,
 * a return of focus and a check once a second lead to TryResolve(), which keeps a failure from
 * ending the routine that called it. Nobody waits long for the network: a resolve uses what is
 * known, and another follows when a refresh ends.
 */
#include "advent/season/unlock/unlock_service.h"

#include <algorithm>

#include "advent/season/clock/server_clock.h"
#include "advent/season/log.h"
#include "advent/season/remote/remote_config.h"
#include "advent/season/remote/remote_keys.h"
#include "advent/season/remote/remote_read.h"
#include "advent/season/unlock/unlock_resolver.h"
#include "engine/text/joined.h"
#include "engine/time/wait.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

static const Registered<AdventUnlockService> registered;

// Without one of its assets the season can't be resolved: the day stays as it was.
template <class T>
static T& Need(T* asset, std::string_view what) {
    return asset ? *asset : throw std::runtime_error(Format("the game data has no {0}", what));
}

void AdventUnlockService::Describe(Fields& field) { FIELDS(field, _gameData, _eventDoHwmServer, _anchorWaitSeconds); }

// Both refreshes run side by side, but only the clock is waited for. Remote values that come later
// are taken in by ResolveAsEachEnds().
Task<> AdventUnlockService::RefreshAndResolve(std::string trigger) {
    const Task<bool> values = AdventRemoteConfig.RefreshAsync(ValuesMaxAgeMinutes, trigger);
    // Set before the clock is asked, from what is known so far. Resolve() sets it again from its
    // result.
    AdventServerClock::SetSanityStartDate(CurrentStartDate());
    const Task<bool> clock = AdventServerClock::RefreshAsync(trigger);
    const double start = Clock::Real();
    // Ends with an anchor, with the end of the refresh, or after _anchorWaitSeconds. If there is
    // an anchor already, not even a frame passes.
    while (!AdventServerClock::HasAnchor() && !clock.IsOver() && Clock::Real() - start < _anchorWaitSeconds) {
        co_await NextFrame();
    }
    TryResolve(trigger);
    // Until here OnFocus() starts nothing, so a change of focus while loading doesn't resolve
    // ahead of this.
    _resolvedOnLoad = true;
    Start(ResolveAsEachEnds(trigger + ", late", {clock, values}));
}

// The time that a server has told goes on by itself. Only when it was lost one is asked anew: after a night the network
// may come back later than the child.
Task<> AdventUnlockService::FollowTheDay() {
    while (true) {
        co_await RealSeconds(1);
        // The first resolve is left to others; this loop only keeps its result up to date.
        if (!_gameData || !_gameData->HasResolvedUnlock()) continue;
        if (!AdventServerClock::HasAnchor()) AdventServerClock::RefreshAsync("timer");
        // A trial that saves nothing. Only a result that differs from the published one goes
        // through TryResolve(), else each second would save, publish and log anew.
        if (!_gameData->IsUpToDate(AdventUnlockResolver::Resolve(BuildInput()))) TryResolve("timer");
    }
}

void AdventUnlockService::OnFocus(bool hasFocus) {
    if (hasFocus && _resolvedOnLoad) Start(ResolveOnFocus());
}

// Resolves at once with what is known, without the wait that loading has, and again as each
// refresh ends.
Task<> AdventUnlockService::ResolveOnFocus() {
    co_await NextFrame();
    const Task<bool> clock = AdventServerClock::RefreshAsync("focus");
    const Task<bool> values = AdventRemoteConfig.RefreshAsync(ValuesMaxAgeMinutes, "focus");
    TryResolve("focus");
    Start(ResolveAsEachEnds("focus, refreshed", {clock, values}));
}

Task<> AdventUnlockService::ResolveAsEachEnds(std::string trigger, Refreshes pending) {
    const auto isOver = [](const Task<bool>& refresh) { return refresh.IsOver(); };
    // What is over by now was already seen by the caller's own TryResolve().
    std::erase_if(pending, isOver);
    while (!pending.empty()) {
        co_await NextFrame();
        // Refreshes that end in the same frame share one resolve: ends in frames 10 and 40 give
        // two, both in frame 10 give one. Whether a refresh succeeded isn't asked.
        if (std::erase_if(pending, isOver) > 0) TryResolve(trigger);
    }
}

void AdventUnlockService::TryResolve(const std::string& trigger) {
    try {
        Resolve(trigger);
    } catch (const std::exception& error) {
        Log::Error(this, "[Advent] Unlock ({0}) failed, keeping day {1}: {2}", trigger,
                   _gameData ? _gameData->UnlockedDay() : 0, error.what());
    }
}

// The order matters: first the season, then what is saved within it, and last the publishing. A
// throw on the way leaves the published day alone, though some progress may be saved by then.
AdventUnlockResult AdventUnlockService::Resolve(const std::string& trigger) {
    const AdventUnlockInput input = BuildInput();
    const AdventUnlockResult result = AdventUnlockResolver::Resolve(input);
    const AdventProfileReading after = AdventUnlockResolver::Persisted(input.Profile, result);

    auto& profile = Need(_gameData->Profile(), "progress");
    profile.EnsureSeason(result.OwnSeasonKey);
    // The result was worked out from the progress as it was before this switch. If the new season
    // brings an anchor of its own, that result is dropped before its anchor or day is saved.
    if (result.ShouldEnsureSeason && profile.EnsureSeason(after.SeasonKey)) {
        SeasonCleared.Raise(result.SeasonKey);
        if (profile.hasEverAnchored()) return Resolve(trigger);  // what was reached in this season before has returned
    }
    if (result.AnchorServerTicks) profile.SaveServerAnchor(after.LastServerUtcTicks, after.DeviceUtcAtCaptureTicks);
    // Handed on by an event, not written to the progress here.
    if (result.NewHwmServer) _eventDoHwmServer->Raise(after.HwmServer);
    AdventServerClock::SetSanityStartDate(result.StartDate);
    _gameData->ApplyUnlock(result);

    std::vector<std::string> disabled;
    for (const int day : result.DisabledDays) disabled.push_back(std::to_string(day));
    AdventLog::Milestone(this, "[Advent] Unlock ({0}): {1}{2}{3}", trigger, result.Detail,
                         disabled.empty() ? "" : " | disabled days " + Joined(disabled, ","),
                         result.HouseForced ? " | house forced" : "");
    return result;
}

AdventUnlockInput AdventUnlockService::BuildInput() const {
    const AdventCalendarConfig& config = Need(_gameData->Config(), "calendar");
    // Passed on twice: to fill in the remote values, and by themselves for the resolver to fall
    // back on.
    const auto defaults = AdventRemoteValues::CodeDefaults(config.SeasonId(), config.StartDate());
    return {
        .Remote = ReadRemoteValues(defaults),
        .Defaults = defaults,
        .Clock = AdventServerClock::Reading(),
        .Profile = AdventProfileReading::Of(Need(_gameData->Profile(), "progress")),
        .DeviceUtcNow = Clock::UtcNow(),
        .DeviceZone = Clock::ToLocal,
        .Debug = _gameData->DebugSettings() ? _gameData->DebugSettings()->UnlockDebug() : AdventUnlockDebug(),
    };
}

AdventRemoteValues AdventUnlockService::ReadRemoteValues(const AdventRemoteValues& defaults) const {
    const AdventRemoteKeySet* keys = _gameData->RemoteKeys();
    if (!keys) {
        Log::Warning(this,
                     "[Advent] The game data has no remote key set: every seasonal_xmas_advent_* key reads its code "
                     "default");
    }
    return AdventRemoteRead::Values(AdventRemoteConfig.Snapshot(), AdventRemoteKeySet::ActiveOf(keys), defaults);
}

// RefreshAndResolve() calls this outside TryResolve(), so a missing asset must not throw from
// here: it would end that task before the clock is asked.
DateTime AdventUnlockService::CurrentStartDate() const {
    try {
        bool parsed = false;
        return AdventUnlockResolver::StartDateOf(BuildInput(), parsed);
    } catch (const std::exception& error) {
        Log::Warning(this, "[Advent] Start date unreadable, using the code default: {0}", Log::NameOf(typeid(error)));
        return AdventRemoteKeys::DefaultStartDate();
    }
}

}  // namespace TC::World::Game::AdventCalendar
