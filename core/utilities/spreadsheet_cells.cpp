/*
 * Tidies text from cells: one function also closes the gaps inside, so " a b " gives "ab", the
 * other trims a list in place.
 */
#include "core/utilities/spreadsheet_cells.h"

#include "engine/text/parse.h"

namespace Tidewell::Tools::ActivityDataImporter {

using Engine::Trimmed;

std::string ActivityConfigUtils::TrimString(std::string_view text) {
    std::string trimmed(Trimmed(text));
    std::erase(trimmed, ' ');
    return trimmed;
}

std::vector<std::string>* ActivityConfigUtils::TrimStrings(std::vector<std::string>& texts) {
    // A first text of blanks alone is not empty, so it passes here.
    if (texts.empty() || texts.front().empty()) return nullptr;
    for (std::string& text : texts) text = std::string(Trimmed(text));
    return &texts;
}

}  // namespace Tidewell::Tools::ActivityDataImporter
