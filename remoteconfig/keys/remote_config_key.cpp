/*
 * Turns key assets into plain values: a key's default becomes the raw text that its spec carries,
 * and its conditional values get the key's name so that they can stand outside the asset. Read
 * asks the app's store and hands the key itself along.
 */
#include "remoteconfig/keys/remote_config_key.h"

#include "engine/scene/component.h"
#include "remoteconfig/store/remote_config_store.h"

namespace TC::World::RemoteConfig {

static const Engine::Registered<RemoteConfigBoolKey, RemoteConfigIntKey, RemoteConfigStringKey> registered;

void RemoteConfigCondition::Describe(Engine::Fields& field) {
    field("_name", Name);
    field("_expression", Expression);
    field("_tagColor", TagColor);
}

void RemoteConfigKey::ConditionalValue::Describe(Engine::Fields& field) {
    field("_condition", condition);
    field("_value", value);
}

void RemoteConfigKey::Describe(Engine::Fields& field) { FIELDS(field, _key, _group, _description, _conditionalValues); }

std::vector<RemoteConfigConditionalValueSpec> RemoteConfigKey::ConditionalValues() const {
    std::vector<RemoteConfigConditionalValueSpec> specs;
    for (const auto& [condition, value] : _conditionalValues) specs.push_back({_key, condition, value});
    return specs;
}

template <class T, RemoteConfigValueType ValueType, auto ReadValue>
void RemoteConfigTypedKey<T, ValueType, ReadValue>::Describe(Engine::Fields& field) {
    RemoteConfigKey::Describe(field);
    FIELDS(field, _defaultValue);
}

template <class T, RemoteConfigValueType ValueType, auto ReadValue>
std::string RemoteConfigTypedKey<T, ValueType, ReadValue>::DefaultRaw() const {
    // A bool is spelt out here, while numbers and strings go through Format: 5 becomes "5".
    if constexpr (std::is_same_v<T, bool>) return _defaultValue ? "true" : "false";
    return Engine::Format("{0}", _defaultValue);
}

template <class T, RemoteConfigValueType ValueType, auto ReadValue>
RemoteConfigRead<T> RemoteConfigTypedKey<T, ValueType, ReadValue>::Read() const {
    return AppRemoteConfig.Read(this);
}

// The header only declares Describe, DefaultRaw and Read, so their code has to be generated here
// for each type; a key of a fourth type would fail to link without its own line.
template class RemoteConfigTypedKey<bool, RemoteConfigValueType::Bool, RemoteConfigValues::Bool>;
template class RemoteConfigTypedKey<int, RemoteConfigValueType::Int, RemoteConfigValues::Int>;
template class RemoteConfigTypedKey<std::string, RemoteConfigValueType::String, RemoteConfigValues::String>;

}  // namespace TC::World::RemoteConfig
