#pragma once
#include <optional>

#include "remoteconfig/backends/remote_config_platforms.h"
#include "remoteconfig/cloud/cloud_service.h"

namespace TC::World::RemoteConfig {

// Finds out whether the cloud service can be used on this device: once in a run of the app, whoever asks.
struct FirebaseBootstrap {
    static Engine::Task<CloudStatus> EnsureReadyAsync();  // never fails
    static std::optional<CloudStatus> LastStatus();       // once it is known
    static bool IsReady() { return LastStatus() == CloudStatus::Available; }

    static bool UsesFixingCheck(RemoteConfigPlatform platform) { return platform != RemoteConfigPlatform::Kindle; }
};

}  // namespace TC::World::RemoteConfig
