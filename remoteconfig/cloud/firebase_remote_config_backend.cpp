/*
 * Lets the shared cloud backend read from the cloud's default app, and before handing that app out
 * may tell the cloud which channel the build belongs to.
 */
#include "remoteconfig/cloud/firebase_remote_config_backend.h"

#include "engine/scene/component.h"
#include "remoteconfig/backends/remote_config_platforms.h"
#include "remoteconfig/cloud/cloud_service.h"

namespace TC::World::RemoteConfig {

using namespace Engine;

static const Registered<FirebaseRemoteConfigBackend> registered;

FirebaseRemoteConfigBackend::FirebaseRemoteConfigBackend()
    : CloudRemoteConfigBackend("Firebase", {"[RemoteConfig] Firebase dependency status {1}",
                                            "[RemoteConfig] {0} fetch ({1}, max age {2:0} min) failed or timed out: "
                                            "{3}; the activated values stay"}) {}

void FirebaseRemoteConfigBackend::Describe(Fields& field) {
    CloudRemoteConfigBackend::Describe(field);
    FIELDS(field, _setBuildChannel);
}

// The server can answer builds for developers and testers differently.
Ref<CloudApp> FirebaseRemoteConfigBackend::FindApp(CloudService& cloud) const {
    using Channel = RemoteConfigBuildChannel;
    const auto channel =
        Channel::For(RemoteConfigPlatforms::IsEditor, Channel::IsDevelopmentBuild, Channel::IsAdventTestBuild);
    // An empty channel sends nothing, and a property set earlier isn't cleared by it. The property
    // is set before the app is handed out, so a fetch that the caller starts on this app comes
    // after it.
    if (_setBuildChannel && channel) cloud.SetUserProperty(Channel::USER_PROPERTY, *channel);
    return cloud.DefaultApp(_fetchTimeoutMs);
}

}  // namespace TC::World::RemoteConfig
