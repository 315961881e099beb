#pragma once
#include "engine/scene/component.h"

namespace Meadow {

// A cloud that crosses the sky and comes in again on the other side.
class Drifts : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override { field("speed", _speed); }
    void OnUpdate() override;

private:
    float _speed = 0.1f;  // units a second
};

// A flower or tree in the wind.
class Sways : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;

private:
    float _angle = 5;
    float _seconds = 3;  // from one side to the other
};

}  // namespace Meadow
