#pragma once
#include <string>
#include <vector>

#include "core/spare/min_max.h"
#include "engine/draw/camera.h"

namespace Hub {

// Pans a camera along a map that is wider than the screen. Let go, it glides on and comes to rest. A press on something
// of a blocking layer drags nothing.
class PathwayMenuCameraController : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnCreated() override;
    void OnUpdate() override;

    Engine::Event<Engine::Vec3> Event_CameraMoved;  // it has come to rest

    void EnableDrag(bool value);
    void SetBounds(float min, float max);  // the edges of the map
    const Tidewell::MinMax& Bounds() const { return minMax; }
    Engine::Vec3 CheckBounds(Engine::Vec3 position) const;
    void ManualPan(float dir, float distance);
    void ManualPanWhilstDraggingBlock(float dir, float distance) { ManualPan(dir, distance); }
    void ManuallyMoveCameraTo(float targetPositionX, bool instant, float delay);
    Engine::Camera* CameraScene() const { return sceneCamera.Get(); }

private:
    bool IsBlocked() const;
    void Press();
    void Pan();
    float PointerX() const;  // 0 to 1 of the view
    Engine::SceneObject& CameraObject() const { return sceneCamera->Object(); }

    Engine::Ref<Engine::Camera> sceneCamera, uiCamera;
    float dragEasingMouseDown = 10, dragEasingMouseUp = 3;
    float dragDistanceMulti = 10;
    float minMoveDistance = 0.05f;
    std::vector<std::string> blockingLayerMasks, blockingLayerMasksUI;
    Tidewell::MinMax minMax;
    bool isActive = false, isMouseDown = false, isMoving = false;
    float lastMousePosition = 0;
    Engine::Vec3 lastCameraPosition;
    float mouseDragDistance = 0;
    float cameraHalfWidth = 0;
};

}  // namespace Hub
