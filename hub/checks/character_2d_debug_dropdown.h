#pragma once
#include "hub/characters/character_2d.h"

namespace Engine {
class Dropdown;
}

namespace Duruzivovaz::Character {

// For developers: shows a character as each letter of the alphabet, by the drop-down on the same object.
class Character2DDebugDropdown : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;

private:
    void Show(int letter);

    Engine::Ref<Character2D> m_character2D;
    Engine::Ref<Engine::Dropdown> m_tmpDropdown;
};

}  // namespace Duruzivovaz::Character
