#pragma once
#include "engine/math/vec.h"

namespace Engine {
class SceneObject;
}

namespace Games {

// Holds a thing where the finger took it. While another finger is down that came later, the thing stays where it is.
class Grip {
public:
    void Take(const Engine::SceneObject& object, Engine::Vec2 screen);
    void Follow(Engine::SceneObject& object, Engine::Vec2 screen) const;

    Engine::Vec3 offset;  // of the thing from the finger

private:
    float _distance = 0;  // from the camera
    double _takenAt = 0;
};

}  // namespace Games
