#include "remoteconfig/cloud/firebase_named_app_remote_config_backend.h"

#include <algorithm>

#include "engine/scene/component.h"
#include "remoteconfig/cloud/cloud_service.h"
#include "remoteconfig/cloud/firebase_named_app_options.h"
#include "remoteconfig/exception_text.h"

namespace TC::World::RemoteConfig {

using namespace Engine;

static const Registered<FirebaseNamedAppRemoteConfigBackend> registered;

void FirebaseNamedAppRemoteConfigBackend::Describe(Fields& field) {
    field("_options", _options);
    field("_displayName", _displayName);
    field("_fetchTimeoutMs", _fetchTimeoutMs);
    field("_minimumFetchIntervalMinutes", _minimumFetchIntervalMinutes);
    field("_developmentFetchIntervalMinutes", _developmentFetchIntervalMinutes);
    field("_fetchWhenDependenciesUnavailable", _fetchWhenDependenciesUnavailable);
}

Task<RemoteConfigSnapshot> FirebaseNamedAppRemoteConfigBackend::LoadAsync(Keys, float maxAgeMinutes,
                                                                          std::string trigger) {
    const std::string name = DisplayName();
    if (!_options) {
        Log::Warning(this, "[RemoteConfig] {0} has no options asset: every key reads its default", name);
        co_return RemoteConfigSnapshot::From(name + " (no options)", {});
    }
    CloudService& cloud = CloudService::OfDevice();
    if (cloud.Status() != CloudStatus::Available && !_fetchWhenDependenciesUnavailable) {
        Log::Warning(this, "[RemoteConfig] {0}: Firebase dependency status {1}", name, cloud.Status());
        co_return RemoteConfigSnapshot::From(Format("{0} (dependencies {1})", name, cloud.Status()), {});
    }
    if (!_app) _app = FindApp(cloud);
    const Ref<CloudApp> app = *_app;
    if (!app) co_return RemoteConfigSnapshot::From(Format("{0} (no app for {1})", name, cloud.BundleId()), {});

    const float maxAge = FetchMaxAge(maxAgeMinutes, FetchInterval());
    try {
        co_await app->Fetch(maxAge);
    } catch (...) {
        Log::Warning(
            "[RemoteConfig] {0} fetch ({1}, max age {2:0.#} min) failed or timed out: {3}; the activated values stay",
            name, trigger, maxAge, ExceptionText());
    }
    co_return app->Snapshot(name);
}

RemoteConfigSnapshot FirebaseNamedAppRemoteConfigBackend::Cached(const Keys&) const {
    return _app && *_app ? (*_app)->Snapshot(DisplayName()) : RemoteConfigSnapshot::Empty;
}

Ref<CloudApp> FirebaseNamedAppRemoteConfigBackend::FindApp(CloudService& cloud) const {
    if (!FirebaseNamedAppOptions::IsUsableAppName(_options->AppName(), CloudService::DEFAULT_APP)) {
        Log::Warning(
            "[RemoteConfig] {0}: app name \"{1}\" would replace the default FirebaseApp; no app made, every key reads "
            "its default",
            _options->Name(), _options->AppName());
        return {};
    }
    const FirebaseAppPlatform platform = FirebaseNamedAppOptions::PlatformFor(RemoteConfigPlatforms::Current());
    const auto target = _options->Resolve(cloud.BundleId(), platform);
    if (!target) {
        Log::Warning("[RemoteConfig] {0} has no {1} row for bundle id \"{2}\": no {3} app, every key reads its default",
                     _options->Name(), platform, cloud.BundleId(), _options->AppName());
        return {};
    }
    return cloud.App(_options->AppName(), {_options->ProjectId(), target->AppId, target->ApiKey}, _fetchTimeoutMs);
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
