#pragma once
#include "remoteconfig/cloud/cloud_remote_config_backend.h"

namespace TC::World::RemoteConfig {

// The values of the app's own project in the cloud.
class FirebaseRemoteConfigBackend : public CloudRemoteConfigBackend {
public:
    FirebaseRemoteConfigBackend();
    void Describe(Engine::Fields& field) override;

private:
    Engine::Ref<CloudApp> FindApp(CloudService& cloud) const override;

    bool _setBuildChannel = true;
};

}  // namespace TC::World::RemoteConfig
