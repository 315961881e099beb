#pragma once
#include "engine/data/loading.h"
#include "engine/ui/image.h"
#include "games/wordle/row_check.h"
#include "hub/characters/favourite_thing_asset.h"

namespace Wordle {

// The baker's cat. It dreams of the thing that the word names, of which only the shape is to be seen; touched, it says
// what it wants. It follows each try and shows what it thinks of it.
class WordleCat final : public Engine::Component {
public:
    void DreamOf(const FavouriteThingAsset& thing);
    void Taste(WordleResult row);
    void WaitForGift();  // without a word: the letters say it now
    void TakeGift();     // what it dreamed of

    void Describe(Engine::Fields& field) override;
    void OnPointerClick(Engine::PointerEvent& event) override;

private:
    Engine::Ref<Engine::Image> _shape, _gift;
    Engine::AssetReference _word, _sfxGift;
    bool _isWaiting = false;
    bool _hasGift = false;  // and won't let go of it
};

}  // namespace Wordle
