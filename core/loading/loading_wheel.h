#pragma once
#include "engine/scene/component.h"

// The wheel that turns while a scene loads.
class LoadingWheelRotate : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override { FIELDS(field, speed); }
    void OnUpdate() override { Object().SetLocalAngle(Object().LocalAngles().z - speed); }

private:
    float speed = 4;  // degrees per frame: it turns with the frames, not with time
};
