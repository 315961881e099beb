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
    Engine::Task<> Join();  // until the last letter has been heard
    // With sparks and a chime. Who wants to can wait until the word has been heard.
    Engine::Task<bool> BecomeWord(const Engine::AssetReference& wordSound);

    Duruzivovaz::WordMagicCharacterController& Row() const { return *m_characterController; }
    void Describe(Engine::Fields& field) override;

private:
    Engine::Ref<Duruzivovaz::WordMagicCharacterController> m_characterController;
    Engine::Ref<Engine::Particles> m_particleStarBurst;
    Engine::AssetReference m_sfxWordMagic;
};

}  // namespace Games
