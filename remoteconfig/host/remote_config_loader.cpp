/*
 * Starts all backends at once, merges what they bring in the order of the settings and puts the
 * result into the store. A boot that reaches the time-out hands over a merge with cached values
 * for the late backends, and publishes the late values itself afterwards; a refresh waits for all
 * or changes nothing. _inFlight lets a refresh join a running load, _generation keeps late boot
 * values from replacing newer ones, and _disposed is checked after waits, since the owner may have
 * let go meanwhile.
 */
#include "remoteconfig/host/remote_config_loader.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/text/joined.h"
#include "engine/time/clock.h"
#include "engine/time/wait.h"
#include "remoteconfig/exception_text.h"
#include "remoteconfig/store/remote_config_store.h"
#include "remoteconfig/values/remote_config_values.h"

namespace TC::World::RemoteConfig {

using namespace Engine;
using Load = Task<RemoteConfigSnapshot>;

namespace {

// For the log lines of a load that may outlive its loader.
struct Reporter {
    // These are copies, so that a log line doesn't need the loader's settings.
    std::string prefix;
    Ref<const Referable> context;
    bool isVerbose;
};

void NameUnreadable(const RemoteConfigSnapshot& snapshot, const RemoteConfigBackend::Keys& keys, const Reporter& to) {
    for (const RemoteConfigKeySpec& key : keys) {
        const RemoteConfigValue* value = snapshot.TryGet(key.Name);
        // A key without a value is no fault. An unreadable value is only named here and stays in
        // the snapshot.
        if (!value || RemoteConfigValues::Parses(key.Type, value->Raw)) continue;
        Log::Warning(to.context.Get(), "{0} {1} can't be read as {2}, its default holds: {3}", to.prefix, key.Name,
                     key.Type, value->ToString());
    }
}

// Never fails: a backend that does brings nothing.
Load GuardedLoad(Ref<RemoteConfigBackend> backend, RemoteConfigBackend::Keys keys, float maxAgeMinutes,
                 std::string trigger, Reporter reporter) {
    RemoteConfigSnapshot snapshot;
    try {
        snapshot = co_await backend->LoadAsync(keys, maxAgeMinutes, trigger);
    } catch (...) {
        Log::Warning(reporter.context.Get(), "{0} {1} threw while loading ({2}): {3}", reporter.prefix,
                     backend ? backend->DisplayName() : "A backend", trigger, ExceptionText());
    }
    NameUnreadable(snapshot, keys, reporter);
    if (reporter.isVerbose) {
        Log::Info(reporter.context.Get(), "{0} Loaded ({1}): {2}", reporter.prefix, trigger, snapshot.Description());
    }
    co_return snapshot;
}

Task<> AllOf(std::vector<Load> loads) {
    // The loads are already running, so this takes as long as the slowest: 3 s and 5 s end after 5
    // s, not 8.
    for (const Load& load : loads) co_await load;
}

int MillisecondsSince(double start) { return int((Clock::Real() - start) * 1000); }

RemoteConfigSnapshot Merged(const std::vector<Load>& loads) {
    std::vector<RemoteConfigSnapshot> results;
    // Each load must have ended here; both callers wait for AllOf first.
    for (const Load& load : loads) results.push_back(load.Result());
    return RemoteConfigSnapshot::Merge(results);
}

}  // namespace

RemoteConfigLoader::RemoteConfigLoader(RemoteConfigStore& store, RemoteConfigLoaderSettings settings)
    : _store(store), _settings(std::move(settings)) {
    // StatesOf dereferences each backend and pairs it with its load by index, so nulls have to go
    // before the first load.
    std::erase(_settings.backends, nullptr);
}

RemoteConfigLoader::~RemoteConfigLoader() {
    Dispose();
    // The coroutine uses members of this loader, so it has to end before they go.
    _inFlight.End();
}

Task<bool> RemoteConfigLoader::Boot(float maxAgeMinutes, Completion complete) {
    // Assigned before Run, so that a refresh asked for inside the completion finds this boot under
    // way and joins it.
    _inFlight = LoadAtBoot(maxAgeMinutes, std::move(complete));
    return _inFlight.Run();
}

Task<bool> RemoteConfigLoader::LoadAtBoot(float maxAgeMinutes, Completion complete) {
    const double start = Clock::Real();
    bool isDelivered = false;
    try {
        const RemoteConfigBackend::Keys keys = _settings.keys();
        const std::vector<Load> loads = StartLoads(keys, maxAgeMinutes, "boot");
        const Task<> all = AllOf(loads).Run();
        const bool isInTime = co_await FinishesWithinTimeout(all);
        if (_disposed) co_return false;

        const std::vector<RemoteConfigBackendState> states = StatesOf(loads, keys);
        // Set before the call: a completion that throws lands in the catch below and must not be
        // called a second time.
        isDelivered = true;
        complete(RemoteConfigBootRules::MergeAtDeadline(states), SummaryOf(states, start));
        if (isInTime) co_return true;

        // The late values count, unless something newer was published meanwhile.
        const int generation = _generation;
        // The generation is taken after the completion, which may itself publish: if that made it
        // 1 and another Publish makes it 2 during this wait, the late values are dropped.
        co_await all;
        if (!_disposed && _generation == generation) Publish(Merged(loads));
    } catch (...) {
        Warn("{0} Boot load failed: {1}", _settings.prefix, ExceptionText());
    }
    // When the load failed before the completion had its call, it gets an empty snapshot, so that
    // the boot still ends for those who wait.
    if (!isDelivered && !_disposed) {
        complete(RemoteConfigSnapshot::Empty,
                 Format("{0} Boot ({1}) ended without values after {2} ms", _settings.prefix,
                        _settings.profileDescription, MillisecondsSince(start)));
    }
    co_return false;
}

std::string RemoteConfigLoader::SummaryOf(const std::vector<RemoteConfigBackendState>& states, double start) const {
    const std::vector<std::string> unfinished = RemoteConfigBootRules::Unfinished(states);
    const int milliseconds = MillisecondsSince(start);
    // Reads like "in 350 ms", or like "at the 8 s deadline (8004 ms; cached values for Firebase)".
    const std::string timing = unfinished.empty()
                                   ? Format("in {0} ms", milliseconds)
                                   : Format("at the {0:0.#} s deadline ({1} ms; cached values for {2})",
                                            _settings.timeoutSeconds(), milliseconds, Joined(unfinished, ", "));
    const RemoteConfigSnapshot snapshot = RemoteConfigBootRules::MergeAtDeadline(states);
    return Format("{0} Boot ({1}) {2}: {3}, {4} keys", _settings.prefix, _settings.profileDescription, timing,
                  snapshot.Description(), snapshot.Count());
}

Task<bool> RemoteConfigLoader::RefreshAsync(float maxAgeMinutes, const std::string& trigger) {
    if (_disposed) return DoneTask(false);
    // The joined load keeps its own maximum age and trigger; those given here don't count.
    if (_inFlight && !_inFlight.IsOver()) return Join(_inFlight).Run();
    _inFlight = LoadAgain(maxAgeMinutes, trigger);
    return _inFlight.Run();
}

Task<bool> RemoteConfigLoader::LoadAgain(float maxAgeMinutes, std::string trigger) {
    try {
        const std::vector<Load> loads = StartLoads(_settings.keys(), maxAgeMinutes, trigger);
        const Task<> all = AllOf(loads).Run();
        const bool hasFinished = co_await FinishesWithinTimeout(all);
        // What the punctual backends brought is dropped, too: publishing it alone would hand the
        // late backend's keys to those ranked below it, or to the defaults.
        if (!hasFinished) {
            Warn("{0} Refresh ({1}) timed out after {2:0.#} s: the snapshot is unchanged", _settings.prefix, trigger,
                 _settings.timeoutSeconds());
            co_return false;
        }
        if (_disposed) co_return false;
        Publish(Merged(loads));
        co_return true;
    } catch (...) {
        Warn("{0} Refresh ({1}) failed: {2}", _settings.prefix, trigger, ExceptionText());
    }
    co_return false;
}

Task<bool> RemoteConfigLoader::Join(Task<bool> running) {
    // The time-out counts from the moment of joining. When it passes only this caller gives up,
    // and the running load goes on.
    const Task<> end = Ended(running).Run();
    const bool hasFinished = co_await FinishesWithinTimeout(end);
    if (!hasFinished) co_return false;
    co_return running.Result();
}

Task<bool> RemoteConfigLoader::FinishesWithinTimeout(Task<> operation) {
    // Without a wait here, backends that answer at once can complete the boot inside the Boot
    // call.
    if (operation.IsOver()) co_return true;
    // A time-out of 0 or less still gives 0.1 s.
    const float seconds = std::max(_settings.timeoutSeconds(), 0.1f);
    const std::vector<Task<>> ends{operation, AfterRealSeconds(seconds), _lifetime.GetTask()};
    // Index 0 is the operation. The timer (1) and Dispose (2) both give false, so only _disposed
    // tells them apart.
    co_return co_await First(ends) == 0;
}

std::vector<Load> RemoteConfigLoader::StartLoads(const RemoteConfigBackend::Keys& keys, float maxAgeMinutes,
                                                 const std::string& trigger) const {
    const Reporter reporter{_settings.prefix, _settings.context, _settings.verbose()};
    std::vector<Load> loads;
    // Each load is started before one is awaited, and they keep the order of the backends, on
    // which Merged and StatesOf rely.
    for (const auto& backend : _settings.backends) {
        loads.push_back(GuardedLoad(backend, keys, maxAgeMinutes, trigger, reporter).Run());
    }
    return loads;
}

std::vector<RemoteConfigBackendState> RemoteConfigLoader::StatesOf(const std::vector<Load>& loads,
                                                                   const RemoteConfigBackend::Keys& keys) const {
    std::vector<RemoteConfigBackendState> states;
    for (std::size_t i = 0; i < loads.size(); ++i) {
        const RemoteConfigBackend& backend = *_settings.backends[i];
        RemoteConfigBackendState& state = states.emplace_back();
        state.Name = backend.DisplayName();
        // Asked now and not at the time-out: a backend that finished just after it still counts
        // with its new values.
        state.Finished = loads[i].IsDone();
        if (state.Finished) {
            state.Loaded = loads[i].Result();
            continue;
        }
        // If this throws, Cached stays empty: the backend adds nothing, and the others still
        // count.
        try {
            state.Cached = backend.Cached(keys);
        } catch (...) {
            Warn("{0} {1} cached values threw: {2}", _settings.prefix, state.Name, ExceptionText());
        }
    }
    return states;
}

void RemoteConfigLoader::Publish(const RemoteConfigSnapshot& snapshot) {
    // A boot that still waits for late values sees from this that its own are outdated.
    ++_generation;
    _store.Apply(snapshot, true);
}

void RemoteConfigLoader::Dispose() {
    // The flag comes first, as completing _lifetime may resume a wait at once, and the code behind
    // the wait checks the flag.
    _disposed = true;
    _lifetime.Complete();
}

template <class... T>
void RemoteConfigLoader::Warn(std::string_view pattern, const T&... values) const {
    Log::Warning(_settings.context.Get(), pattern, values...);
}

}  // namespace TC::World::RemoteConfig
