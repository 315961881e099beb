#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/tween/tween.h"
#include "engine/ui/canvas.h"
#include "games/wordle/letterling_target.h"

namespace Wordle {

// A row of the baking tray, filled from left to right: one try at the word.
class WordleLetterlingTargetRow final : public Engine::Component {
public:
    void ForceHide();  // and empties it
    void Show(float delay, bool isFocused);
    void Focus();
    void Hide();

    void SetLetter(const std::string& letter, Engine::Picture* picture);  // a full row takes none
    bool isFull() const { return m_counter >= m_targets.size(); }
    WordleResult CheckResult(std::string_view word);  // and marks its letters
    void Celebrate();  // its biscuits hop, one after the other
    std::string word() const;
    const std::vector<Engine::Ref<WordleLetterlingTarget>>& targets() const { return m_targets; }

    void Describe(Engine::Fields& field) override { FIELDS(field, m_targets); }

private:
    Engine::Tween Fade(float alpha);

    std::vector<Engine::Ref<WordleLetterlingTarget>> m_targets;
    std::size_t m_counter = 0;
};

}  // namespace Wordle
