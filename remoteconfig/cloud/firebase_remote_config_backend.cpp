#include "remoteconfig/cloud/firebase_remote_config_backend.h"

#include "engine/scene/component.h"
#include "remoteconfig/backends/remote_config_platforms.h"
#include "remoteconfig/cloud/cloud_service.h"
#include "remoteconfig/exception_text.h"

namespace TC::World::RemoteConfig {

using namespace Engine;

static const Registered<FirebaseRemoteConfigBackend> registered;

void FirebaseRemoteConfigBackend::Describe(Fields& field) {
    field("_displayName", _displayName);
    field("_fetchTimeoutMs", _fetchTimeoutMs);
    field("_setBuildChannel", _setBuildChannel);
    field("_fetchWhenDependenciesUnavailable", _fetchWhenDependenciesUnavailable);
}

Task<RemoteConfigSnapshot> FirebaseRemoteConfigBackend::LoadAsync(Keys, float maxAgeMinutes, std::string trigger) {
    const std::string name = DisplayName();
    CloudService& cloud = CloudService::OfDevice();
    if (cloud.Status() != CloudStatus::Available && !_fetchWhenDependenciesUnavailable) {
        Log::Warning(this, "[RemoteConfig] Firebase dependency status {0}", cloud.Status());
        co_return RemoteConfigSnapshot::From(Format("{0} (dependencies {1})", name, cloud.Status()), {});
    }
    if (_setBuildChannel) TellBuildChannel(cloud);
    _app = cloud.DefaultApp(_fetchTimeoutMs);
    try {
        co_await _app->Fetch(maxAgeMinutes);
    } catch (...) {
        Log::Warning(
            "[RemoteConfig] {0} fetch ({1}, max age {2:0} min) failed or timed out: {3}; the activated values stay",
            name, trigger, maxAgeMinutes, ExceptionText());
    }
    co_return _app->Snapshot(name);
}

RemoteConfigSnapshot FirebaseRemoteConfigBackend::Cached(const Keys&) const {
    return _app ? _app->Snapshot(DisplayName()) : RemoteConfigSnapshot::Empty;
}

void FirebaseRemoteConfigBackend::TellBuildChannel(CloudService& cloud) {
    using Channel = RemoteConfigBuildChannel;
    const auto channel =
        Channel::For(RemoteConfigPlatforms::IsEditor, Channel::IsDevelopmentBuild, Channel::IsAdventTestBuild);
    if (channel) cloud.SetUserProperty(Channel::USER_PROPERTY, *channel);
}

}  // namespace TC::World::RemoteConfig
