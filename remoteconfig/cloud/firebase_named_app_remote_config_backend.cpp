/*
 * Loads values from the shared second project, through an app instance with a name of its own. The
 * base class runs the load and calls FindApp once for the instance; the options supply its name,
 * project and keys. The interval functions work out how old an answer may be before a new one is
 * wanted.
 */
#include "remoteconfig/cloud/firebase_named_app_remote_config_backend.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/scene/component.h"
#include "remoteconfig/cloud/cloud_service.h"
#include "remoteconfig/cloud/firebase_named_app_options.h"

namespace TC::World::RemoteConfig {

using namespace Engine;

static const Registered<FirebaseNamedAppRemoteConfigBackend> registered;

// The patterns are in the order of Lines, missing before failed. It holds only views, so they have
// to outlive the backend, as literals do.
FirebaseNamedAppRemoteConfigBackend::FirebaseNamedAppRemoteConfigBackend()
    : CloudRemoteConfigBackend("Kin Fold", {"[RemoteConfig] {0}: Firebase dependency status {1}",
                                            "[RemoteConfig] {0} fetch ({1}, max age {2:0.#} min) failed or timed out: "
                                            "{3}; the activated values stay"}) {}

void FirebaseNamedAppRemoteConfigBackend::Describe(Fields& field) {
    // Without this call the base's own fields, such as the time-out, would go undescribed.
    CloudRemoteConfigBackend::Describe(field);
    FIELDS(field, _options, _minimumFetchIntervalMinutes, _developmentFetchIntervalMinutes);
}

Task<RemoteConfigSnapshot> FirebaseNamedAppRemoteConfigBackend::LoadAsync(Keys keys, float maxAgeMinutes,
                                                                          std::string trigger) {
    // FindApp uses _options without a check, so a load without them has to end here.
    if (_options) return CloudRemoteConfigBackend::LoadAsync(std::move(keys), maxAgeMinutes, std::move(trigger));
    Log::Warning(this, "[RemoteConfig] {0} has no options asset: every key reads its default", DisplayName());
    return DoneTask(RemoteConfigSnapshot::From(DisplayName() + " (no options)", {}));
}

Ref<CloudApp> FirebaseNamedAppRemoteConfigBackend::FindApp(CloudService& cloud) const {
    // The service returns whatever instance has the name, so sharing the default one's would mix
    // two projects.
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
    // With 720 and 10 minutes, a store build gets 720 and a development one 10; -5 becomes 0.
    return std::max(isDevelopment ? developmentMinutes : storeMinutes, 0.f);
}

float FirebaseNamedAppRemoteConfigBackend::FetchMaxAge(float requestedMinutes, float intervalMinutes) {
    // The larger age wins: asked for 5 minutes with an interval of 60, an answer 50 minutes old
    // still serves.
    return std::max(requestedMinutes, intervalMinutes);
}

}  // namespace TC::World::RemoteConfig
