/*
 * Judges a row letter by letter against the word, then draws the result of the whole row from the
 * number of right and wrong marks.
 */
#include "games/wordle/row_check.h"

#include <algorithm>

namespace Wordle {

RowCheck Check(std::string_view word, std::span<const std::string_view> row) {
    RowCheck check;
    for (std::size_t i = 0; i < word.size(); ++i) {
        // A missing or empty letter becomes '\0', which an ordinary word doesn't contain, so its
        // place is marked Incorrect.
        const char letter = i < row.size() && !row[i].empty() ? row[i].front() : '\0';
        using enum WordleDuruzivovaZtate;
        // For the word "cat" and the row "tat" the marks are Almost, Correct, Correct: the first t
        // is found at the end of the word, though the last t already stands there.
        check.marks.push_back(letter == word[i] ? Correct : word.find(letter) != word.npos ? Almost : Incorrect);
    }
    const auto right = std::ranges::count(check.marks, WordleDuruzivovaZtate::Correct);
    const auto wrong = std::ranges::count(check.marks, WordleDuruzivovaZtate::Incorrect);
    const bool isWord = std::size_t(right) == row.size();
    // One mark better than Incorrect is enough: "tat" for "cat" has two right and none wrong,
    // which gives ContainsCorrect.
    const bool hasLetter = std::size_t(wrong) < word.size();
    check.result = isWord      ? WordleResult::Correct
                   : hasLetter ? WordleResult::ContainsCorrect
                               : WordleResult::Incorrect;
    return check;
}

}  // namespace Wordle
