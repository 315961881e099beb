#pragma once
#include <optional>

#include "remoteconfig/backends/remote_config_backend.h"

namespace TC::World::RemoteConfig {

class CloudApp;
class CloudService;
class FirebaseNamedAppOptions;

// The values of the project that several of the maker's apps share.
class FirebaseNamedAppRemoteConfigBackend : public RemoteConfigBackend {
public:
    static constexpr int DEFAULT_FETCH_TIMEOUT_MS = 7000;  // ends before the hosts stop waiting
    static constexpr float DEFAULT_MINIMUM_FETCH_INTERVAL_MINUTES = 60;
    static constexpr float DEFAULT_DEVELOPMENT_FETCH_INTERVAL_MINUTES = 1;  // a change in the cloud soon shows

    FirebaseNamedAppRemoteConfigBackend() : RemoteConfigBackend("Kin Fold") {}
    void Describe(Engine::Fields& field) override;

    Engine::Task<RemoteConfigSnapshot> LoadAsync(Keys keys, float maxAgeMinutes, std::string trigger) override;
    RemoteConfigSnapshot Cached(const Keys& keys) const override;

    // No fetch reaches the server more often than this, in minutes.
    float FetchInterval() const;
    static float Interval(float storeMinutes, float developmentMinutes, bool isDevelopment);
    static float FetchMaxAge(float requestedMinutes, float intervalMinutes);

private:
    Engine::Ref<CloudApp> FindApp(CloudService& cloud) const;

    Engine::Ref<FirebaseNamedAppOptions> _options;
    int _fetchTimeoutMs = DEFAULT_FETCH_TIMEOUT_MS;
    float _minimumFetchIntervalMinutes = DEFAULT_MINIMUM_FETCH_INTERVAL_MINUTES;
    float _developmentFetchIntervalMinutes = DEFAULT_DEVELOPMENT_FETCH_INTERVAL_MINUTES;
    bool _fetchWhenDependenciesUnavailable = false;
    std::optional<Engine::Ref<CloudApp>> _app;  // from the first load on; empty when the project doesn't know this app
};

}  // namespace TC::World::RemoteConfig
