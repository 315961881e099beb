#pragma once
#include <string>
#include <vector>

#include "games/ebooks/time_code_trigger.h"

namespace EBooks {

// A word, a punctuation mark, a letter's picture or a coloured letter of a page, and when the narrator says it.
class NarratorTimeCodeData {
public:
    static inline const std::string s_highlightColor = "#006315";

    // "hat", or with codes behind it: g and a show a letter's picture, l a coloured letter, nl begins a line, nb a text
    // block.
    NarratorTimeCodeData(float startTime, float endTime, const std::string& code);

    void Select();
    void Deselect();
    void TriggerEvents();

    std::string value() const;  // as rich text
    std::string GetLWColor() const;
    bool IsWord() const { return m_isWord; }
    bool IsSprite() const { return m_isSprite; }
    bool IsShaded() const { return m_isShaded; }
    bool IsNewLine() const { return m_isNewline; }
    bool IsNewBlock() const { return m_isNewblock; }

    std::string m_value;
    float startTime, endTime;  // seconds of the clip
    std::vector<Engine::Ref<TimeCodeTrigger>> m_eventTriggers;
    bool m_triggersEvents = false;

private:
    void Read(const std::string& code);

    bool m_isWord = false, m_isSprite = false, m_isShaded = false, m_isNewline = false, m_isNewblock = false;
    bool m_selected = false;
    std::string m_fontAsset, m_spritePrefix;
    std::string m_shadedColor = "#f00";
};

// The texts of a page's blocks. Punctuation joins the word before it.
std::vector<std::string> LayOut(const std::vector<NarratorTimeCodeData>& tokens);

}  // namespace EBooks
