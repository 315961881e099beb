/*
 * Connects the loader, the app's store and the bus. OnCreated empties the store, holds bus reads
 * back and starts the boot; CompleteBoot publishes what the loader brings, lets the held reads go
 * and raises the fetched event. From then on a bus read is answered at once from the store.
 * RefreshAsync hands later refreshes to the same loader.
 */
#include "remoteconfig/host/remote_config_host.h"

#include "engine/base/log.h"
#include "remoteconfig/host/platform_loader.h"
#include "remoteconfig/host/remote_config_bus_answers.h"

namespace TC::World::RemoteConfig {

using namespace Engine;
using Answers = RemoteConfigBusAnswers;

static const Registered<RemoteConfigHost> registered;

void RemoteConfigHost::Describe(Fields& field) {
    FIELDS(field, _eventConfigBus, _eventRemoteConfigFetched, _platformProfiles, _catalog, _bootMaxAgeMinutes,
           _bootTimeoutSeconds, _verboseLogging);
}

// Local backends answer inside Boot: then the store is filled before anything of the scene is enabled.
void RemoteConfigHost::OnCreated() {
    _loader = MakeLoader();
    AppRemoteConfig.Apply(RemoteConfigSnapshot::Empty, false);
    if (_eventConfigBus) {
        _eventConfigBus->IsFetchComplete = false;
    } else {
        Log::Warning(this, "[RemoteConfig] The host has no RemoteConfigBus: boot readers will wait for their timeout.");
    }
    AppRemoteConfig.SetRefresher({this, *this});
    // Must come before Boot: when all backends answer at once, CompleteBoot releases the queue
    // inside that call, and a Hold after it would keep the reads waiting.
    _queue.Hold();
    _loader->Boot(_bootMaxAgeMinutes, [this](const auto& snapshot, const std::string&) { CompleteBoot(snapshot); });
}

std::unique_ptr<RemoteConfigLoader> RemoteConfigHost::MakeLoader() {
    PlatformLoader platform(_platformProfiles.Get(), _catalog);
    if (!platform.hasProfile) {
        Log::Warning(this, "[RemoteConfig] Profile {0}: every key reads its default.",
                     platform.settings.profileDescription);
    }
    // Functions instead of values: the loader asks again for each load, so a changed field counts
    // from the next one.
    platform.settings.timeoutSeconds = [this] { return _bootTimeoutSeconds; };
    platform.settings.verbose = [this] { return _verboseLogging; };
    platform.settings.context = this;
    return std::make_unique<RemoteConfigLoader>(AppRemoteConfig, std::move(platform.settings));
}

void RemoteConfigHost::CompleteBoot(const RemoteConfigSnapshot& snapshot) {
    // Comes first, because the held reads take their values from the store when they run, and
    // whoever sees the flag or the event may read it, too.
    _loader->Publish(snapshot);
    const bool hasServerValues = AppRemoteConfig.Snapshot().HasServerValues();
    if (_eventConfigBus) _eventConfigBus->IsFetchComplete = true;
    _queue.Release();
    // Values that come after the deadline are published by the loader alone and don't raise this
    // again.
    if (_eventRemoteConfigFetched) _eventRemoteConfigFetched->Raise(hasServerValues);
}

Task<bool> RemoteConfigHost::RefreshAsync(float maxAgeMinutes, const std::string& trigger) {
    return _loader ? _loader->RefreshAsync(maxAgeMinutes, trigger) : DoneTask(false);
}

void RemoteConfigHost::OnDestroyed() {
    // The completion given to Boot holds a bare this; after Dispose the loader no longer calls it.
    _loader->Dispose();
    AppRemoteConfig.ClearRefresher(this);
}

// Readers on the bus

void RemoteConfigHost::OnEnabled() {
    if (!_eventConfigBus) return;
    Listen(_eventConfigBus->eventGetBool, &RemoteConfigHost::HandleGet<bool, Answers::Bool>);
    Listen(_eventConfigBus->eventGetString, &RemoteConfigHost::HandleGet<Bus::Text, Answers::Text>);
    Listen(_eventConfigBus->eventGetInt, &RemoteConfigHost::HandleGet<int, Answers::Int>);
    Listen(_eventConfigBus->eventGetFloat, &RemoteConfigHost::HandleGet<float, Answers::Float>);
    Listen(_eventConfigBus->eventGetLong, &RemoteConfigHost::HandleGet<std::int64_t, Answers::Long>);
}

// OnEnabled fixes T and Read for each event, so one body serves all five types.
template <class T, T (*Read)(const RemoteConfigSnapshot&, const std::string&)>
void RemoteConfigHost::HandleGet(std::string key, Bus::Answer<T> callback) {
    // Key and callback are copied, as the answer may run long after this call.
    _queue.Submit(key, [this, key, callback] {
        const RemoteConfigSnapshot snapshot = AppRemoteConfig.Snapshot();  // as it is when the answer is due
        if (_verboseLogging) Log::Info(this, "[RemoteConfig] Bus read {0}", Answers::Describe(snapshot, key));
        Answers::Answer(callback, Read(snapshot, key), key);
    });
}

}  // namespace TC::World::RemoteConfig
