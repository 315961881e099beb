#pragma once
#include <string>
#include <vector>

#include "engine/draw/sprite.h"
#include "engine/physics/collider.h"
#include "hub/characters/character_2d.h"

namespace WordMagic {

// The stand of one letter in the word. Its letter is there from the start, unseen, and drops in when the child brings
// the right one.
class WordMagicLetterlingTarget final : public Engine::Component {
public:
    void Initalise(Duruzivovaz::Character::Character2D& character, Engine::SceneObject& platforms, std::string key);

    int ShowPlatforms(float delay);  // says how many there are
    void Active();                   // this is the one whose letter comes next
    void Dropped();
    void Incorrect();
    void HidePlatform();
    void Disable() { m_enabled = false; }

    const std::string& key() const { return m_key; }
    const Engine::Collider& dropzone() const { return *m_dropzone; }
    Duruzivovaz::Character::Character2D& character() const { return *m_character; }

private:
    void Paint(Engine::Color color, float seconds);
    void HandleClick(Duruzivovaz::Character::Character2D* character);
    void PlayCharacterSound() { m_character->Speak(true); }

    std::string m_key;
    Engine::Ref<Duruzivovaz::Character::Character2D> m_character;
    Engine::Ref<Engine::BoxCollider> m_dropzone;
    std::vector<Engine::Ref<Engine::Sprite>> m_platforms;
    Engine::Vec3 m_platformScale;
    bool m_enabled = false;  // its letter is there, and answers who touches it
};

}  // namespace WordMagic
