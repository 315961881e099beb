/*
 * Initializes an app instance and sets its fetch limits, each by one shared task that later
 * callers await too. Failures are logged inside these tasks, so Prepare goes on after them, while
 * Cached gives values only after a successful start.
 */
#include "remoteconfig/cloud/firebase_instance_state.h"

#include <algorithm>

#include "remoteconfig/cloud/firebase_remote_config_reads.h"
#include "remoteconfig/exception_text.h"

namespace TC::World::RemoteConfig {

using namespace Engine;

static Task<bool> Initialize(Ref<CloudApp> app, std::string who) {
    try {
        co_await app->EnsureInitialized();
        co_return true;
    } catch (...) {
        Log::Warning("[RemoteConfig] {0} EnsureInitializedAsync failed: {1}", who, ExceptionText());
    }
    co_return false;
}

static Task<> ApplySettings(Ref<CloudApp> app, std::string who, int fetchTimeoutMs,
                            std::optional<float> minimumIntervalMinutes) {
    try {
        CloudFetchSettings settings = app->FetchSettings();
        // At least a second: 200 becomes 1000, 7000 stays. The floor also keeps a negative number
        // from turning into a huge unsigned one.
        settings.timeoutMs = std::uint64_t(std::max(fetchTimeoutMs, 1000));
        // Half a minute gives 30000 ms; without an interval the app's own one stays.
        if (minimumIntervalMinutes) settings.minimumIntervalMs = std::uint64_t(*minimumIntervalMinutes * 60000.0);
        co_await app->SetFetchSettings(settings);
    } catch (...) {
        Log::Warning("[RemoteConfig] {0} SetConfigSettingsAsync failed: {1}", who, ExceptionText());
    }
}

Task<> FirebaseRemoteConfigInstanceState::Prepare(Ref<CloudApp> app, std::string who, int fetchTimeoutMs,
                                                  std::optional<float> minimumIntervalMinutes) {
    // Expects the same instance each time, as another would be read without having been
    // initialized.
    _app = app;
    if (!_initialized) {
        // Stored before it is awaited, so a load that comes meanwhile waits for this one.
        _initialized = Initialize(app, who);
        _initialized.Run();
    }
    co_await _initialized;
    if (!_settingsApplied) {
        _settingsApplied = ApplySettings(app, who, fetchTimeoutMs, minimumIntervalMinutes);
        _settingsApplied.Run();
    }
    co_await _settingsApplied;
}

RemoteConfigSnapshot FirebaseRemoteConfigInstanceState::Cached(const RemoteConfigBackend::Keys& keys,
                                                               std::string_view displayName) const {
    if (!_app || !_initialized.IsDone() || !_initialized.Result()) return RemoteConfigSnapshot::Empty;
    try {
        return FirebaseRemoteConfigReads::SnapshotFrom(*_app, keys, displayName);
    } catch (...) {
        Log::Warning("[RemoteConfig] {0} cached values unavailable: {1}", displayName, ExceptionText());
        return RemoteConfigSnapshot::Empty;
    }
}

}  // namespace TC::World::RemoteConfig
