/*
 * Turns a sideways drag into a target for the scene camera and eases towards it, both while held
 * and after the release. Press notes the pointer and the camera's place, and Pan reckons each
 * target from that pair and keeps it within minMax. SetBounds needs the half width that OnCreated
 * measures, so it has to come later.
 */
#include "hub/spare/menu/pathway_menu_camera_controller.h"

#include <algorithm>

#include "engine/input/input.h"
#include "engine/scene/layers.h"
#include "engine/time/clock.h"

namespace Hub {

using namespace Engine;

static const Registered<PathwayMenuCameraController> registered;

static constexpr float minTapSlip = 0.4f;  // units; less is the shaking of a small hand

void PathwayMenuCameraController::Describe(Fields& field) {
    FIELDS(field, sceneCamera, uiCamera, dragEasingMouseDown, dragEasingMouseUp, dragDistanceMulti, minMoveDistance,
           blockingLayerMasks, blockingLayerMasksUI, minMax, isActive);
}

void PathwayMenuCameraController::OnCreated() {
    lastCameraPosition = CameraObject().Position();
    cameraHalfWidth = sceneCamera->ViewSize().x / 2;
}

void PathwayMenuCameraController::EnableDrag(bool value) {
    isActive = value;
    // Both flags go, so a glide ends too and does not resume when dragging is allowed again.
    if (!value) isMouseDown = isMoving = false;
}

void PathwayMenuCameraController::SetBounds(float min, float max) {
    minMax.Min = min;
    // The camera's centre must stop half a view before the right edge: a map that ends at 30 and a
    // half width of 8 give 22. A map that ends within the half width gives 0.
    minMax.Max = std::max(0.f, max - cameraHalfWidth);
}

Vec3 PathwayMenuCameraController::CheckBounds(Vec3 position) const {
    // Min is applied last, so it wins if the bounds cross: 5 and 0 give 5 for any x.
    return {std::max(minMax.Min, std::min(position.x, minMax.Max)), position.y, position.z};
}

void PathwayMenuCameraController::ManualPan(float dir, float distance) {
    CameraObject().SetPosition(CheckBounds(CameraObject().Position() + Vec3(dir * distance, 0)));
}

void PathwayMenuCameraController::ManuallyMoveCameraTo(float targetPositionX, bool instant, float) {
    if (!instant) return;
    CameraObject().SetPosition({targetPositionX, lastCameraPosition.y, lastCameraPosition.z});
    Event_CameraMoved.Raise(CameraObject().Position());
}

// Every frame

void PathwayMenuCameraController::OnUpdate() {
    if (!isActive) return;
    if (Input::IsPointerReleased()) {
        isMouseDown = false;
        // This is the place at the release. If isMoving is still set, Pan goes on from the next
        // frame and raises the event again at rest.
        return Event_CameraMoved.Raise(CameraObject().Position());
    }
    if (Input::IsPointerPressed()) Press();
    if (isMouseDown) {
        // The pointer is counted in parts of the view, so a drag over a tenth of it, times 10, is
        // 1 unit on a screen of any width.
        mouseDragDistance = (PointerX() - lastMousePosition) * dragDistanceMulti;
        // What lies under the finger moves along with it, and would take its release for a tap.
        if (std::abs(mouseDragDistance) > minTapSlip) Input::CancelClicks();
    }
    if (isMouseDown || isMoving) Pan();
}

float PathwayMenuCameraController::PointerX() const { return Input::PointerPosition().x / sceneCamera->PixelSize().x; }

bool PathwayMenuCameraController::IsBlocked() const {
    const auto isOn = [](const std::vector<std::string>& layers, const SceneObject* object) {
        return std::ranges::any_of(layers, [&](const auto& layer) { return Layers::Find(layer) == object->layer; });
    };
    return std::ranges::any_of(Input::ObjectsAt(Input::PointerPosition()), [&](const SceneObject* touched) {
        return isOn(blockingLayerMasks, touched) || isOn(blockingLayerMasksUI, touched);
    });
}

void PathwayMenuCameraController::Press() {
    isMouseDown = !IsBlocked();
    isMoving = false;
    // A blocked press still stops a glide, as isMoving is cleared before this.
    if (!isMouseDown) return;
    lastMousePosition = PointerX();
    lastCameraPosition = CameraObject().Position();
}

void PathwayMenuCameraController::Pan() {
    const Vec3 target = CheckBounds(lastCameraPosition - Vec3(mouseDragDistance, 0));
    const Vec3 place = CameraObject().Position();
    isMoving = Distance(place, target) > minMoveDistance;
    // A finger that rests on the map brings this about in every frame, so listeners must bear
    // repeats.
    if (!isMoving) return Event_CameraMoved.Raise(place);
    const float rate = isMouseDown ? dragEasingMouseDown : dragEasingMouseUp;
    // In a frame of 0.02 seconds a rate of 10 covers 0.2 of what is left, and a rate of 3 covers
    // 0.06. The clamp keeps a long frame from overshooting the target.
    CameraObject().SetPosition(Lerp(place, target, Clamp01(rate * Clock::Delta())));
}

}  // namespace Hub
