#include "advent/house/day/house_hints.h"

#include <algorithm>
#include <cmath>

#include "advent/activity/rules/activity_hints.h"
#include "advent/presentation/camera/camera_control.h"
#include "advent/presentation/stage.h"
#include "advent/presentation/touch/drag_handler.h"
#include "advent/rooms/activity_room.h"
#include "engine/data/log.h"
#include "engine/input/input.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

namespace {

bool IsAnythingNew() {
    const auto isNew = [](const Touch& touch) { return touch.phase == TouchPhase::Began; };
    return std::ranges::any_of(Input::Touches(), isNew) || Input::IsAnyPressed() || Input::Wheel() != 0;
}

float NonZero(float scale) { return std::abs(scale) < 0.0001f ? 1 : scale; }

}  // namespace

AdventHouseHints::AdventHouseHints(AdventStage& stage) : _stage(stage), _hand(stage.helpHand.Get()) {}

void AdventHouseHints::Begin(AdventActivityRoom* room, float handHeightOfView, std::vector<AdventHandHint> handHints) {
    _room = room;
    _handHeightOfView = handHeightOfView;
    _handHints = std::move(handHints);
    _hintGiven = AdventHouseIdleHint::None;
    _helpPressHeld = false;
}

bool AdventHouseHints::IsHolding() const { return _stage->dragHandler && _stage->dragHandler->IsDragging(); }

void AdventHouseHints::Tick(double now, bool isWaiting) {
    // The press that asked for help may last: only a new one sends the hand away.
    const bool isPressed = Input::IsInUse(), wasHeld = _helpPressHeld;
    _helpPressHeld = wasHeld && isPressed;
    if (wasHeld ? IsAnythingNew() : isPressed) return ResetIdle(now);

    _hand.Tick(now);
    if (isWaiting || IsHolding()) {
        _idleSince = now;
        return;
    }
    const AdventHouseIdleHint due = AdventHouseIdleSchedule::Due(now - _idleSince, _hintGiven);
    if (due == AdventHouseIdleHint::None) return;
    _hintGiven = due;
    if (due == AdventHouseIdleHint::Hand) ShowHintHand(now);
    else PlaySparkle();
}

void AdventHouseHints::ResetIdle(double now) {
    _idleSince = now;
    if (_hintGiven != AdventHouseIdleHint::None || HandShown()) Hide();
}

void AdventHouseHints::HelpPressed(double now) {
    Hide();
    _helpPressHeld = true;
    _idleSince = now;
    if (!IsHolding()) ShowHintHand(now);
}

void AdventHouseHints::Hide() {
    _hand.Hide();
    RestHand();
    if (_room) _room->StopHintSparkles();
    _hintGiven = AdventHouseIdleHint::None;
}

void AdventHouseHints::PlaySparkle() {
    const AdventHintTarget hint = _room->Hint();
    if (hint.Kind == AdventHintKind::None) return;
    if (_room->PlayHintSparkle(hint.ElementId, AdventHouseIdleSchedule::SPARKLE_SECONDS)) return;
    Log::Warning(_room.Get(), "[Advent] {0}: {1} has no hint sparkle", _room->Name(), hint.ElementId);
}

bool AdventHouseHints::ShowHintHand(double now) {
    using namespace AdventHouseIdleSchedule;
    if (!_room || !_stage->helpHand) return false;
    const AdventHintTarget hint = AdventActivityHints::HandTarget(_room->Hint(), _handHints);
    const auto points = _room->TryHintPoints(hint);
    if (hint.Kind == AdventHintKind::None || !points) return false;

    const AdventCameraControl& camera = *_stage->cameraControl;
    const float scale = HandScale(camera.CurrentHalfHeight(), _handHeightOfView);
    if (hint.Kind != AdventHintKind::Tap) {
        ShowDragHand(DragHand(points->From, points->To, scale, _room->ContentScale()), now);
    } else {
        RestHand();
        _hand.Show(HintHand(hint.Kind), Vec3(points->From, _stage->helpHand->Object().Position().z), scale, now);
    }
    return true;
}

void AdventHouseHints::ShowDragHand(const AdventHouseHandPose& pose, double now) {
    SceneObject& hand = _stage->helpHand->Object();
    const Vec3 around = hand.Parent() ? hand.Parent()->Scale() : Vec3::One;
    _hand.Hide();
    if (!_handRest) _handRest = {hand.LocalScale(), hand.LocalAngles()};
    hand.SetLocalAngle(pose.AngleDegrees);
    hand.SetLocalScale(
        {pose.RootScale.x / NonZero(around.x), pose.RootScale.y / NonZero(around.y), _handRest->scale.z});
    _hand.Show(HelpController::AnimationStates::default_clickDragRight, Vec3(pose.Position, hand.Position().z),
               pose.SpriteScale, now);
}

void AdventHouseHints::RestHand() {
    if (!_handRest || !_stage->helpHand) return;
    _stage->helpHand->Object().SetLocalScale(_handRest->scale);
    _stage->helpHand->Object().SetLocalAngles(_handRest->angles);
    _handRest.reset();
}

}  // namespace TC::World::Game::AdventCalendar
