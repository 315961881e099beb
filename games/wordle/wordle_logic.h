#pragma once
#include "games/common/word_game.h"

namespace Wordle {

// A bakery at dawn. The cat dreams of something, and the child bakes its word: it puts letter biscuits on the tray, three
// in a row, and the icing tells which of them belong to the word. One word is played.
class WordleLogic final : public Games::WordGame {
public:
    void Describe(Engine::Fields& field) override;
    void GetActivity() override;
    void SetFavouriteThing() override;

private:
    bool m_isChristmasEdition = false;  // plays words of its own, whatever the child has chosen
    Engine::Ref<Hub::ActivityConfig> m_christmasActivityConfig;
};

}  // namespace Wordle
