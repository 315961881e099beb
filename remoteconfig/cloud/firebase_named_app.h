#pragma once
#include <string>

#include "remoteconfig/cloud/cloud_service.h"

namespace TC::World::RemoteConfig {

class FirebaseNamedAppOptions;

// The app instances that were made at run time, beside the cloud's default one.
struct FirebaseNamedApp {
    // The instance that the options describe, made when nobody has; null when it can't be made. That is tried once in a
    // run of the app.
    static Engine::Task<Engine::Ref<CloudApp>> GetAsync(const FirebaseNamedAppOptions& options,
                                                        bool createWhenDependenciesUnavailable);
};

}  // namespace TC::World::RemoteConfig
