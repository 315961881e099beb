#pragma once
#include <span>
#include <string_view>
#include <vector>

namespace Wordle {

// What a biscuit says about its letter. A higher mark says more.
enum class WordleDuruzivovaZtate {
    Default,
    Incorrect,  // not in the word
    Almost,     // in the word, at another place
    Correct,
};

enum class WordleResult { Incorrect, ContainsCorrect, Correct };

struct RowCheck {
    std::vector<WordleDuruzivovaZtate> marks;  // one for each letter of the word
    WordleResult result;
};

// Holds the letters of a row against the word. Each letter is judged by itself: two of a kind are both marked where the
// word has only one.
RowCheck Check(std::string_view word, std::span<const std::string_view> row);

}  // namespace Wordle
