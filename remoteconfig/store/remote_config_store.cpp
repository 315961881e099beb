/*
 * Holds the snapshot that readers see and tells subscribers when a host publishes another one. A
 * request for fresh values goes to the refresher, if one is set; what that brings arrives through
 * Apply.
 */
#include "remoteconfig/store/remote_config_store.h"

#include "engine/base/at_start.h"
#include "engine/base/log.h"
#include "remoteconfig/exception_text.h"

namespace TC::World::RemoteConfig {

using namespace Engine;

RemoteConfigStore AppRemoteConfig("App");
static const AtStart reset([] { AppRemoteConfig.Reset(); });

Task<bool> RemoteConfigStore::RefreshAsync(float maxAgeMinutes, const std::string& trigger) {
    if (!_refresher) return DoneTask(false);
    try {
        return _refresher->RefreshAsync(maxAgeMinutes, trigger);
    } catch (...) {
        // Covers an exception thrown by the call itself. A failure inside the returned task is
        // left to whoever awaits it.
        Log::Warning("[RemoteConfig] {0} refresh ({1}) failed to start: {2}", _name, trigger,
                     Log::MessageOf(std::current_exception()));
        return DoneTask(false);
    }
}

void RemoteConfigStore::Apply(RemoteConfigSnapshot snapshot, bool fetchComplete) {
    // Both fields are set before anybody is told, so a subscriber that reads the store finds the
    // new state.
    _snapshot = std::move(snapshot);
    _isFetchComplete = fetchComplete;
    SnapshotChanged.ForEach([this](const auto& subscriber) {
        // Caught for each subscriber, so that one that throws doesn't keep the later ones from
        // hearing.
        try {
            subscriber(_snapshot);  // the present one: an earlier subscriber may have applied another
        } catch (...) {
            Log::Warning("[RemoteConfig] A {0} SnapshotChanged subscriber threw (the snapshot is still published): {1}",
                         _name, ExceptionText());
        }
    });
}

void RemoteConfigStore::ClearRefresher(const RemoteConfigRefresher* refresher) {
    if (_refresher == refresher) _refresher = nullptr;
}

// Only the name survives.
void RemoteConfigStore::Reset() { *this = RemoteConfigStore(_name); }

}  // namespace TC::World::RemoteConfig
