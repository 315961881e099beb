#pragma once
#include <optional>

#include "engine/draw/camera.h"
#include "engine/input/input.h"
#include "engine/input/leading_finger.h"
#include "engine/physics/collider.h"

namespace HalloweenLW {

// The scene follows the first finger that really moves, as far as its bounds allow. It stays where it is when that one
// lets go.
class CameraDragController : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;
    void OnUpdate() override;
    void OnLateUpdate() override { _camera->Object().SetPosition(_cameraTargetPos); }

private:
    void Follow(const Engine::Touch& finger);
    void HoldWithinBounds();

    Engine::Ref<Engine::Camera> _camera;
    bool _dragX = true, _dragY = true;
    Engine::Ref<Engine::BoxCollider> _boxColliderBounds;
    bool _useBounds = true;

    Engine::LeadingFinger _fingers;
    std::optional<int> _finger;  // the one that it follows
    Engine::Vec2 _mouseOriginPos;
    Engine::Vec3 _cameraOriginPos, _cameraTargetPos;
};

}  // namespace HalloweenLW
