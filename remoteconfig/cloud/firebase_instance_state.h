#pragma once
#include <optional>
#include <string>

#include "remoteconfig/backends/remote_config_backend.h"
#include "remoteconfig/cloud/cloud_service.h"

namespace TC::World::RemoteConfig {

// What is done once in a run of the app with an app instance of the cloud, however many loads want it done.
class FirebaseRemoteConfigInstanceState {
public:
    // Makes the values of earlier runs readable, then applies the settings of the first load that comes; those of later
    // ones are not looked at. What fails is logged in the name of `who`: a fetch may work all the same.
    Engine::Task<> Prepare(Engine::Ref<CloudApp> app, std::string who, int fetchTimeoutMs,
                           std::optional<float> minimumIntervalMinutes = {});

    // The active values, once they can be read.
    RemoteConfigSnapshot Cached(const RemoteConfigBackend::Keys& keys, std::string_view displayName) const;

private:
    Engine::Ref<CloudApp> _app;
    Engine::Task<bool> _initialized;
    Engine::Task<> _settingsApplied;
};

}  // namespace TC::World::RemoteConfig
