#pragma once
#include <string>
#include <vector>

#include "remoteconfig/values/remote_config_snapshot.h"

namespace TC::World::RemoteConfig {

// Where a backend stands when the app no longer waits for it.
struct RemoteConfigBackendState {
    std::string Name;
    bool Finished = false;
    RemoteConfigSnapshot Loaded;  // when it has finished
    RemoteConfigSnapshot Cached;  // when it hasn't
};

struct RemoteConfigBootRules {
    static constexpr float MIN_MARGIN_SECONDS = 2;
    static constexpr float DEFAULT_BOOT_TIMEOUT_SECONDS = 8;
    static constexpr float DEFAULT_BOOT_MAX_AGE_MINUTES = 60;

    // Whether those who wait so long for the boot to end will see its end.
    static bool DeadlineFits(float bootSeconds, float initializerWaitSeconds);
    // A backend that is late takes its place with what it knows from earlier.
    static RemoteConfigSnapshot MergeAtDeadline(const std::vector<RemoteConfigBackendState>& inProfileOrder);
    static std::vector<std::string> Unfinished(const std::vector<RemoteConfigBackendState>& inProfileOrder);
};

}  // namespace TC::World::RemoteConfig
