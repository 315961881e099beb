/*
 * Builds the board for one word and moves its parts in and out. Show picks the letter buttons
 * through Offer, collects the rows, hides everything at once and then lets it come in step by
 * step. The lists of buttons and rows are filled there, and the other methods work on them, so
 * before the first Show they find nothing to enable, mark or hide.
 */
#include "games/wordle/wordle_board.h"

#include <algorithm>

#include "core/utilities/list_extensions.h"
#include "engine/tween/tween.h"

namespace Wordle {

using namespace Engine;

static const Registered<WordleBoard> registered;

template <class T>
static std::vector<Ref<T>> AllOn(const SceneObject& board) {
    const auto found = board.GetAllInChildren<T>(true);
    return {found.begin(), found.end()};
}

void WordleBoard::Describe(Fields& field) { FIELDS(field, m_gameTree, m_checkButton, _offered); }

void WordleBoard::Show(std::string_view word, std::string_view wrongLetters) {
    Offer(word, wrongLetters);
    m_targetRows = AllOn<WordleLetterlingTargetRow>(Object());
    // Has to follow the filling of both lists, as it walks through them. It also takes away what
    // the last game left before the board is switched on.
    ForceHide();
    Object().SetActive(true);
    for (std::size_t i = 0; i < m_buttons.size(); ++i) m_buttons[i]->Show(0.1f * float(i));
    // With ten buttons the last one starts at 0.9 s, so the first row follows right after it at 1
    // s. The rows come at half strength, as none has the focus yet.
    for (std::size_t i = 0; i < m_targetRows.size(); ++i) m_targetRows[i]->Show(1 + 0.1f * float(i), false);
    Tween::Alpha(m_gameTree.Get(), 1, 0.25f).Ease(Ease::InOutSine);
}

void WordleBoard::Offer(std::string_view word, std::string_view wrongLetters) {
    const auto isIn = [](std::string_view letters) {
        return [letters](const auto& button) { return letters.find(button->letter()) != letters.npos; };
    };
    m_buttons = AllOn<WordleLetterlingButton>(Object());
    for (const auto& button : m_buttons) button->Object().SetActive(false);
    // The partitions below don't look at chance, so the shuffle is what varies the wrong letters
    // from game to game.
    ListExtensions::Shuffle(m_buttons);
    const auto others = std::ranges::partition(m_buttons, isIn(word));
    // Now the buttons stand in three groups: letters of the word, then wrong letters, then those
    // in neither list.
    const auto unused = std::ranges::partition(others, isIn(wrongLetters));
    // The unused group is cut off first, then the rest down to _offered. With 26 buttons, the word
    // "cat" and 20 wrong letters, 3 + 20 = 23 could stay, and 10 do: c, a, t and 7 others. The
    // word's letters stand in front, so they are kept as long as they number no more than
    // _offered.
    m_buttons.resize(std::min(m_buttons.size() - unused.size(), std::size_t(_offered)));
    for (const auto& button : m_buttons) button->Object().SetActive(true);
    // Puts the buttons in order of their letters again, or the word's own letters would come first
    // in Show and give it away.
    std::ranges::sort(m_buttons, {}, [](const auto& button) { return button->letter(); });
}

void WordleBoard::ForceHide() {
    for (const auto& button : m_buttons) button->ForceHide();
    for (const auto& row : m_targetRows) row->ForceHide();
    Tween::StopAll(m_checkButton.Get());
    m_checkButton->SetLocalScale(0);
    m_gameTree->alpha = 0;
}

void WordleBoard::Hide() {
    for (const auto& button : m_buttons) button->Hide();
    for (const auto& row : m_targetRows) row->Hide();
    Tween::Alpha(m_gameTree.Get(), 0, 0.25f).Ease(Ease::InOutSine);
}

void WordleBoard::EnableLetters() {
    for (const auto& button : m_buttons) button->Enable();
}

void WordleBoard::DisableLetters() {
    for (const auto& button : m_buttons) button->Disable();
}

void WordleBoard::DisableUsedLetters(const WordleLetterlingTargetRow& row) {
    for (const auto& target : row.targets()) {
        // A letter without a button is passed over. One that is twice in the row reaches the same
        // button twice, from left to right, each time with the mark of its own target.
        const auto button = std::ranges::find(m_buttons, target->letter(), [](const auto& b) { return b->letter(); });
        if (button != m_buttons.end()) (*button)->SetState(target->state());
    }
}

void WordleBoard::ShowCheckButton(bool isShown) {
    // A button that is still growing would otherwise work against the shrinking, and the other way
    // round.
    Tween::StopAll(m_checkButton.Get());
    Tween::Scale(m_checkButton.Get(), isShown ? 1 : 0, 0.25f).Ease(isShown ? Ease::OutBack : Ease::InOutSine);
}

}  // namespace Wordle
