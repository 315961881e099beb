#pragma once
#include <vector>

#include "games/common/game_state.h"
#include "games/wordle/instruction_popover.h"
#include "games/wordle/word_magic_panel.h"
#include "games/wordle/wordle_board.h"
#include "games/wordle/wordle_cat.h"

namespace Wordle {

// Explains the icing, once.
class WordleStateInstructions final : public Games::GameState {
public:
    void Describe(Engine::Fields& field) override { FIELDS(field, m_popover); }

protected:
    Engine::Task<> Play() override;

private:
    void HandleComplete();
    void Continue() { GoTo("StateSetup"); }

    Engine::Ref<WordleInstructionPopover> m_popover;
    bool m_showedInstructions = false;
};

// The cat begins to dream, the biscuits come, and the word is said.
class WordleStateSetup final : public Games::GameState {
public:
    void Describe(Engine::Fields& field) override;

protected:
    Engine::Task<> Play() override;

private:
    Engine::Ref<WordleBoard> m_container;
    Engine::Ref<WordleCat> _cat;
};

// The child fills rows of the tray and has them tasted, until one is the word or none is left.
class WordleStateInteraction final : public Games::GameState {
public:
    void Describe(Engine::Fields& field) override;
    void UE_Check();  // the oven

protected:
    Engine::Task<> Play() override;

private:
    void HandleClickLetter(WordleLetterlingButton* button);
    Engine::Task<> AskToBake();
    void TryAgain(WordleResult result);
    void PlayVOTryCount();
    Engine::Task<> EndWith(Engine::AssetReference line);
    void ShowWhatComesNext() const;
    WordleLetterlingTargetRow& CurrentRow() const { return *m_container->rows().at(m_currentRow); }

    Engine::Ref<WordleBoard> m_container;
    Engine::Ref<WordleCat> _cat;
    Engine::AssetReference m_voCorrect, m_voNearlyCorrect, m_voIncorrect, m_voNiceTry, m_voPressTick;
    std::vector<Engine::AssetReference> m_voFailFeedback;  // one for each row; the first is never needed
    Engine::AssetReference m_sfxCorrect, m_sfxIncorrect;
    std::size_t m_currentRow = 0;
    bool m_showingTick = false;
};

class WordleStateHide final : public Games::GameState {
public:
    void Describe(Engine::Fields& field) override { FIELDS(field, m_container); }
    void OnDisabled() override { m_container->Object().SetActive(false); }

protected:
    Engine::Task<> Play() override;

private:
    Engine::Ref<WordleBoard> m_container;
};

// Whether the child has found the word or not, its letters work their magic, and the cat is given what it dreamed of.
class WordleStateWordMagic final : public Games::GameState {
public:
    void Describe(Engine::Fields& field) override { FIELDS(field, m_wordMagicPanel, _cat); }
    void OnDisabled() override { m_wordMagicPanel->Object().SetActive(false); }

protected:
    Engine::Task<> Play() override;

private:
    Engine::Ref<WordleWordMagicPanel> m_wordMagicPanel;
    Engine::Ref<WordleCat> _cat;
};

}  // namespace Wordle
