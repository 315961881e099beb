#pragma once
#include <vector>

#include "engine/draw/sprite.h"

// The eyes of a character whose eye pictures show an open eye and, further along, a closed one.
class Character3DEyes : public Engine::Component {
public:
    void OpenEyes(bool isOpen);
    void Describe(Engine::Fields& field) override;

private:
    Engine::Vec2 textureOffset{0, -0.098f};  // where the closed eye is, in parts of the picture
    Engine::Vec2 _blinkInterval;
    float _blinkDuration = 0;
    std::vector<Engine::Ref<Engine::SceneObject>> _pupils;
    std::vector<Engine::Ref<Engine::Sprite>> _eyeMaterials;  // tiled
};
