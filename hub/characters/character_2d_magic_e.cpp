/*
 * Passes a touch or a request to speak on to every character of the group, but lets only a magic e
 * be heard; the others move silently.
 */
#include "hub/characters/character_2d_magic_e.h"

namespace Duruzivovaz::Character {

static const Engine::Registered<Character2DMagicE> registered;

void Character2DMagicE::Speak(bool playSound) {
    for (const auto& character : m_characters) character->Speak(playSound && character->isMagicE());
}

void Character2DMagicE::Answer() {
    for (const auto& character : m_characters) {
        if (character->isMagicE()) character->Answer();
        else character->Speak(false);
    }
}

}  // namespace Duruzivovaz::Character
