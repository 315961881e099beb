/*
 * Flattens a catalogue of key assets into the plain lists that the rules check. Specs and
 * ConditionalValues both walk over Keys(), which drops empty slots, so neither meets a null key.
 * These lists are built anew on each call.
 */
#include "remoteconfig/keys/remote_config_key_catalog.h"

#include "engine/scene/component.h"
#include "remoteconfig/keys/remote_config_catalog_rules.h"
#include "remoteconfig/keys/remote_config_key.h"

namespace TC::World::RemoteConfig {

static const Engine::Registered<RemoteConfigKeyCatalog> registered;

void RemoteConfigKeyCatalog::Describe(Engine::Fields& field) { FIELDS(field, _keys, _conditions); }

std::vector<const RemoteConfigKey*> RemoteConfigKeyCatalog::Keys() const {
    std::vector<const RemoteConfigKey*> keys;
    for (const auto& key : _keys) {
        if (key) keys.push_back(key.Get());
    }
    return keys;
}

std::vector<RemoteConfigKeySpec> RemoteConfigKeyCatalog::Specs() const {
    std::vector<RemoteConfigKeySpec> specs;
    for (const RemoteConfigKey* key : Keys()) specs.push_back(key->Spec());
    return specs;
}

std::vector<RemoteConfigConditionalValueSpec> RemoteConfigKeyCatalog::ConditionalValues() const {
    std::vector<RemoteConfigConditionalValueSpec> all;
    for (const RemoteConfigKey* key : Keys()) {
        for (RemoteConfigConditionalValueSpec& value : key->ConditionalValues()) all.push_back(std::move(value));
    }
    return all;
}

std::vector<std::string> RemoteConfigKeyCatalog::Problems() const {
    std::vector<std::string> problems = RemoteConfigCatalogRules::Problems(Specs(), _conditions, ConditionalValues());
    // The rules don't see empty slots, so they are counted here: 5 slots with 3 keys give 2. For
    // the same reason the position in "Key 0 has no name" counts filled slots only.
    const auto emptySlots = _keys.size() - Keys().size();
    if (emptySlots > 0) problems.insert(problems.begin(), Engine::Format("{0} empty key slot(s)", emptySlots));
    return problems;
}

}  // namespace TC::World::RemoteConfig
