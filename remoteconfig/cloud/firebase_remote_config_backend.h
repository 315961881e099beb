#pragma once
#include "remoteconfig/backends/remote_config_backend.h"

namespace TC::World::RemoteConfig {

class CloudApp;
class CloudService;

// The values of the app's own project in the cloud.
class FirebaseRemoteConfigBackend : public RemoteConfigBackend {
public:
    static constexpr int DEFAULT_FETCH_TIMEOUT_MS = 7000;  // ends before the hosts stop waiting

    FirebaseRemoteConfigBackend() : RemoteConfigBackend("Firebase") {}
    void Describe(Engine::Fields& field) override;

    Engine::Task<RemoteConfigSnapshot> LoadAsync(Keys keys, float maxAgeMinutes, std::string trigger) override;
    RemoteConfigSnapshot Cached(const Keys& keys) const override;

private:
    static void TellBuildChannel(CloudService& cloud);

    int _fetchTimeoutMs = DEFAULT_FETCH_TIMEOUT_MS;
    bool _setBuildChannel = true;
    bool _fetchWhenDependenciesUnavailable = false;
    Engine::Ref<CloudApp> _app;  // from the first load on
};

}  // namespace TC::World::RemoteConfig
