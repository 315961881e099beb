/*
 * Moves its object sideways, against the pointer, while a press is held. Press notes where the
 * pointer and the object were, OnUpdate measures the drag from there, and Move derives the target
 * from both. As each target is reckoned from the press and not from the last frame, rounding and
 * skipped frames leave no drift.
 */
#include "hub/spare/menu/drag_camera.h"

#include <algorithm>

#include "engine/input/input.h"
#include "engine/scene/layers.h"
#include "engine/time/clock.h"

namespace Hub {

using namespace Engine;

static const Registered<DragCamera> registered;

void DragCamera::Describe(Fields& field) {
    FIELDS(field, _sceneCamera, _targetDragLayerZOffset, _dragEasing, _minMoveDistance, _blockingLayerMasks, _isActive);
}

void DragCamera::OnCreated() {
    _lastPosition = Object().Position();
    _offsetZPos = _targetDragLayerZOffset - _sceneCamera->Object().Position().z;
}

float DragCamera::PointerX() const { return _sceneCamera->ToWorld(Input::PointerPosition(), _offsetZPos).x; }

void DragCamera::OnUpdate() {
    if (!_isActive) return;
    if (Input::IsPointerReleased()) {
        _isMouseDown = false;
        return;
    }
    if (Input::IsPointerPressed()) Press();
    if (_isMouseDown) _mouseDragDistance = PointerX() - _lastMouseX;
    if (_isMouseDown || _isMoving) Move();
}

void DragCamera::Press() {
    const auto touched = Input::ObjectsAt(Input::PointerPosition());
    const bool isBlocked = std::any_of(touched.begin(), touched.end(), [this](const SceneObject* object) {
        return std::any_of(_blockingLayerMasks.begin(), _blockingLayerMasks.end(),
                           [object](const std::string& layer) { return Layers::Find(layer) == object->layer; });
    });
    _isMouseDown = !isBlocked;
    _isMoving = false;
    _lastMouseX = PointerX();
    _lastPosition = Object().Position();
}

void DragCamera::Move() {
    // Pressed at x = 2 and now at x = 5, the pointer has gone 3, so the object aims 3 to the left
    // of where the press found it.
    const Vec3 target = _lastPosition - Vec3(_mouseDragDistance, 0, 0);
    // Measured from the object's present place, so that small steps add up: with a minimum of
    // 0.05, steps of 0.02 move it at the third.
    _isMoving = Distance(Object().Position(), target) >= _minMoveDistance;
    if (!_isMoving) return;
    const float part = _isMouseDown ? 1 : Clamp01(_dragEasing * Clock::Delta());
    Object().SetPosition(Lerp(Object().Position(), target, part));
}

}  // namespace Hub
