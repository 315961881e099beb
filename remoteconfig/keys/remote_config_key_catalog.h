#pragma once
#include <string>
#include <vector>

#include "engine/scene/data_asset.h"
#include "remoteconfig/keys/remote_config_specs.h"

namespace TC::World::RemoteConfig {

class RemoteConfigKey;

// All keys of one store, and the conditions under which the cloud gives some devices other values.
class RemoteConfigKeyCatalog : public Engine::DataAsset {
public:
    void Describe(Engine::Fields& field) override;

    std::vector<const RemoteConfigKey*> Keys() const;  // without empty slots
    std::vector<RemoteConfigKeySpec> Specs() const;
    const std::vector<RemoteConfigCondition>& Conditions() const { return _conditions; }
    std::vector<RemoteConfigConditionalValueSpec> ConditionalValues() const;

    std::vector<std::string> Problems() const;  // for authors: see RemoteConfigCatalogRules

private:
    std::vector<Engine::Ref<RemoteConfigKey>> _keys;
    std::vector<RemoteConfigCondition> _conditions;
};

}  // namespace TC::World::RemoteConfig
