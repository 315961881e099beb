#include "remoteconfig/cloud/firebase_remote_config_backend.h"

#include "engine/app/at_start.h"
#include "engine/scene/component.h"
#include "remoteconfig/cloud/firebase_bootstrap.h"
#include "remoteconfig/cloud/firebase_instance_state.h"
#include "remoteconfig/cloud/firebase_remote_config_reads.h"
#include "remoteconfig/exception_text.h"

namespace TC::World::RemoteConfig {

using namespace Engine;

static const Registered<FirebaseRemoteConfigBackend> registered;

// Shared by all assets of this class: there is one such project.
static FirebaseRemoteConfigInstanceState defaultApp;
static bool isBuildChannelSet = false;
static const AtStart reset([] {
    defaultApp = {};
    isBuildChannelSet = false;
});

void FirebaseRemoteConfigBackend::Describe(Fields& field) {
    field("_displayName", _displayName);
    field("_fetchTimeoutMs", _fetchTimeoutMs);
    field("_setBuildChannel", _setBuildChannel);
    field("_fetchWhenDependenciesUnavailable", _fetchWhenDependenciesUnavailable);
}

Task<RemoteConfigSnapshot> FirebaseRemoteConfigBackend::LoadAsync(Keys keys, float maxAgeMinutes, std::string trigger) {
    const std::string name = DisplayName();
    try {
        const CloudStatus status = co_await FirebaseBootstrap::EnsureReadyAsync();
        if (status != CloudStatus::Available && !_fetchWhenDependenciesUnavailable) {
            Log::Warning(this, "[RemoteConfig] Firebase dependency status {0}", status);
            co_return RemoteConfigSnapshot::From(Format("{0} (dependencies {1})", name, status), {});
        }
        const Ref<CloudApp> app = CloudService::OfDevice().DefaultApp();
        co_await defaultApp.Prepare(app, "Firebase", _fetchTimeoutMs);
        SetBuildChannelOnce();
        const std::string age = Format("{0:0}", maxAgeMinutes);
        co_await FirebaseRemoteConfigReads::FetchAndActivate(app, maxAgeMinutes, age, name, trigger);
        co_return FirebaseRemoteConfigReads::SnapshotFrom(*app, keys, name);
    } catch (...) {
        Log::Warning(this, "[RemoteConfig] {0} load ({1}) failed: {2}", name, trigger, ExceptionText());
    }
    co_return Cached(keys);
}

RemoteConfigSnapshot FirebaseRemoteConfigBackend::Cached(const Keys& keys) const {
    return defaultApp.Cached(keys, DisplayName());
}

void FirebaseRemoteConfigBackend::SetBuildChannelOnce() const {
    if (!_setBuildChannel || std::exchange(isBuildChannelSet, true)) return;
    using Channel = RemoteConfigBuildChannel;
    const auto channel =
        Channel::For(RemoteConfigPlatforms::IsEditor, Channel::IsDevelopmentBuild, Channel::IsAdventTestBuild);
    if (!channel) return;
    try {
        CloudService::OfDevice().SetUserProperty(Channel::USER_PROPERTY, *channel);
    } catch (...) {
        Log::Warning("[RemoteConfig] Setting {0} failed: {1}", Channel::USER_PROPERTY, ExceptionText());
    }
}

}  // namespace TC::World::RemoteConfig
