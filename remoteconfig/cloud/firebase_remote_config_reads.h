#pragma once
#include <optional>
#include <string>

#include "remoteconfig/backends/remote_config_backend.h"
#include "remoteconfig/cloud/cloud_service.h"

namespace TC::World::RemoteConfig {

// How both cloud backends bring values from an app instance of the cloud into a snapshot.
struct FirebaseRemoteConfigReads {
    // Never fails: the values that were active before stay. `age` is the maximum age as the log shows it.
    static Engine::Task<> FetchAndActivate(Engine::Ref<CloudApp> app, float maxAgeMinutes, std::string age,
                                           std::string displayName, std::string trigger);

    // Only what the server has delivered: for all else a later backend or the key itself has the value.
    static RemoteConfigSnapshot SnapshotFrom(const CloudApp& app, const RemoteConfigBackend::Keys& keys,
                                             std::string_view displayName);
    static std::optional<RemoteConfigValueSource> MapSource(CloudValue::Source source);
};

}  // namespace TC::World::RemoteConfig
