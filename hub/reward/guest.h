#pragma once
#include <string>

#include "engine/scene/component.h"
#include "hub/characters/i_character_2d.h"

namespace Tc {

// A letter character that comes as soon as its place is switched on, and cheers: the one that is named, or one of those
// that the game is about.
class Guest : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnPointerDown(Engine::PointerEvent& event) override;

    std::string letter;  // whose character it is; empty: a featured letter of the game
    std::string Letter() const;
    void StepAside();  // as the same character is somewhere else now

private:
    Engine::Task<> Cheer();

    int _featured = 0;  // which of the game's letters
    std::string _otherwise = "a";
    float _arrivesAfter = 0;
    float _widest = 10;  // a team that needs more comes smaller
    Engine::Vec3 _scale;
    Engine::Ref<Duruzivovaz::Character::ICharacter2D> _character;
    Engine::Task<> _cheering;
};

}  // namespace Tc
