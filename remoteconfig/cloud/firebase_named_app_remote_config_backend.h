#pragma once
#include "remoteconfig/cloud/cloud_remote_config_backend.h"

namespace TC::World::RemoteConfig {

class FirebaseNamedAppOptions;

// The values of the project that several of the maker's apps share.
class FirebaseNamedAppRemoteConfigBackend : public CloudRemoteConfigBackend {
public:
    static constexpr float DEFAULT_MINIMUM_FETCH_INTERVAL_MINUTES = 60;
    static constexpr float DEFAULT_DEVELOPMENT_FETCH_INTERVAL_MINUTES = 1;  // a change in the cloud soon shows

    FirebaseNamedAppRemoteConfigBackend();
    void Describe(Engine::Fields& field) override;

    Engine::Task<RemoteConfigSnapshot> LoadAsync(Keys keys, float maxAgeMinutes, std::string trigger) override;

    // No fetch reaches the server more often than this, in minutes.
    float FetchInterval() const;
    static float Interval(float storeMinutes, float developmentMinutes, bool isDevelopment);
    static float FetchMaxAge(float requestedMinutes, float intervalMinutes);

private:
    Engine::Ref<CloudApp> FindApp(CloudService& cloud) const override;
    float MaxAge(float requestedMinutes) const override { return FetchMaxAge(requestedMinutes, FetchInterval()); }

    Engine::Ref<FirebaseNamedAppOptions> _options;
    float _minimumFetchIntervalMinutes = DEFAULT_MINIMUM_FETCH_INTERVAL_MINUTES;
    float _developmentFetchIntervalMinutes = DEFAULT_DEVELOPMENT_FETCH_INTERVAL_MINUTES;
};

}  // namespace TC::World::RemoteConfig
