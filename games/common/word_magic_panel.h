#pragma once
#include "engine/draw/sprite.h"
#include "games/common/word_magic_sequence.h"
#include "games/wordle/wordle_cat.h"

namespace Wordle {

// Comes when the baking is over: the letters of the word step up before a wrapped box, join and sound out, and the box
// turns into the thing that they spell.
class WordleWordMagicPanel final : public Engine::Component {
public:
    void Setup(FavouriteThingAsset& thing, const std::vector<std::string>& letters);
    Engine::Task<> Show();  // until it has gone again

    void Describe(Engine::Fields& field) override;
    void OnDisabled() override;

private:
    void BecomeThing() const;
    Engine::Task<> Hide(float delay);

    Engine::Ref<Games::WordMagicSequence> _magic;
    Engine::Ref<WordleCat> _cat;  // who gets the thing
    Engine::Ref<Engine::Sprite> m_presentSpriteRenderer, m_favouriteThingSpriteRenderer;
    Engine::AssetReference m_sfxPopAssetReference;
    Engine::Ref<FavouriteThingAsset> m_favouriteThing;
};

}  // namespace Wordle
