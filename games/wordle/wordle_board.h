#pragma once
#include <string_view>
#include <vector>

#include "engine/ui/canvas.h"
#include "games/wordle/letterling_button.h"
#include "games/wordle/letterling_target_row.h"

namespace Wordle {

// All that is played with: the letter biscuits, the tray with its rows, the oven that has a row tasted, and the cat's
// dream. It is there from its Show until it is switched off after its Hide.
class WordleBoard final : public Engine::Component {
public:
    // With an empty tray, and a few of the wrong letters among those of the word.
    void Show(std::string_view word, std::string_view wrongLetters);
    void Hide();

    void EnableLetters();  // all that may be in the word
    void DisableLetters();
    void DisableUsedLetters(const WordleLetterlingTargetRow& row);  // they take over the marks of that row
    void ShowCheckButton(bool isShown);

    const std::vector<Engine::Ref<WordleLetterlingButton>>& buttons() const { return m_buttons; }
    const std::vector<Engine::Ref<WordleLetterlingTargetRow>>& rows() const { return m_targetRows; }
    const Engine::SceneObject& checkButton() const { return *m_checkButton; }

    void Describe(Engine::Fields& field) override;

private:
    void Offer(std::string_view word, std::string_view wrongLetters);
    void ForceHide();

    Engine::Ref<Engine::CanvasGroup> m_gameTree;
    Engine::Ref<Engine::SceneObject> m_checkButton;
    std::vector<Engine::Ref<WordleLetterlingButton>> m_buttons;  // all that are on offer
    std::vector<Engine::Ref<WordleLetterlingTargetRow>> m_targetRows;
    int _offered = 10;  // few enough to look at each
};

}  // namespace Wordle
