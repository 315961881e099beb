#pragma once
#include "games/common/word_magic_panel.h"
#include "games/wordle/wordle_cat.h"

namespace Wordle {

// Comes when the baking is over: the letters stand before a wrapped box, which turns into the thing that they spell.
class WordleWordMagicPanel final : public Games::WordMagicPanel {
public:
    void Setup(FavouriteThingAsset& thing, const std::vector<std::string>& letters) override;
    void Describe(Engine::Fields& field) override;

protected:
    void BecomeThing() const override;

private:
    Engine::Ref<WordleCat> _cat;  // who gets the thing
    Engine::Ref<Engine::Sprite> m_presentSpriteRenderer;
};

}  // namespace Wordle
