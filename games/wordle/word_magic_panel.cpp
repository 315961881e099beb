/*
 * Adds a wrapped box and the cat to the common word magic panel. Setup shows the box at full size;
 * BecomeThing shrinks it away while the cat shows that it is glad. In both, the base does its part
 * first.
 */
#include "games/wordle/word_magic_panel.h"

#include "engine/tween/tween.h"

namespace Wordle {

using namespace Engine;

static const Registered<WordleWordMagicPanel> registered;

void WordleWordMagicPanel::Describe(Fields& field) {
    WordMagicPanel::Describe(field);
    FIELDS(field, _cat, m_presentSpriteRenderer);
}

void WordleWordMagicPanel::Setup(FavouriteThingAsset& thing, const std::vector<std::string>& letters) {
    WordMagicPanel::Setup(thing, letters);
    // BecomeThing leaves the box at scale 0, so without this a second word would begin with no box
    // to be seen.
    m_presentSpriteRenderer->Object().SetLocalScale(1);
}

void WordleWordMagicPanel::BecomeThing() const {
    WordMagicPanel::BecomeThing();
    Tween::Scale(&m_presentSpriteRenderer->Object(), 0, 0.25f).Ease(Ease::InOutSine);
    _cat->Taste(WordleResult::Correct);
}

}  // namespace Wordle
