/*
 * Turns the time codes of a page into rich text for its blocks. The constructor cuts a token such
 * as "hat|nl" at its bars, keeps the first part as the text and hands each code behind it to Read,
 * which sets the flags. From these flags and the selection, value() chooses the markup, and LayOut
 * strings the results together with spaces, line breaks and blocks. Selecting a token changes its
 * markup and, if it is set to do so, wakes its triggers.
 */
#include "games/ebooks/narrator_time_code_data.h"

#include <algorithm>
#include <map>

#include "engine/text/format.h"
#include "engine/text/letters.h"

namespace EBooks {

using namespace Engine;

namespace {

const std::string FONT_SPRITE_GLASS = "ebook_font_sprite_glass";
const std::string FONT_SPRITE_LETTERLING = "ebook_font_sprite_letterling";
const std::string FONT_SPRITE_GLASS_PREFIX = "eb_letter_glass_";
const std::string FONT_SPRITE_LETTERLING_PREFIX = "eb_letter_letterling_";
const std::string FONT = "andika";

// The keys are upper case, so a text has to be in capitals before it is looked up. Q stands here
// only as "QU"; a lone "Q" gets the fallback of GetLWColor.
const std::map<std::string, std::string> COLORS = {
    {"A", "#27742b"},  {"B", "#b0e1ec"},  {"C", "#dd3458"},  {"D", "#673692"},  {"E", "#d33d27"},  {"F", "#37288F"},
    {"G", "#8fc73e"},  {"H", "#fdf149"},  {"I", "#B20079"},  {"J", "#3b7eb4"},  {"K", "#f8ee5b"},  {"L", "#9d68ab"},
    {"M", "#FFFFFF"},  {"N", "#f15c30"},  {"O", "#DA4E04"},  {"P", "#32c1e6"},  {"R", "#e62d41"},  {"S", "#3ab54a"},
    {"T", "#84A3BD"},  {"U", "#53c5e9"},  {"V", "#FF0009"},  {"W", "#628bc7"},  {"X", "#0491ca"},  {"Y", "#fcee3a"},
    {"Z", "#87bb66"},  {"AR", "#27742b"}, {"CH", "#dd3458"}, {"NG", "#f15c30"}, {"OA", "#DA4E04"}, {"OO", "#DA4E04"},
    {"OR", "#DA4E04"}, {"QU", "#00BE34"}, {"TH", "#84A3BD"}};

}  // namespace

NarratorTimeCodeData::NarratorTimeCodeData(float start, float end, const std::string& code)
    : startTime(start), endTime(end) {
    // Without a bar, find gives npos and substr takes the whole code as the text; the loop is then
    // skipped.
    std::size_t bar = code.find('|');
    m_value = code.substr(0, bar);
    m_isWord = std::ranges::any_of(m_value, IsLetterOrDigit);
    while (bar != std::string::npos) {
        const std::size_t next = code.find('|', bar + 1);
        // For "hat|nl|g" the bars are at 3 and 6: the first round reads 2 characters from 4, "nl",
        // and the second reads from 7 to the end, "g".
        Read(code.substr(bar + 1, next == std::string::npos ? next : next - bar - 1));
        bar = next;
    }
    // A letter's picture or a coloured letter contains a letter too and was taken for a word
    // above. value() asks for words first, so the flag has to go or the markup for these would
    // never be reached.
    if (m_isSprite || m_isShaded) m_isWord = false;
}

void NarratorTimeCodeData::Read(const std::string& code) {
    if (code == "nl") m_isNewline = true;
    if (code == "nb") m_isNewblock = true;
    if (code == "g" || code == "a") {
        m_isSprite = true;
        // The text becomes the end of the sprite's name: "B" with code g gives
        // "eb_letter_glass_b", or "eb_letter_glass_highlight_b" while selected.
        m_value = Lower(std::move(m_value));
        m_fontAsset = code == "g" ? FONT_SPRITE_GLASS : FONT_SPRITE_LETTERLING;
        m_spritePrefix = code == "g" ? FONT_SPRITE_GLASS_PREFIX : FONT_SPRITE_LETTERLING_PREFIX;
    }
    if (code == "l") {
        m_isShaded = true;
        for (char& c : m_value) c = Upper(c);
        // This comes after the capitals, as the colour is looked up by m_value.
        m_shadedColor = GetLWColor();
    }
}

void NarratorTimeCodeData::Select() {
    // A repeated call does nothing, so the triggers are woken once for each selection.
    if (m_selected) return;
    m_selected = true;
    TriggerEvents();
}

void NarratorTimeCodeData::Deselect() {
    if (!m_selected) return;
    m_selected = false;
    if (!m_triggersEvents) return;
    for (const auto& trigger : m_eventTriggers) trigger->Deselect();
}

void NarratorTimeCodeData::TriggerEvents() {
    if (!m_triggersEvents) return;
    for (const auto& trigger : m_eventTriggers) trigger->Select(false);
}

std::string NarratorTimeCodeData::value() const {
    if (m_isWord) return m_selected ? Format("<color={0}>{1}</color>", s_highlightColor, m_value) : m_value;
    if (m_isSprite) {
        const char* highlight = m_selected ? "highlight_" : "";
        return Format("<sprite=\"{0}\" name=\"{1}{2}{3}\">", m_fontAsset, m_spritePrefix, highlight, m_value);
    }
    if (!m_isShaded) return m_value;
    const char* material = m_selected ? "_outline_highlighted" : "_outline";
    return Format("<font=\"{0}\" material=\"{0}{1}\"><color={2}>{3}</color></font>", FONT, material, m_shadedColor,
                  m_value);
}

std::string NarratorTimeCodeData::GetLWColor() const {
    const auto found = COLORS.find(m_value);
    return found == COLORS.end() ? "#F00" : found->second;
}

std::vector<std::string> LayOut(const std::vector<NarratorTimeCodeData>& tokens) {
    std::vector<std::string> blocks(1);
    std::string previous;
    for (std::size_t i = 0; i < tokens.size(); ++i) {
        const NarratorTimeCodeData& token = tokens[i];
        const bool isPunctuation = !token.IsWord() && !token.IsSprite() && !token.IsShaded();
        // The space is added before a new block is opened, so it ends the old block and doesn't
        // begin the new one. The tokens "well", "-", "known" become "well-known": the dash is
        // punctuation, and nothing is put between it and what follows.
        if (i > 0 && !isPunctuation && previous != "-" && previous != "\"") blocks.back() += ' ';
        if (token.IsNewBlock()) blocks.emplace_back();
        if (i > 0 && token.IsNewLine()) blocks.back() += '\n';
        previous = token.value();
        blocks.back() += previous;
    }
    return blocks;
}

}  // namespace EBooks
