#include "remoteconfig/cloud/firebase_named_app_remote_config_backend.h"

#include <algorithm>
#include <map>

#include "engine/app/at_start.h"
#include "engine/scene/component.h"
#include "remoteconfig/cloud/firebase_bootstrap.h"
#include "remoteconfig/cloud/firebase_instance_state.h"
#include "remoteconfig/cloud/firebase_named_app.h"
#include "remoteconfig/cloud/firebase_named_app_options.h"
#include "remoteconfig/cloud/firebase_remote_config_reads.h"
#include "remoteconfig/exception_text.h"

namespace TC::World::RemoteConfig {

using namespace Engine;

static const Registered<FirebaseNamedAppRemoteConfigBackend> registered;

static std::map<std::string, FirebaseRemoteConfigInstanceState> states;  // by the name of the app instance
static const AtStart reset([] { states.clear(); });

void FirebaseNamedAppRemoteConfigBackend::Describe(Fields& field) {
    field("_options", _options);
    field("_displayName", _displayName);
    field("_fetchTimeoutMs", _fetchTimeoutMs);
    field("_minimumFetchIntervalMinutes", _minimumFetchIntervalMinutes);
    field("_developmentFetchIntervalMinutes", _developmentFetchIntervalMinutes);
    field("_fetchWhenDependenciesUnavailable", _fetchWhenDependenciesUnavailable);
}

Task<RemoteConfigSnapshot> FirebaseNamedAppRemoteConfigBackend::LoadAsync(Keys keys, float maxAgeMinutes,
                                                                          std::string trigger) {
    const std::string name = DisplayName();
    if (!_options) {
        Log::Warning(this, "[RemoteConfig] {0} has no options asset: every key reads its default", name);
        co_return RemoteConfigSnapshot::From(name + " (no options)", {});
    }
    try {
        const CloudStatus status = co_await FirebaseBootstrap::EnsureReadyAsync();
        if (status != CloudStatus::Available && !_fetchWhenDependenciesUnavailable) {
            Log::Warning(this, "[RemoteConfig] {0}: Firebase dependency status {1}", name, status);
            co_return RemoteConfigSnapshot::From(Format("{0} (dependencies {1})", name, status), {});
        }
        const Ref<CloudApp> app = co_await FirebaseNamedApp::GetAsync(*_options, _fetchWhenDependenciesUnavailable);
        if (!app) {
            const std::string bundleId = CloudService::OfDevice().BundleId();
            co_return RemoteConfigSnapshot::From(Format("{0} (no app for {1})", name, bundleId), {});
        }
        co_await states[_options->AppName()].Prepare(app, name, _fetchTimeoutMs, FetchInterval());
        const float maxAge = FetchMaxAge(maxAgeMinutes, FetchInterval());
        const std::string age = Format("{0:0.#}", maxAge);
        co_await FirebaseRemoteConfigReads::FetchAndActivate(app, maxAge, age, name, trigger);
        co_return FirebaseRemoteConfigReads::SnapshotFrom(*app, keys, name);
    } catch (...) {
        Log::Warning(this, "[RemoteConfig] {0} load ({1}) failed: {2}", name, trigger, ExceptionText());
    }
    co_return Cached(keys);
}

RemoteConfigSnapshot FirebaseNamedAppRemoteConfigBackend::Cached(const Keys& keys) const {
    return _options ? states[_options->AppName()].Cached(keys, DisplayName()) : RemoteConfigSnapshot::Empty;
}

float FirebaseNamedAppRemoteConfigBackend::FetchInterval() const {
    return Interval(_minimumFetchIntervalMinutes, _developmentFetchIntervalMinutes,
                    RemoteConfigPlatforms::IsEditor || RemoteConfigBuildChannel::IsDevelopmentBuild);
}

float FirebaseNamedAppRemoteConfigBackend::Interval(float storeMinutes, float developmentMinutes, bool isDevelopment) {
    return std::max(isDevelopment ? developmentMinutes : storeMinutes, 0.f);
}

float FirebaseNamedAppRemoteConfigBackend::FetchMaxAge(float requestedMinutes, float intervalMinutes) {
    return std::max(requestedMinutes, intervalMinutes);
}

}  // namespace TC::World::RemoteConfig
