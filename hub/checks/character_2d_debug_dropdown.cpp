/*
 * Turns a choice in a drop-down into a skin for the character and has it pop in again.
 */
#include "hub/checks/character_2d_debug_dropdown.h"

#include "engine/ui/dropdown.h"

namespace Duruzivovaz::Character {

static const Engine::Registered<Character2DDebugDropdown> registered;

void Character2DDebugDropdown::Describe(Engine::Fields& field) { FIELDS(field, m_character2D, m_tmpDropdown); }

void Character2DDebugDropdown::OnEnabled() {
    if (!m_tmpDropdown) m_tmpDropdown = Get<Engine::Dropdown>();
    Listen(m_tmpDropdown->onChange, &Character2DDebugDropdown::Show);
}

void Character2DDebugDropdown::Show(int letter) {
    // Choice 2 gives "c"; 0 and whatever lies outside the alphabet give "a".
    m_character2D->SetSkin(std::string(1, letter > 0 && letter < 26 ? char('a' + letter) : 'a'));
    m_character2D->PlayPopIn();
}

}  // namespace Duruzivovaz::Character
