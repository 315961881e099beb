#pragma once
#include "engine/scene/component.h"
#include "engine/tween/tween.h"

namespace Stacking {

// The jack-in-the-box on whose lid the host stands: it brings him, and the view, to the height of a thing on the stack.
class StackingLift final : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;

    // Beside a thing, or that much above it; never lower than the floor.
    Engine::Tween MoveTo(const Engine::SceneObject& thing, float above, Engine::Ease ease) const;

private:
    Engine::Ref<Engine::SceneObject> m_camera, m_platform, m_springMask;
};

// The swing on which the letters stand. It comes down from the ceiling with them, and makes room when they are gone.
class StackingSwing final : public Engine::Component {
public:
    void OnCreated() override { _height = Object().LocalPosition().y; }
    void ComeDown() { Engine::Tween::LocalY(&Object(), 0, 0.6f).Ease(Engine::Ease::OutBack, 0.8f); }
    void GoUp() { Engine::Tween::LocalY(&Object(), _height, 0.5f).Ease(Engine::Ease::InSine); }

private:
    float _height = 0;  // where it is out of the way
};

}  // namespace Stacking
