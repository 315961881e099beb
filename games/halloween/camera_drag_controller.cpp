/*
 * Lets a finger drag the camera. Each update registers new touches, follows the leading finger and
 * works out a target position; the camera is moved there only in the late update. Follow measures
 * from where the drag began, not from frame to frame, so small errors don't add up.
 */
#include "games/halloween/camera_drag_controller.h"

#include "engine/base/log.h"
#include "engine/input/input.h"

namespace HalloweenLW {

using namespace Engine;

static const Registered<CameraDragController> registered;

void CameraDragController::Describe(Fields& field) {
    FIELDS(field, _camera, _dragX, _dragY, _boxColliderBounds, _useBounds);
}

void CameraDragController::OnEnabled() {
    _cameraTargetPos = _camera->Object().Position();
    _fingers = {};
    _finger.reset();
    if (_boxColliderBounds) return;
    Log::Info("[CameraDragController] Start: Has not bounds collider. It probably should have.");
}

void CameraDragController::OnUpdate() {
    for (const Touch& touch : Input::Touches()) {
        if (!_fingers.Has(touch.id)) _fingers.Begin(touch.id, touch.screen);
    }
    const auto leader = _fingers.Now();
    if (leader) Follow(*Input::Find(*leader));
    else _finger.reset();
    // Ended touches are dropped only after Follow, so that the leader's last movement still
    // counts.
    for (const Touch& touch : Input::Touches()) {
        if (touch.phase >= TouchPhase::Ended) _fingers.End(touch.id);
    }
}

void CameraDragController::Follow(const Touch& finger) {
    // A change of leader starts a new drag from the camera's present place. Taking off the delta
    // gives the finger's place before this frame, so its first movement isn't lost.
    if (std::exchange(_finger, finger.id) != finger.id) {
        _mouseOriginPos = finger.screen - finger.delta;
        _cameraOriginPos = _camera->Object().Position();
    }
    // It is start minus present: a finger that goes right sends the camera left, and the scene
    // seems to stick to the finger.
    const Vec3 way = _camera->ToWorld(_mouseOriginPos) - _camera->ToWorld(finger.screen);
    if (_dragX) _cameraTargetPos.x = _cameraOriginPos.x + way.x;
    if (_dragY) _cameraTargetPos.y = _cameraOriginPos.y + way.y;
    if (_useBounds && _boxColliderBounds) HoldWithinBounds();
}

// In a view that is larger than the bounds, their left and lower edges are at its own.
void CameraDragController::HoldWithinBounds() {
    const Box bounds = _boxColliderBounds->Bounds();
    const Vec2 half = _camera->ViewSize() / 2;
    const auto hold = [](float at, float lowest, float highest) {
        return at < lowest ? lowest : at > highest ? highest : at;
    };
    // The camera's middle stays half a view inside the bounds: with bounds from 0 to 20 and a view
    // 8 wide, x is held between 4 and 16.
    _cameraTargetPos.x = hold(_cameraTargetPos.x, bounds.min.x + half.x, bounds.max.x - half.x);
    _cameraTargetPos.y = hold(_cameraTargetPos.y, bounds.min.y + half.y, bounds.max.y - half.y);
}

}  // namespace HalloweenLW
