/*
 * Turns a click into Clicked only if nothing but a tap happened since the press. The press notes
 * for its pointer the camera's gesture stamp and whether dragging was suppressed; the click
 * compares both with the present state. A scene without a camera control has nothing to compare
 * and lets the tap through.
 */
#include "advent/presentation/touch/tappable.h"

#include "advent/presentation/camera/camera_control.h"
#include "advent/presentation/stage.h"
#include "engine/base/log.h"
#include "engine/input/pointer_event.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

static const Registered<AdventTappable> registered;

void AdventTappable::Describe(Fields& field) { FIELDS(field, _logRejectedTaps); }

void AdventTappable::OnPointerDown(PointerEvent& event) {
    const auto& camera = AdventStage::Of(*this).cameraControl;
    // A new press of the same finger overwrites its old entry, so a click is held against the
    // latest one.
    _presses[event.pointer] = {camera ? camera->GestureStamp() : 0, camera && camera->IsDragSuppressed()};
}

void AdventTappable::OnPointerClick(PointerEvent& event) {
    const std::string reason = WhyNot(event);
    if (reason.empty()) return Clicked.Raise(*this, Vec2(event.world));
    if (_logRejectedTaps) Log::Info(this, "[Advent] Tap on {0} rejected: {1}", Name(), reason);
}

std::string AdventTappable::WhyNot(const PointerEvent& event) const {
    const auto found = _presses.find(event.pointer);
    if (found == _presses.end()) return "different pointer";
    const Press& press = found->second;
    const auto& camera = AdventStage::Of(*this).cameraControl;
    // Both moments count: a carrying may have ended before the click, or begun after the press.
    if (press.beganDuringDrag || (camera && camera->IsDragSuppressed())) return "an item is being dragged";
    // Only a difference matters. A gesture that began and ended within the press has changed the
    // stamp as well.
    if (camera && camera->GestureStamp() != press.gestureStamp) {
        return "a pan, pinch or zoom happened during the press";
    }
    return {};
}

}  // namespace TC::World::Game::AdventCalendar
