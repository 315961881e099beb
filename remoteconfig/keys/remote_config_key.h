#pragma once
#include <string>
#include <vector>

#include "engine/scene/data_asset.h"
#include "remoteconfig/keys/remote_config_specs.h"
#include "remoteconfig/values/remote_config_values.h"

namespace TC::World::RemoteConfig {

// A value that can be changed from afar, declared once: its name, its type, and what it is as long as nobody says
// otherwise.
class RemoteConfigKey : public Engine::DataAsset {
public:
    void Describe(Engine::Fields& field) override;

    virtual RemoteConfigValueType Type() const = 0;
    virtual std::string DefaultRaw() const = 0;

    const std::string& Key() const { return _key; }  // the name in the cloud, not the asset's own key
    const std::string& Group() const { return _group; }
    const std::string& Description() const { return _description; }
    RemoteConfigKeySpec Spec() const { return {_key, Type(), DefaultRaw(), _group, _description}; }
    std::vector<RemoteConfigConditionalValueSpec> ConditionalValues() const;

private:
    struct ConditionalValue {
        std::string condition;
        std::string value;
        void Describe(Engine::Fields& field);
    };

    std::string _key;
    std::string _group;        // in the console
    std::string _description;  // in the console
    std::vector<ConditionalValue> _conditionalValues;
};

// The keys of the three types differ in how their text is read.
template <class T, RemoteConfigValueType ValueType, auto ReadValue>
class RemoteConfigTypedKey : public RemoteConfigKey {
public:
    void Describe(Engine::Fields& field) override;
    RemoteConfigValueType Type() const override { return ValueType; }
    std::string DefaultRaw() const override;
    const T& DefaultValue() const { return _defaultValue; }

    RemoteConfigRead<T> ReadFrom(const RemoteConfigSnapshot& snapshot) const {
        return ReadFrom(snapshot, _defaultValue);
    }
    RemoteConfigRead<T> ReadFrom(const RemoteConfigSnapshot& snapshot, const T& fallback) const {
        return ReadValue(snapshot, Key(), fallback);
    }
    RemoteConfigRead<T> Read() const;  // from the app's own store
    T Value() const { return Read().Value; }

private:
    T _defaultValue{};
};

class RemoteConfigBoolKey : public RemoteConfigTypedKey<bool, RemoteConfigValueType::Bool, RemoteConfigValues::Bool> {};
class RemoteConfigIntKey : public RemoteConfigTypedKey<int, RemoteConfigValueType::Int, RemoteConfigValues::Int> {};
class RemoteConfigStringKey
    : public RemoteConfigTypedKey<std::string, RemoteConfigValueType::String, RemoteConfigValues::String> {};

}  // namespace TC::World::RemoteConfig
