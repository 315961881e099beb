#pragma once
#include <string>
#include <vector>

#include "engine/scene/data_asset.h"
#include "engine/time/task.h"
#include "remoteconfig/keys/remote_config_specs.h"
#include "remoteconfig/values/remote_config_snapshot.h"

namespace TC::World::RemoteConfig {

// A place that remote values come from.
class RemoteConfigBackend : public Engine::DataAsset {
public:
    using Keys = std::vector<RemoteConfigKeySpec>;

    // For the log; the asset's own name when it has no other.
    std::string DisplayName() const { return _displayName.empty() ? std::string(Name()) : _displayName; }

    // Gets what there is, asking anew when the last answer is older than `maxAgeMinutes`. It may take as long as it
    // takes. What goes wrong is logged here, and the snapshot is what is known all the same. The keys are those that
    // the app reads, for a backend that must name them; values of others do no harm.
    virtual Engine::Task<RemoteConfigSnapshot> LoadAsync(Keys keys, float maxAgeMinutes, std::string trigger) = 0;

    // What is on this device already.
    virtual RemoteConfigSnapshot Cached(const Keys&) const { return RemoteConfigSnapshot::Empty; }

protected:
    explicit RemoteConfigBackend(std::string displayName) : _displayName(std::move(displayName)) {}
    std::string _displayName;
};

}  // namespace TC::World::RemoteConfig
