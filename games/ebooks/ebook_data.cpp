/*
 * Turns a page's text and the marks of its narration into timed tokens, ties things on the page to
 * the words that set them off, and writes the text into its targets. OnCreated builds the tokens
 * once; EBookPage then selects and deselects them through timecodes() and calls FillText to show
 * the change. EBookPage also keeps a pointer to a token, so the list must not grow or shrink while
 * a page runs.
 */
#include "games/ebooks/ebook_data.h"

#include <algorithm>
#include <sstream>
#include <utility>

#include "engine/base/log.h"
#include "engine/text/letters.h"

namespace EBooks {

using namespace Engine;

static const Registered<EBookData> registered;

namespace {

constexpr float NEVER = -1;  // punctuation is not said
constexpr std::string_view PUNCTUATION = ".,!?;:\"-";

// A word's mark is labelled "=hat", that of a sound in it "ae".
bool IsOf(std::string_view word, const SoundClip::Mark& mark) {
    return mark.label.starts_with('=') && IsSameWord(mark.label.substr(1), word);
}

}  // namespace

// Splits at spaces, then at punctuation: "has|nl" becomes one token "has|nl", "hat!" becomes "hat"
// and "!". Marks are used up from left to right, so a word that comes twice gets its first and
// then its second time.
std::vector<NarratorTimeCodeData> ReadTokens(const std::string& text, const std::vector<SoundClip::Mark>& marks) {
    std::vector<NarratorTimeCodeData> tokens;
    auto mark = marks.begin();
    std::istringstream pieces(text);
    for (std::string piece; pieces >> piece;) {
        const std::size_t bar = std::min(piece.find('|'), piece.size());
        std::string codes = piece.substr(bar);
        const std::string written = piece.substr(0, bar);
        for (std::size_t at = 0; at < written.size();) {
            const bool isPunctuation = PUNCTUATION.find(written[at]) != std::string_view::npos;
            const std::size_t end =
                isPunctuation ? at + 1 : std::min(written.find_first_of(PUNCTUATION, at), written.size());
            const std::string value = written.substr(at, end - at);
            // The codes after the bar go to the first token of the piece alone, as exchange leaves
            // them empty: "hat!|nl" gives "hat|nl" and "!".
            NarratorTimeCodeData token(NEVER, NEVER, value + std::exchange(codes, {}));
            if (!isPunctuation) {
                const auto said = std::find_if(mark, marks.end(), [&](const auto& m) { return IsOf(value, m); });
                // A word without a mark keeps NEVER and leaves the search where it was, so the
                // words after it can still find theirs.
                if (said == marks.end()) {
                    Log::Error("The narrator doesn't say \"{0}\" of \"{1}\": it won't light up", value, text);
                } else {
                    token.startTime = said->start;
                    token.endTime = said->end;
                    mark = said + 1;
                }
            }
            tokens.push_back(std::move(token));
            at = end;
        }
    }
    return tokens;
}

void EBookData::Describe(Fields& field) {
    FIELDS(field, m_audioReference, m_sfxReferences);
    field("clip", _clip);
    FIELDS(field, m_timeCodeText, m_textTargets);
    field("triggers", _triggers);
}

void EBookData::OnCreated() {
    if (_clip) m_timecodes = ReadTokens(m_timeCodeText, _clip->marks);
    for (NarratorTimeCodeData& token : m_timecodes) {
        // Tokens must exist by now, as the triggers are looked up by their values. A word that
        // stands twice on the page sets the same things off both times.
        const auto found = _triggers.find(token.m_value);
        if (found == _triggers.end()) continue;
        token.m_triggersEvents = true;
        token.m_eventTriggers = found->second;
    }
    for (const auto& [word, things] : _triggers) {
        if (std::ranges::count(m_timecodes, word, &NarratorTimeCodeData::m_value)) continue;
        Log::Error(this, "No word \"{0}\" is on the page: it sets nothing off", word);
    }
    const std::size_t blocks = LayOut(m_timecodes).size();
    if (blocks > m_textTargets.size()) {
        Log::Error(this, "The page has {0} blocks of text and room for {1}: the rest is left out", blocks,
                   m_textTargets.size());
    }
}

// The targets show the tokens as they were at the last call, so a change of selection needs
// another one. Targets beyond the last block keep the text they had.
void EBookData::FillText() {
    const std::vector<std::string> blocks = LayOut(m_timecodes);
    for (std::size_t i = 0; i < std::min(blocks.size(), m_textTargets.size()); ++i) m_textTargets[i]->text = blocks[i];
}

}  // namespace EBooks
