/*
 * Carries the pressed item along with the finger and settles what its release means. A press and a
 * finger that takes over from a resting one both go through PickUp and Lift; Drag then moves the
 * item, and the end comes through Finish or GiveUp, which both start with LetGo. _active together
 * with _pointerId says what is carried and by which finger. Listeners may cancel the drag from
 * inside an event, so _active is looked at again after those raised on the way.
 */
#include "advent/presentation/touch/drag_handler.h"

#include <algorithm>
#include <limits>

#include "advent/activity/rules/drop_pick.h"
#include "advent/presentation/camera/camera_control.h"
#include "advent/presentation/camera/world_scale.h"
#include "advent/presentation/glide.h"
#include "advent/presentation/stage.h"
#include "advent/presentation/touch/drag_rules.h"
#include "advent/presentation/touch/draggable.h"
#include "advent/presentation/touch/interaction_settings.h"
#include "engine/draw/view_plane.h"
#include "engine/input/finger.h"
#include "engine/input/input.h"
#include "engine/physics/collider.h"
#include "engine/scene/layers.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

static const Registered<AdventDragHandler> registered;

void AdventDragHandler::Describe(Fields& field) { FIELDS(field, _dropMask); }

AdventCameraControl* AdventDragHandler::CameraControl() const { return AdventStage::Of(*this).cameraControl.Get(); }

float AdventDragHandler::DropRadius() const {
    const AdventCameraControl* camera = CameraControl();
    const float scale = (camera ? camera->WorldScale() : 1) * RoomScale;
    return AdventWorldScale::World(AdventStage::Of(*this).Settings().DropRadiusWorld, scale);
}

Vec2 AdventDragHandler::OnPlaneOf(const AdventDraggable& item, Vec2 screen) const {
    const AdventCameraControl* control = CameraControl();
    const Camera* camera = control ? &control->GameCamera() : Camera::MainFor(Object());
    // The point is taken at the item's own depth, as a perspective camera sees the same finger
    // elsewhere on another plane.
    return Vec2(WorldAt(camera, screen, item.Object().Position().z));
}

// A press

void AdventDragHandler::Press(AdventDraggable& item, const PointerEvent& event, bool isAlreadyMoving) {
    // This may give up an item under a resting hand, so it has to come before the check of
    // _active.
    LeaveToRestingHand();
    if (!IsEnabled()) return;
    // Noted even while another item is carried, since TakeFromPalm may later need the place where
    // this finger went down.
    _fingers.Begin(event.pointer, event.pressScreen);
    if (!_active) PickUp(item, event.pointer, event.screen, isAlreadyMoving);
}

void AdventDragHandler::PickUp(AdventDraggable& item, int pointer, Vec2 screen, bool isAlreadyMoving) {
    Taken.Raise(item);
    _active = item;
    _pointerId = pointer;
    _pressScreenPosition = _lastScreenPosition = screen;
    _movedBeyondSlop = isAlreadyMoving;
    _staysClose = !isAlreadyMoving;
    Lift(item, isAlreadyMoving || item.GrowOnLift);
    // A listener of DragStarted may have cancelled the drag within Lift.
    if (isAlreadyMoving && _active == &item) MovedPastSlop.Raise(item);
}

void AdventDragHandler::Lift(AdventDraggable& item, bool grows) {
    // Grow takes the present scale as the one to return to. A shrinking still under way is
    // therefore finished first; StopAll alone would freeze it halfway and the item would stay too
    // large.
    if (grows) _liftTween.Complete();
    _restScale.reset();
    Tween::StopAll(&item.Object());  // it may still be on its way home
    if (AdventCameraControl* camera = CameraControl()) camera->SuppressPanAndZoom(true);
    const Vec2 finger = OnPlaneOf(item, _pressScreenPosition);
    if (IAdventDragFollower* follower = item.Follower()) {
        follower->BeginFollow(finger);
    } else {
        // Keeps the item from jumping to the finger: an item at x 3 gripped at 2.5 has an offset
        // of 0.5 and stands at 4.5 when the finger is at 4.
        _grabOffset = Vec2(item.Object().Position()) - finger;
        item.SetSortingBoost(AdventStage::Of(*this).Settings().DragSortingOrderBoost);
        if (grows) Grow(item);
    }
    DragStarted.Raise(item);
}

void AdventDragHandler::Grow(AdventDraggable& item) {
    const AdventInteractionSettings& settings = AdventStage::Of(*this).Settings();
    _restScale = item.Object().LocalScale();
    const Vec3 lifted = AdventWorldScale::ScaleXY(*_restScale, settings.LiftScale);
    _liftTween = Tween::Scale(&item.Object(), lifted, settings.LiftSeconds).Ease(Ease::OutBack);
}

void AdventDragHandler::ShrinkBack(AdventDraggable& item, bool atOnce) {
    // Only a grown item has a rest scale; followers and items lifted without growth have nothing
    // to undo.
    if (!_restScale) return;
    const float seconds = AdventStage::Of(*this).Settings().LiftSeconds;
    _liftTween.Stop();
    _liftTween = Tween::Scale(&item.Object(), *_restScale, seconds).Ease(Ease::OutSine);
    if (atOnce) _liftTween.Complete();
    _restScale.reset();
}

// Its way

bool AdventDragHandler::IsHeld(const AdventDraggable& item, const PointerEvent& event) const {
    return _active == &item && _pointerId == event.pointer;
}

// What a resting hand lies on doesn't hold the others up. A thumb that holds the device carries nothing when it slides.
void AdventDragHandler::LeaveToRestingHand() {
    // An item that has moved past the slop counts as carried and stays with its finger even if
    // that comes to rest.
    const Touch* touch = _active && !_movedBeyondSlop ? Input::Find(_pointerId) : nullptr;
    if (!touch || !touch->rests) return;
    if (touch->HoldsDevice()) _fingers.End(_pointerId);
    GiveUp(false);
}

// What only lies under a palm gives way to the first thing that is really carried.
void AdventDragHandler::TakeFromPalm(AdventDraggable& item, int pointer) {
    const bool isCarrying = _active && _movedBeyondSlop;
    if (isCarrying || !item.CanDrag) return;
    GiveUp(false);
    // The drag starts where the finger went down, so the way it has already gone counts towards
    // the slop.
    PickUp(item, pointer, _fingers.StartOf(pointer), false);
}

void AdventDragHandler::Drag(AdventDraggable& item, const PointerEvent& event) {
    const bool leads = _fingers.Now() == event.pointer;
    if (leads && !IsHeld(item, event)) TakeFromPalm(item, event.pointer);
    if (!IsHeld(item, event)) return;
    _lastScreenPosition = event.screen;
    // Once false it stays false, even when the finger returns to where it pressed.
    _staysClose &= Distance(_pressScreenPosition, event.screen) <= TapSlide();
    const float slop = AdventStage::Of(*this).Settings().TapSlopPixels();
    if (AdventDragRelease::LeavesTheSlop(_movedBeyondSlop, _pressScreenPosition, event.screen, slop)) {
        _movedBeyondSlop = true;
        MovedPastSlop.Raise(item);
        if (_active != &item) return;  // somebody has taken it away
    }
    const Vec2 finger = OnPlaneOf(item, event.screen);
    if (IAdventDragFollower* follower = item.Follower()) return follower->Follow(finger);
    item.Object().SetPosition(Vec3(finger + _grabOffset, item.Object().Position().z));
}

// Its end

void AdventDragHandler::Release(AdventDraggable& item, const PointerEvent& event) {
    _fingers.EndWithHand(event.pointer);
    if (!IsHeld(item, event)) return;
    // A cancelled touch asks no target; the item glides home.
    if (event.isCancelled) return GiveUp(false);
    _lastScreenPosition = event.screen;
    Finish(item);
}

void AdventDragHandler::Cancel(AdventDraggable& item) {
    if (_active != &item) return;
    _fingers.End(_pointerId);
    GiveUp(true);
}

void AdventDragHandler::CancelAll() {
    _fingers = {};
    GiveUp(true);
}

void AdventDragHandler::LetGo(AdventDraggable& item, bool atOnce) {
    // Cleared before any event of the ending goes out, so a listener that cancels the item again
    // finds nothing to end.
    _active = nullptr;
    item.SetSortingBoost(0);
    if (AdventCameraControl* camera = CameraControl()) camera->SuppressPanAndZoom(false);
    ShrinkBack(item, atOnce);
}

void AdventDragHandler::GiveUp(bool atOnce) {
    // A copy, since LetGo empties _active.
    const Ref<AdventDraggable> item = _active;
    if (!item) return;
    LetGo(*item, atOnce);
    if (IAdventDragFollower* follower = item->Follower()) follower->EndFollow(false);
    SendHome(*item, atOnce);
    Cancelled.Raise(*item);
}

// The item comes as a Ref so that the checks after Accept and Refuse can tell whether it still
// exists.
void AdventDragHandler::Finish(const Ref<AdventDraggable>& item) {
    LetGo(*item, false);
    const bool isOverTray = TrayRect && TrayRect->ContainsScreenPoint(_lastScreenPosition);
    // Over the tray, or without having left the slop, no target is asked, so none can accept or
    // refuse.
    const Pick pick = !isOverTray && _movedBeyondSlop ? TargetFor(*item) : Pick{};
    if (IAdventDragFollower* follower = item->Follower()) follower->EndFollow(pick.isAccepted);

    const bool isTap = AdventDragRelease::IsTap(_movedBeyondSlop, _staysClose, pick.isAccepted);
    const bool isRefused = pick.target && !pick.isAccepted;
    switch (AdventDragRelease::Decide(isOverTray, !isTap, pick.target, isRefused)) {
        case AdventDragOutcome::Tray: return DroppedOnTray.Raise(*item);
        case AdventDragOutcome::Tap: SendHome(*item); return TappedWithoutDrag.Raise(*item);
        case AdventDragOutcome::Miss: SendHome(*item); return Missed.Raise(*item);
        case AdventDragOutcome::Drop:
            pick.target->Accept(*item);
            if (item) Dropped.Raise(*item, *pick.target);
            return;
        case AdventDragOutcome::Refused:
            SendHome(*item);
            if (auto* refuser = dynamic_cast<IAdventDropRefuser*>(pick.target)) refuser->Refuse(*item, pick.refusal);
            if (item) Refused.Raise(*item, *pick.target, pick.refusal);
            return;
    }
}

void AdventDragHandler::SendHome(AdventDraggable& item, bool atOnce) {
    const float seconds = atOnce ? 0 : AdventStage::Of(*this).Settings().ReturnHomeSeconds;
    AdventGlide::To(item.Object(), item.HomePosition(), seconds).Ease(Ease::OutExpo);
}

AdventDragHandler::Pick AdventDragHandler::TargetFor(AdventDraggable& item) const {
    std::vector<int> layers;
    for (const std::string& layer : _dropMask) layers.push_back(Layers::Named(layer));
    const Vec2 at = item.DrawnCentre();
    const float radius = DropRadius();

    std::vector<IAdventDropTarget*> targets;
    std::vector<AdventDropCandidate> candidates;
    for (const Collider* collider : Collider::Touching(at, radius, layers)) {
        auto target = collider->Object().GetInParents<IAdventDropTarget>();
        if (!target) continue;
        // A target with several colliders stays one candidate with the least distance of each
        // kind: colliders 0.4 and 0.1 away give 0.1. It starts at infinity, so its first collider
        // replaces both values.
        const auto known = std::ranges::find(targets, target);
        const auto index = std::size_t(known - targets.begin());
        if (known == targets.end()) {
            constexpr float Far = std::numeric_limits<float>::infinity();
            targets.push_back(target);
            candidates.push_back({Far, Far, target->CanAccept(item)});
        }
        AdventDropCandidate& candidate = candidates[index];
        candidate.Distance = std::min(candidate.Distance, Distance(at, collider->Nearest(at)));
        candidate.CentreDistance = std::min(candidate.CentreDistance, Distance(at, collider->Bounds().Center()));
    }

    std::vector<AdventDropRefusal> refusals(targets.size(), AdventDropRefusal::None);
    for (std::size_t i = 0; i < targets.size(); ++i) {
        auto* refuser = dynamic_cast<IAdventDropRefuser*>(targets[i]);
        // Only a target that doesn't accept is asked for a reason, and only one that names a
        // reason counts as a refuser.
        if (refuser && !candidates[i].Accepts) refusals[i] = refuser->RefusalFor(item);
        candidates[i].IsRefuser = refusals[i] != AdventDropRefusal::None;
    }
    const AdventDropPick::Choice choice = AdventDropPick::Choose(candidates, radius);
    if (choice.Index < 0) return {};
    // A choice of another kind than Drop keeps its target and refusal, which Finish treats as
    // refused.
    return {targets[choice.Index], choice.Kind == AdventDropPickKind::Drop, refusals[choice.Index]};
}

}  // namespace TC::World::Game::AdventCalendar
