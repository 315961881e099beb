/*
 * Fills a row of targets with letters from left to right, holds them against the word and passes
 * the marks back to the targets. m_counter alone says how far the row is filled: SetLetter moves
 * it on, isFull compares it with the number of targets, and ForceHide sets it back to 0 for the
 * next game. Show, Focus and Hide all go through Fade and differ in the alpha that they ask for.
 */
#include "games/wordle/letterling_target_row.h"

namespace Wordle {

using namespace Engine;

static const Registered<WordleLetterlingTargetRow> registered;

Tween WordleLetterlingTargetRow::Fade(float alpha) {
    auto group = Get<CanvasGroup>();
    // A fade still under way would go on pulling the same alpha towards its own end.
    Tween::StopAll(group);
    return Tween::Alpha(group, alpha, 0.25f).Ease(Ease::InOutSine);
}

void WordleLetterlingTargetRow::ForceHide() {
    m_counter = 0;
    for (const auto& target : m_targets) target->ForceHide();
    Tween::StopAll(Get<CanvasGroup>());
    Get<CanvasGroup>()->alpha = 0;
}

void WordleLetterlingTargetRow::Show(float delay, bool isFocused) { Fade(isFocused ? 1 : 0.5f).Delay(delay); }
void WordleLetterlingTargetRow::Focus() { Fade(1); }
void WordleLetterlingTargetRow::Hide() { Fade(0); }

void WordleLetterlingTargetRow::SetLetter(const std::string& letter, Picture* picture) {
    // The old count is the index, so the first letter goes to target 0. In a full row the letter
    // is dropped without a sign.
    if (!isFull()) m_targets[m_counter++]->SetLetter(letter, picture);
}

WordleResult WordleLetterlingTargetRow::CheckResult(std::string_view word) {
    std::vector<std::string_view> letters;
    for (const auto& target : m_targets) letters.push_back(target->letter());
    const RowCheck check = Check(word, letters);
    // There is a mark for each letter of the word, not for each target, so the shorter of the two
    // ends the loop. A target past the end of the word keeps its state.
    for (std::size_t i = 0; i < m_targets.size() && i < check.marks.size(); ++i) m_targets[i]->SetState(check.marks[i]);
    return check.result;
}

void WordleLetterlingTargetRow::Celebrate() {
    float delay = 0;
    for (const auto& target : m_targets) {
        SceneObject& biscuit = target->Object();
        const float height = biscuit.LocalPosition().y;
        Tween::LocalY(&biscuit, height + 46, 0.2f).Ease(Ease::OutQuad).ThereAndBack(3).Delay(delay);
        // The starts are at 0, 0.13 and 0.26 s: with a hop of 0.2 s, the next biscuit leaves
        // before the last one has come back.
        delay += 0.13f;
    }
}

std::string WordleLetterlingTargetRow::word() const {
    std::string word;
    for (const auto& target : m_targets) word += target->letter();
    return word;
}

}  // namespace Wordle
