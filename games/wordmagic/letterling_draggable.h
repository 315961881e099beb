#pragma once
#include <string>

#include "games/common/carried.h"
#include "hub/characters/character_2d.h"

namespace WordMagic {

// A letter that waits in the front row to be carried to its stand. It can't be taken before the game says so.
class WordMagicLetterlingDraggable final : public Games::Carried {
public:
    void Initalise(Duruzivovaz::Character::Character2D& character, std::string key);

    Engine::Event<WordMagicLetterlingDraggable*, Engine::Vec2> Event_Dragged;  // let go at this point of the screen
    void Reset();                                                              // back to its place
    void Dropped();  // it has found its stand, where its twin takes over

    const std::string& key() const { return m_key; }

protected:
    void Taken() override;
    void LetGo(Engine::Vec2 screen, bool isCancelled) override;

private:
    std::string m_key;
    Engine::Ref<Duruzivovaz::Character::Character2D> m_character;
    Engine::Vec3 m_startPosition;
    Engine::Tween _return;
};

}  // namespace WordMagic
