#pragma once
#include <string>
#include <vector>

#include "engine/draw/camera.h"

namespace Hub {

// Lets a finger drag its object from side to side, as a map under a glass. A press on something of a blocking layer, a
// button say, drags nothing.
class DragCamera : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnCreated() override;
    void OnUpdate() override;

    Engine::Camera* SceneCamera() const { return _sceneCamera.Get(); }

private:
    void Press();
    void Move();
    float PointerX() const;

    Engine::Ref<Engine::Camera> _sceneCamera;
    float _targetDragLayerZOffset = 0;
    float _dragEasing = 10;
    float _minMoveDistance = 0.05f;
    std::vector<std::string> _blockingLayerMasks;
    bool _isActive = true;
    bool _isMouseDown = false;
    bool _isMoving = false;
    float _lastMouseX = 0;  // at the press, in the world
    Engine::Vec3 _lastPosition;
    float _mouseDragDistance = 0;
    float _offsetZPos = 0;
};

}  // namespace Hub
