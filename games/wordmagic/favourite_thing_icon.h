#pragma once
#include <vector>

#include "engine/data/loading.h"
#include "hub/characters/favourite_thing_asset.h"
#include "hub/outline_image.h"

namespace WordMagic {

// Shows the thing that the word names: first what is to be spelled, then as the reward. It leaves by itself.
class WordMagicFavouriteThingIcon final : public Engine::Component {
public:
    void SetIcon(FavouriteThingAsset& thing);  // unseen as yet
    void Reveal() { Show(*m_reveal); }
    void Reward() { Show(*m_reward); }

    void Describe(Engine::Fields& field) override;
    void OnCreated() override { Reset(); }

private:
    void Reset();
    void Show(Engine::SceneObject& view);
    Engine::Task<> ShowForAWhile(Engine::Ref<Engine::SceneObject> view);

    std::vector<Engine::Ref<OutlineImage>> m_icons;
    Engine::Ref<Engine::SceneObject> m_reveal, m_reward;
    float m_initalPosition = 100;
    Engine::AssetReference m_sfxPop;
    Engine::Task<> _showing;
};

}  // namespace WordMagic
