/*
 * Plays the two halves of a word's magic on its row: first the letters, then the whole word.
 */
#include "games/common/word_magic_sequence.h"

#include "core/audio/audio_manager.h"
#include "engine/time/wait.h"

namespace Games {

using namespace Engine;
using Tidewell::Audio::AudioManager;

static const Registered<WordMagicSequence> registered;

void WordMagicSequence::Describe(Fields& field) {
    FIELDS(field, m_characterController, m_particleStarBurst, m_sfxWordMagic);
}

Task<> WordMagicSequence::Join() {
    m_characterController->PlayWordMagic();
    co_await Seconds(1);
    // PlayLetters starts the sounds and returns how many seconds they take.
    co_await Seconds(m_characterController->PlayLetters());
}

Task<bool> WordMagicSequence::BecomeWord(const AssetReference& wordSound) {
    AudioManager::Sound(m_sfxWordMagic);
    m_characterController->PlayMagicHighlight();
    if (m_particleStarBurst) m_particleStarBurst->Play();
    // This is an ordinary function, not a coroutine: the effects start at the call, and the caller
    // gets the task of the speech itself.
    return AudioManager::Speak(wordSound, 0.5f);
}

}  // namespace Games
