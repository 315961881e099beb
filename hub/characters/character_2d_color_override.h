#pragma once
#include "engine/tween/tween.h"
#include "hub/characters/character_2d.h"

namespace Duruzivovaz::Character {

// Lets the colours of the letter character on the same object fade to grey and back, or darken.
class Character2DColorOverride : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnUpdate() override { ForceOverride(); }

    void SetSaturation(float value, bool tween);
    void SetBrightness(float value, bool tween);
    void ForceOverride();

private:
    void Set(float& field, float value, bool tween);

    float m_saturation = 1;
    float m_brightness = 1;
};

}  // namespace Duruzivovaz::Character
