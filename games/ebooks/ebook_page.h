#pragma once
#include "core/audio/audio_channel.h"
#include "games/ebooks/ebook_data.h"

namespace EBooks {

// One page: it is active while the book is open there. It is read aloud, each word lit as it is heard; or all of it
// comes alive at once for a child who reads alone.
class EBookPage : public Engine::Component {
public:
    static constexpr float PAGE_RESUME_DELAY = 1;
    static constexpr float PAGE_ADDED_DELAY = 1;

    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;
    void OnUpdate() override;
    void OnDisabled() override;
    // Listens, so that whatever has a collider covers what lies behind it. As it takes no press, a finger that misses
    // something in front by a little still finds it.
    void OnPointerUp(Engine::PointerEvent&) override {}

    void Pause();
    void Resume();  // from the page's first word

    void startDelay(float seconds) { m_startDelay = seconds; }
    void narrationEnabled(bool isOn) { m_narrationEnabled = isOn; }
    bool narrationComplete() const { return m_narrationComplete; }

    Engine::Event<> OnPageComplete;

private:
    using Sound = Tidewell::Audio::KeptSound<Tidewell::Audio::AudioChannel>;

    void PlaySFX();
    void Begin();
    void HandleVOComplete();
    void Follow(float time);
    void PassWords(const NarratorTimeCodeData* until);
    void StopNarration();
    void ForgetWord();

    bool m_addedStartDelay = false;
    bool m_usesMagicLetter = false;
    Engine::Ref<EBookData> m_pageData;
    Sound m_voChannel;
    std::vector<Sound> m_sfxChannels;
    std::size_t m_curWordIndex = 0;
    NarratorTimeCodeData* m_lastTimeCode = nullptr;  // belongs to the page's data, which keeps its place
    float m_startDelay = 0.5f;
    bool m_narrationEnabled = true;
    bool m_narrationComplete = false;
};

}  // namespace EBooks
