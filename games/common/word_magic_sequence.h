#pragma once
#include "engine/data/loading.h"
#include "engine/draw/particles.h"
#include "engine/time/task.h"
#include "hub/characters/word_magic_character_controller.h"

namespace Games {

// The magic of a word, on the row of letter characters that spells it: they join, sound out one after the other, and
// are the word.
class WordMagicSequence : public Engine::Component {
public:
    Engine::Task<> Join();                                     // until the last letter has been heard
    void BecomeWord(const Engine::AssetReference& wordSound);  // with sparks and a chime

    Duruzivovaz::WordMagicCharacterController& Row() const { return *m_characterController; }
    void Describe(Engine::Fields& field) override;

private:
    Engine::Ref<Duruzivovaz::WordMagicCharacterController> m_characterController;
    Engine::Ref<Engine::Particles> m_particleStarBurst;
    Engine::AssetReference m_sfxWordMagic;
};

}  // namespace Games
