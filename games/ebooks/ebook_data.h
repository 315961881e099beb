#pragma once
#include "engine/data/loading.h"
#include "engine/draw/text/text.h"
#include "engine/sound/sound_clip.h"
#include "games/ebooks/narrator_time_code_data.h"

namespace EBooks {

// Takes a page's text apart: "Pig has|nl a hat!". Each word gets its time from the next mark of that word.
std::vector<NarratorTimeCodeData> ReadTokens(const std::string& text,
                                             const std::vector<Engine::SoundClip::Mark>& marks);

// What stands on a page and how it sounds.
class EBookData : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnCreated() override;
    void FillText();

    const Engine::AssetReference& audioReference() const { return m_audioReference; }
    const std::vector<Engine::AssetReference>& sfxReferences() const { return m_sfxReferences; }
    std::vector<NarratorTimeCodeData>& timecodes() { return m_timecodes; }

private:
    Engine::AssetReference m_audioReference;
    std::vector<Engine::AssetReference> m_sfxReferences;
    Engine::Ref<Engine::SoundClip> _clip;  // the one that the narration plays: its marks time the words
    std::string m_timeCodeText;
    std::vector<Engine::Ref<Engine::Text>> m_textTargets;
    std::map<std::string, std::vector<Engine::Ref<TimeCodeTrigger>>> _triggers;  // by the word that fires them
    std::vector<NarratorTimeCodeData> m_timecodes;
};

}  // namespace EBooks
