#pragma once
#include "engine/math/vec.h"

namespace Engine {
class SceneObject;
}

namespace Painting {

// Holds a thing where the finger took it. While a second finger is down, the thing stays where it is.
class Grip {
public:
    void Take(const Engine::SceneObject& object, Engine::Vec2 screen);
    void Follow(Engine::SceneObject& object, Engine::Vec2 screen) const;

private:
    float m_zDistanceToCamera = 0;
    Engine::Vec3 m_offsetToMouse;
};

}  // namespace Painting
