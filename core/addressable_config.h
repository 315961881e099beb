#pragma once
#include <string>

#include "engine/scene/data_asset.h"

class AbstractAddressableConfig : public Engine::DataAsset {};

// Where this build's remote content lies: a bucket, and a badge that names a release in it. The build fills the asset
// data/AddressableConfig; where it has not, the defaults hold.
class AddressableConfig : public AbstractAddressableConfig {
public:
    static constexpr auto fileName = "AddressableConfig";
    static constexpr auto Default_CCDBucket = "5f0c1c52-7a8e-4d0b-9b57-2f6a3ce1d984";
    static constexpr auto Default_CCDBadge = "live";

    static AddressableConfig* Instance();  // null when the content has none
    static std::string CCDBucket();
    static std::string CCDBadge();
    static bool UpdatedAtBuild();

    void Init(std::string bucket, std::string badge);
    void Describe(Engine::Fields& field) override;

private:
    bool m_UpdatedAtBuild = false;
    std::string m_CCDBucket;
    std::string m_CCDBadge;
};
