/*
 * Decides with plain functions, which keep no state, whether a boot time fits a wait and what
 * counts when that time is up.
 */
#include "remoteconfig/host/remote_config_boot_rules.h"

namespace TC::World::RemoteConfig {

bool RemoteConfigBootRules::DeadlineFits(float bootSeconds, float initializerWaitSeconds) {
    // With the margin of 2 s, a boot of 8 s fits a wait of 10 s but not one of 9.5 s; a boot time
    // of 0 never fits.
    return bootSeconds > 0 && initializerWaitSeconds >= bootSeconds + MIN_MARGIN_SECONDS;
}

RemoteConfigSnapshot RemoteConfigBootRules::MergeAtDeadline(
    const std::vector<RemoteConfigBackendState>& inProfileOrder) {
    std::vector<RemoteConfigSnapshot> parts;
    for (const RemoteConfigBackendState& state : inProfileOrder) {
        // A late backend keeps its rank, as its cached part goes in at the same place.
        parts.push_back(state.Finished ? state.Loaded : state.Cached);
    }
    return RemoteConfigSnapshot::Merge(parts);
}

std::vector<std::string> RemoteConfigBootRules::Unfinished(
    const std::vector<RemoteConfigBackendState>& inProfileOrder) {
    std::vector<std::string> names;
    for (const RemoteConfigBackendState& state : inProfileOrder) {
        if (!state.Finished) names.push_back(state.Name);
    }
    return names;
}

}  // namespace TC::World::RemoteConfig
