#pragma once
#include <string>
#include <vector>

#include "engine/draw/sprite.h"
#include "games/common/word_magic_sequence.h"
#include "hub/characters/favourite_thing_asset.h"

namespace Games {

// Pops up to show a word: its letters step up, join and sound out, and the thing that they spell appears.
class WordMagicPanel : public Engine::Component {
public:
    virtual void Setup(FavouriteThingAsset& thing, const std::vector<std::string>& letters);
    Engine::Task<> Show();  // until it has gone again

    void Describe(Engine::Fields& field) override;
    void OnDisabled() override;

protected:
    virtual void BecomeThing() const;

private:
    Engine::Task<> Hide(float delay);

    Engine::Ref<WordMagicSequence> _magic;
    Engine::Ref<Engine::Sprite> m_favouriteThingSpriteRenderer;
    Engine::AssetReference m_sfxPopAssetReference;
    Engine::Ref<FavouriteThingAsset> m_favouriteThing;
};

}  // namespace Games
