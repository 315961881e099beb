/*
 * Answers from the list in the asset, without a network, so loading and reading what is cached
 * give the same snapshot.
 */
#pragma once
#include "remoteconfig/backends/remote_config_backend.h"

namespace TC::World::RemoteConfig {

class RemoteConfigKey;

// Serves a list of values that comes with the app.
class LocalRemoteConfigBackend : public RemoteConfigBackend {
public:
    LocalRemoteConfigBackend() : RemoteConfigBackend("Local") {}
    void Describe(Engine::Fields& field) override;

    // Keys, age and trigger make no difference: the whole list comes back, in a task that is
    // already done.
    Engine::Task<RemoteConfigSnapshot> LoadAsync(Keys, float, std::string) override {
        return Engine::DoneTask(Snapshot());
    }
    RemoteConfigSnapshot Cached(const Keys&) const override { return Snapshot(); }
    RemoteConfigSnapshot Snapshot() const;

private:
    struct LocalRemoteConfigValue {
        Engine::Ref<RemoteConfigKey> _key;
        std::string _value;
        void Describe(Engine::Fields& field);
    };
    std::vector<LocalRemoteConfigValue> _values;
};

}  // namespace TC::World::RemoteConfig
