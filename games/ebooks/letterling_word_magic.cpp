/*
 * Plays a word made of letters: each letter in turn, then all together with the word itself. A
 * press starts this sequence once the page has been read, or where there is no page; before that
 * it only flashes the letters. m_isPlayingSequence keeps a second press from starting another
 * sequence beside the first.
 */
#include "games/ebooks/letterling_word_magic.h"

#include "core/audio/audio_manager.h"
#include "engine/base/log.h"
#include "engine/time/wait.h"
#include "games/ebooks/ebook_page.h"

namespace EBooks {

using namespace Engine;
using Tidewell::Audio::AudioManager;

static const Registered<LetterlingWordMagic> registered;

void LetterlingWordMagic::Describe(Fields& field) {
    FIELDS(field, m_voReference, m_sfxReference, m_duruzivovaz, m_particles, m_selectAnimations);
}

void LetterlingWordMagic::OnPointerDown(PointerEvent&) {
    const auto page = Object().GetInParents<EBookPage>();
    if (!page || page->narrationComplete()) return PlayWordMagic();
    Select(false);
    Deselect();
}

void LetterlingWordMagic::PlayWordMagic() {
    auto audio = AudioManager::Instance();
    if (m_isPlayingSequence || m_duruzivovaz.empty() || !audio || audio->IsPlayingVO()) return;
    m_isPlayingSequence = true;
    Start(Sequence());
}

Task<> LetterlingWordMagic::Sequence() {
    for (std::size_t i = 0; i < m_duruzivovaz.size(); ++i) {
        // The next letter comes after a fixed second, so three letters take three seconds. If the
        // line before is still playing, the letter lights up without its voice.
        m_duruzivovaz[i]->Select(true);
        co_await Seconds(WORD_MAGIC_DELAY);
    }
    Log::Info("WORD MAGIC COMPLETE");
    LightUp();
    Event_Complete.Raise();
    if (AudioManager::Instance()->VoOn) co_await AudioManager::Speak(m_voReference);
    m_isPlayingSequence = false;
    // Letterling::Deselect spares a letter that counts as speaking, so that mark is cleared first;
    // Deselect then reaches the linked letters too.
    for (const auto& letter : m_duruzivovaz) letter->HandleVOComplete();
    Deselect();
}

void LetterlingWordMagic::Select(bool playVO) {
    if (m_duruzivovaz.empty()) return;
    LightUp();
    auto audio = AudioManager::Instance();
    // When the narration selects the word, it is already being spoken, and the word's own line
    // stays out.
    if (playVO && audio && !audio->IsPlayingVO()) AudioManager::Say(m_voReference);
}

void LetterlingWordMagic::LightUp() {
    for (const auto& particles : m_particles) particles->Play();
    for (const auto& letter : m_duruzivovaz) letter->Select(false);
    Log::Info("Animations: {0}", m_selectAnimations.size());
    for (const auto& animation : m_selectAnimations) animation->Select(false);
    AudioManager::Sound(m_sfxReference);
}

void LetterlingWordMagic::Deselect() {
    for (const auto& letter : m_duruzivovaz) letter->Deselect();
}

}  // namespace EBooks
