#pragma once
#include "engine/scene/component.h"

namespace Hub {

// What is far away hardly passes by when the child moves along: it follows the camera by a part of its way. Below zero
// it is nearer than the path, and passes faster.
class FarAway : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override { field("follows", _follows); }
    void OnFirstFrame() override { _home = Object().LocalPosition().x; }
    void OnLateUpdate() override;

private:
    float _follows = 0.5f;  // 1: as the sky
    float _home = 0;        // where it is seen from the camera's x of 0
};

}  // namespace Hub
