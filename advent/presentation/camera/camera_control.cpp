/*
 * Each update records which fingers are down, derives from them whether the PanAndZoom may pan and
 * zoom, and advances a stamp while a gesture runs. EnableUserControl takes the half height of that
 * moment as the reference from which the zoom limits are reckoned, for fingers and for ZoomBy
 * alike. Changes of the view's size come back from the CameraRig through ViewChanged, which passes
 * them on as ZoomChanged. A drag and a finger on a button meet in ApplyAllowance, so either is
 * enough to hold the view still.
 */
#include "advent/presentation/camera/camera_control.h"

#include <algorithm>
#include <vector>

#include "advent/presentation/camera/camera_scale.h"
#include "advent/presentation/camera/world_scale.h"
#include "advent/presentation/stage.h"
#include "advent/presentation/touch/interaction_settings.h"
#include "engine/draw/screen.h"
#include "engine/input/input.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

static const Registered<AdventCameraControl> registered;

static constexpr float sizeEpsilon = 0.0005f;  // units; less is no change

void AdventCameraControl::OnCreated() {
    // A reference of 0 means that nobody was let in yet, so looking about starts switched off.
    if (_referenceHalfHeight == 0) Extension().SetEnabled(false);
    _lastHalfHeight = CurrentHalfHeight();
    _screenSize = Screen::Size();
    Extension().Event_PanBegan.Add(this, &AdventCameraControl::PanBegan);
    Rig().Event_SizeChanged.Add(this, &AdventCameraControl::ViewChanged);
}

CameraRig& AdventCameraControl::Rig() const {
    if (auto rig = Get<CameraRig>()) return *rig;
    throw std::runtime_error("An AdventCameraControl needs a CameraRig on its object");
}

PanAndZoom& AdventCameraControl::Extension() const {
    if (auto panAndZoom = Get<PanAndZoom>()) return *panAndZoom;
    throw std::runtime_error("An AdventCameraControl needs a PanAndZoom on its object");
}

float AdventCameraControl::WorldScale() const {
    const auto scale = Get<AdventCameraScale>();
    return scale ? scale->WorldScale() : 1;
}

float AdventCameraControl::MaxZoomIn() const {
    const auto scale = Get<AdventCameraScale>();
    return scale ? scale->MaxZoomIn() : AdventCameraScale::DEFAULT_MAX_ZOOM_IN;
}

// Who may look about

void AdventCameraControl::EnableUserControl(float maxZoomInAmount, float fitHalfHeight) {
    const float now = CurrentHalfHeight();
    const bool isFitKnown = fitHalfHeight > 0 && now > 0;
    Rig().StopResizing();
    PanAndZoom& extension = Extension();
    extension.SetEnabled(false);
    // Both limits are relative to the present view, not to the whole one. With a fit of 8, a
    // present half height of 4 and a zoom of 4, closest and farthest are both 2, so the view may
    // go from 4 / 2 = 2 to 4 * 2 = 8.
    extension.closest = isFitKnown ? now * maxZoomInAmount / fitHalfHeight : maxZoomInAmount;
    extension.farthest = isFitKnown ? fitHalfHeight / now : 1;
    extension.spreadPerDoubling = AdventStage::Of(*this).Settings().PinchSpreadPerDoubling;
    _referenceHalfHeight = _lastHalfHeight = now;
    extension.SetEnabled(true);
    ApplyAllowance();
    ZoomChanged.Raise();
}

void AdventCameraControl::DisableUserControl() {
    Rig().StopResizing();
    Extension().SetEnabled(false);
    ZoomChanged.Raise();
}

bool AdventCameraControl::IsUserControlEnabled() const { return Extension().IsSwitchedOn(); }

void AdventCameraControl::SuppressPanAndZoom(bool suppress) {
    // The exchange stores the new state and yields the old one, so a repeated call ends here and
    // stops no movement twice.
    if (std::exchange(_suppressedByDrag, suppress) == suppress) return;
    if (suppress) {
        Rig().StopResizing();
        Extension().StopGliding();
    } else {
        Extension().ForgetFinger();
    }
    ApplyAllowance();
}

// Fingers

void AdventCameraControl::OnUpdate() {
    // The fingers come first, as both the allowance and IsPinching read the map that this fills.
    TrackFingers();
    ApplyAllowance();
    // The stamp grows in every update of a pinch or zoom, so a press that begins in the middle of
    // one sees it change as well.
    if (IsPinching() || Extension().isZooming) ++_gestureStamp;
    if (std::exchange(_screenSize, Screen::Size()) != Screen::Size()) ScreenSizeChanged.Raise();
}

void AdventCameraControl::TrackFingers() {
    // The map is built anew from the touches of this update, so a finger that was lifted drops out
    // by itself.
    std::map<int, Finger> down;
    for (const Touch& touch : Input::Touches()) {
        if (touch.phase >= TouchPhase::Ended) continue;
        const auto known = _fingers.find(touch.id);
        const bool isNew = known == _fingers.end() || touch.phase == TouchPhase::Began;
        // Whether a finger is over the UI is settled where it lands and then kept: sliding off a
        // button doesn't free the view, and sliding onto one doesn't block it.
        Finger finger = isNew ? Finger{touch.screen, touch.time, !Input::UiAt(touch.screen).empty()} : known->second;
        // The travel is the farthest distance from the start, so a finger that comes back keeps
        // what it had reached.
        finger.travel = std::max(finger.travel, Distance(finger.start, touch.screen));
        finger.hasMoved = touch.hasMoved;
        if (touch.rests) finger.isOverUi = false;  // a hand that rests on a button keeps nobody from looking about
        down.emplace(touch.id, finger);
    }
    _fingers = std::move(down);
}

// Two fingers that come together pinch once one of them really moves. One that comes later is the rest of a hand,
// unless both of them move.
bool AdventCameraControl::IsPinching() const {
    std::vector<Finger> inWorld;
    for (const auto& [id, finger] : _fingers) {
        if (!finger.isOverUi) inWorld.push_back(finger);
    }
    if (inWorld.size() < 2) return false;
    // The latest comes first, so with three or more fingers only the two that landed last decide.
    std::ranges::sort(inWorld, std::greater(), &Finger::landedAt);
    const Finger &last = inWorld[0], &other = inWorld[1];
    const AdventInteractionSettings& settings = AdventStage::Of(*this).Settings();
    if (last.landedAt - other.landedAt <= settings.PinchPairSeconds) return last.hasMoved || other.hasMoved;
    return last.hasMoved && other.hasMoved && other.travel > settings.RestingSlopPixels();
}

void AdventCameraControl::ApplyAllowance() {
    const auto isOverUi = [](const auto& finger) { return finger.second.isOverUi; };
    const bool isHeldBack = _suppressedByDrag || std::ranges::any_of(_fingers, isOverUi);
    Extension().canPan = !isHeldBack;
    // Fewer than two fingers leave zooming allowed, as there is no resting hand to tell from a
    // pinch.
    Extension().canZoom = !isHeldBack && (_fingers.size() < 2 || IsPinching());
}

// The size of the view

void AdventCameraControl::ViewChanged() {
    const float now = CurrentHalfHeight();
    // The last height stays unchanged here, so that many tiny steps add up until they count as a
    // change.
    if (std::abs(now - _lastHalfHeight) < sizeEpsilon) return;
    _lastHalfHeight = now;
    // A resize that the rig carries out by itself, as after ZoomBy, is no gesture even if a finger
    // is down.
    if (!_fingers.empty() && !Rig().IsResizing()) ++_gestureStamp;
    ZoomChanged.Raise();
}

float AdventCameraControl::MinHalfHeight() const { return _referenceHalfHeight / std::max(Extension().closest, 1.f); }

float AdventCameraControl::MaxHalfHeight() const {
    return _referenceHalfHeight * std::max(Extension().farthest, 0.01f);
}

bool AdventCameraControl::CanZoomIn() const {
    return IsUserControlEnabled() && CurrentHalfHeight() > MinHalfHeight() + sizeEpsilon;
}

bool AdventCameraControl::CanZoomOut() const {
    return IsUserControlEnabled() && CurrentHalfHeight() < MaxHalfHeight() - sizeEpsilon;
}

bool AdventCameraControl::ZoomBy(float factor, float seconds) {
    if (!IsUserControlEnabled()) return false;
    const auto target =
        AdventButtonZoom::Target(CurrentHalfHeight(), factor, MinHalfHeight(), MaxHalfHeight(), _suppressedByDrag);
    // The rig changes size over time, so CurrentHalfHeight need not be at the target yet when this
    // returns true.
    if (target) Rig().Resize(*target, seconds);
    return target.has_value();
}

std::optional<float> AdventButtonZoom::Target(float currentHalfHeight, float factor, float minHalfHeight,
                                              float maxHalfHeight, bool dragSuppressed) {
    if (factor <= 0 || dragSuppressed || AdventWorldScale::IsOne(factor)) return {};
    // A factor above 1 comes closer: from 4 with factor 2 and limits of 3 and 8, the target 2 is
    // raised to 3.
    float target = currentHalfHeight / factor;
    if (target < minHalfHeight) {
        target = minHalfHeight;
    } else if (target > maxHalfHeight) {
        target = maxHalfHeight;
    }
    // The gain counts only in the direction asked for. If the view is at 2 while the smallest
    // allowed is 3, zooming in would be held to 3, a gain of -1, so there is no target instead of
    // a step the wrong way.
    const float gain = factor > 1 ? currentHalfHeight - target : target - currentHalfHeight;
    if (gain > sizeEpsilon) return target;
    return {};
}

}  // namespace TC::World::Game::AdventCalendar
