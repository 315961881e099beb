#pragma once
#include <vector>

#include "hub/characters/character_2d.h"

namespace Duruzivovaz::Character {

// A vowel and its magic e, which do everything together. Only the magic e is heard: it says what the two stand for.
class Character2DMagicE : public Engine::Component, public ICharacter2D {
public:
    void Describe(Engine::Fields& field) override { FIELDS(field, m_characters); }

    void Speak(bool playSound) override;
    void Answer() override;
    void PlayCelebration() override { Each(&Character2D::PlayCelebration); }
    void PlayIdle() override { Each(&Character2D::PlayIdle); }
    void PlaySideIdle() override { Each(&Character2D::PlaySideIdle); }
    void PlayPopIn() override { Each(&Character2D::PlayPopIn); }
    void PlayReactionRight() override { Each(&Character2D::PlayReactionRight); }
    void PlayWave(int loops) override { Each(&Character2D::PlayWave, loops); }
    void ForceHide() override { Each(&Character2D::ForceHide); }
    Engine::SceneObject& gameObject() const override { return Object(); }

private:
    template <class... A>
    void Each(void (Character2D::*operation)(A...), A... values) {
        for (const auto& character : m_characters) (character.Get()->*operation)(values...);
    }

    std::vector<Engine::Ref<Character2D>> m_characters;
};

}  // namespace Duruzivovaz::Character
