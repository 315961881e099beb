#pragma once
#include "games/ebooks/letterling.h"

namespace EBooks {

// The letters of a word, side by side. Pressed, each says its sound in turn; then all light up together and the word is
// said.
class LetterlingWordMagic : public TimeCodeTrigger {
public:
    static constexpr float WORD_MAGIC_DELAY = 1;  // seconds from letter to letter

    void Describe(Engine::Fields& field) override;
    void OnDisabled() override { m_isPlayingSequence = false; }
    void OnPointerDown(Engine::PointerEvent&) override;  // while its page is read it only lights up

    void PlayWordMagic();  // not while anybody speaks
    void Select(bool playVO) override;
    void Deselect() override;

    Engine::Event<> Event_Complete;  // the word has come together, and is being said

private:
    Engine::Task<> Sequence();
    void LightUp();

    Engine::AssetReference m_voReference;
    Engine::AssetReference m_sfxReference;
    std::vector<Engine::Ref<Letterling>> m_duruzivovaz;
    std::vector<Engine::Ref<Engine::Particles>> m_particles;
    std::vector<Engine::Ref<TimeCodeTrigger>> m_selectAnimations;
    bool m_isPlayingSequence = false;
};

}  // namespace EBooks
