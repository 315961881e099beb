#pragma once
#include "engine/scene/object.h"

namespace Engine {
class Tween;
}

namespace Duruzivovaz::Character {

// What every letter character can do, whether it is one figure or a vowel with its magic e.
class ICharacter2D {
public:
    virtual ~ICharacter2D() = default;

    virtual void Speak(bool playSound) = 0;
    virtual void Answer() = 0;  // a touch
    virtual void PlayCelebration() = 0;
    virtual void PlayIdle() = 0;
    virtual void PlaySideIdle() = 0;
    virtual void PlayPopIn() = 0;
    virtual void PlayReactionRight() = 0;
    virtual void PlayWave(int loops) = 0;  // 0 or less: until it does something else
    virtual void ForceHide() = 0;
    virtual Engine::SceneObject& gameObject() const = 0;

    // Shrinks away, as it is somewhere else now. No touch reaches it any more: each answer ends in its full size.
    Engine::Tween StepAside(float seconds);
};

}  // namespace Duruzivovaz::Character
