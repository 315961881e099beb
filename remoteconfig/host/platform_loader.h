#pragma once
#include "remoteconfig/backends/remote_config_profile.h"
#include "remoteconfig/host/remote_config_loader.h"
#include "remoteconfig/keys/remote_config_key_catalog.h"

namespace TC::World::RemoteConfig {

// What every host tells its loader: the backends of this platform, and the keys of its catalogue.
struct PlatformLoader {
    PlatformLoader(const RemoteConfigPlatformProfiles* profiles, Engine::Ref<RemoteConfigKeyCatalog> catalog);

    RemoteConfigLoaderSettings settings;
    bool hasProfile;  // else there is no backend
};

}  // namespace TC::World::RemoteConfig
