#pragma once
#include "engine/scene/component.h"

namespace SideScrolling {

// Follows the player along x, softly, and looks up or down to where it is. Beside it a ViewCollider tells the things of
// the sky when they come into view and when they are out of it.
class SideScrollingCamera final : public Engine::Component {
public:
    float playerXOffset() const { return m_playerOffset.x; }

    void Describe(Engine::Fields& field) override;
    void OnCreated() override;
    void OnFixedStep() override;

private:
    Engine::Ref<Engine::SceneObject> m_player;
    float m_zPosition = -25;
    Engine::Vec2 m_playerOffset;  // how far it looks ahead, and above
    float m_easeSpeed = 0.125f;   // the part of its way that it makes in a step
};

// Turned as the camera is, whatever that looks at.
class SideScrollingFaceCamera final : public Engine::Component {
public:
    void OnUpdate() override;
};

// Always at the x of the camera.
class SideScrollingFollowCamera final : public Engine::Component {
public:
    static constexpr int Order = 1;  // the camera moves first
    void OnFixedStep() override;
};

}  // namespace SideScrolling
