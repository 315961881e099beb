/*
 * Turns the asset's own list of keys and texts into a snapshot, with each value marked as Local.
 * Nothing is fetched or waited for.
 */
#include "remoteconfig/backends/local_remote_config_backend.h"

#include "engine/scene/component.h"
#include "remoteconfig/keys/remote_config_key.h"

namespace TC::World::RemoteConfig {

static const Engine::Registered<LocalRemoteConfigBackend> registered;

void LocalRemoteConfigBackend::Describe(Engine::Fields& field) { FIELDS(field, _displayName, _values); }

void LocalRemoteConfigBackend::LocalRemoteConfigValue::Describe(Engine::Fields& field) { FIELDS(field, _key, _value); }

RemoteConfigSnapshot LocalRemoteConfigBackend::Snapshot() const {
    std::vector<RemoteConfigSnapshot::NamedValue> values;
    for (const auto& [key, value] : _values) {
        // An entry without a key is left out, since its name comes from the key.
        if (key) values.push_back({key->Key(), {value, RemoteConfigValueSource::Local}});
    }
    return RemoteConfigSnapshot::From(DisplayName(), values);
}

}  // namespace TC::World::RemoteConfig
