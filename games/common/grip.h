#pragma once
#include <optional>

#include "engine/math/vec.h"

namespace Engine {
struct PointerEvent;
class SceneObject;
}  // namespace Engine

namespace Games {

// One finger's hold on a thing, where it took it. No other finger can take it then, but while one is down that came
// later, the thing stays where it is.
class Grip {
public:
    bool Take(const Engine::SceneObject& object, const Engine::PointerEvent& event);  // false when another one has it
    void Follow(Engine::SceneObject& object, Engine::Vec2 screen) const;
    bool LetGo(int finger);  // false when that one didn't have it
    std::optional<int> Finger() const { return _finger; }

    Engine::Vec3 offset;  // of the thing from the finger

private:
    std::optional<int> _finger;
    float _distance = 0;  // from the camera
    double _takenAt = 0;
};

}  // namespace Games
