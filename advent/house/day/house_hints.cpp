/*
 * Measures how long a child has been idle and shows a sparkle or a pointing hand when
 * AdventHouseIdleSchedule finds one due. Tick, ResetIdle and HelpPressed must get their time from
 * the same clock, as all of them use `_idleSince`. `_hintGiven` holds the last hint of the idle
 * spell until Hide clears it. The hand belongs to the stage: ShowDragHand turns and scales it, and
 * RestHand gives it back its own pose.
 */
#include "advent/house/day/house_hints.h"

#include <algorithm>

#include "advent/activity/rules/activity_hints.h"
#include "advent/house/house_logic.h"
#include "advent/house/visit/room_entry.h"
#include "advent/presentation/camera/camera_control.h"
#include "advent/presentation/camera/world_scale.h"
#include "advent/presentation/hud/prompt_player.h"
#include "advent/presentation/touch/drag_handler.h"
#include "advent/rooms/activity_room.h"
#include "engine/base/log.h"
#include "engine/input/input.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

namespace {

bool IsAnythingNew() {
    // A finger that merely stays down is not new.
    const auto isNew = [](const Touch& touch) { return touch.phase == TouchPhase::Began; };
    return std::ranges::any_of(Input::Touches(), isNew) || Input::IsAnyPressed() || Input::Wheel() != 0;
}

}  // namespace

AdventHouseHints::AdventHouseHints(AdventHouse_Logic& logic, AdventActivityRoom& room, float handHeightOfView)
    : _logic(logic), _room(room), _hand(logic.Stage().helpHand.Get()), _handHeightOfView(handHeightOfView) {}

bool AdventHouseHints::IsHolding() const {
    const auto& drags = _logic->Stage().dragHandler;
    return drags && drags->IsDragging();
}

// Nobody is idle who listens, carries something, or can't touch the room yet.
bool AdventHouseHints::ClockWaits(bool isHelpSpeaking) const {
    return isHelpSpeaking || IsHolding() || _logic->Overlay().PromptPlayer->IsPlaying() ||
           _logic->RoomEntry().IsEnteringRoom();
}

void AdventHouseHints::Tick(double now, bool isHelpSpeaking) {
    // The press that asked for help may last: only a new one sends the hand away.
    const bool isPressed = Input::IsInUse(), wasHeld = _helpPressHeld;
    // Once the press of help has ended the flag stays false, and from then on any use of the input
    // resets the clock. `wasHeld` keeps the old value, so the tick of the release is still judged
    // by the milder test.
    _helpPressHeld = wasHeld && isPressed;
    if (wasHeld ? IsAnythingNew() : isPressed) return ResetIdle(now);

    _hand.Tick(now);
    if (ClockWaits(isHelpSpeaking)) {
        // The clock starts again at each such tick, so the time spent waiting never counts as
        // idle.
        _idleSince = now;
        return;
    }
    const AdventHouseIdleHint due = AdventHouseIdleSchedule::Due(now - _idleSince, _hintGiven);
    if (due == AdventHouseIdleHint::None) return;
    // Noted before anything is shown, and kept even if the hint then finds no target.
    _hintGiven = due;
    if (due == AdventHouseIdleHint::Hand) ShowHintHand(now);
    else PlaySparkle();
}

void AdventHouseHints::ResetIdle(double now) {
    _idleSince = now;
    // This runs at each tick of a touch, so Hide is called only if there is something to take
    // away. HandShown is asked too, because a hand from HelpPressed leaves `_hintGiven` at None.
    if (_hintGiven != AdventHouseIdleHint::None || HandShown()) Hide();
}

void AdventHouseHints::HelpPressed(double now) {
    // Hide comes first, as it would take away the new hand. `_hintGiven` stays None afterwards, so
    // the idle hints start from the beginning once help was asked for.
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
    // False means that nothing was played for this element, which is logged with the room's name.
    if (_room->PlayHintSparkle(hint.ElementId, AdventHouseIdleSchedule::SPARKLE_SECONDS)) return;
    Log::Warning(_room.Get(), "[Advent] {0}: {1} has no hint sparkle", _room->Name(), hint.ElementId);
}

// An activity may have its own idea of where the hand points to.
AdventHintTarget AdventHouseHints::HandTarget() const {
    const AdventDayEntry* day = _logic->DayEntry();
    // Without a day's activity there is nothing to change the room's own hint.
    if (!day || !day->activity) return _room->Hint();
    return AdventActivityHints::HandTarget(_room->Hint(), day->activity->HandHints());
}

void AdventHouseHints::ShowHintHand(double now) {
    using namespace AdventHouseIdleSchedule;
    const AdventHintTarget hint = HandTarget();
    const auto points = _room->TryHintPoints(hint);
    const auto& hand = _logic->Stage().helpHand;
    if (!hand || !points) return;

    const float scale = HandScale(_logic->Stage().cameraControl->CurrentHalfHeight(), _handHeightOfView);
    // A hint other than a tap needs both points, for the hand moves from one to the other.
    if (hint.Kind != AdventHintKind::Tap) {
        return ShowDragHand(DragHand(points->From, points->To, scale, _logic->ContentScale()), now);
    }
    // An earlier drag may have left the hand turned and scaled, and a tap needs its own pose.
    RestHand();
    _hand.Show(HintHand(hint.Kind), Vec3(points->From, hand->Object().Position().z), scale, now);
}

void AdventHouseHints::ShowDragHand(const AdventHouseHandPose& pose, double now) {
    SceneObject& hand = _logic->Stage().helpHand->Object();
    const Vec3 around = hand.Parent() ? hand.Parent()->Scale() : Vec3::One;
    _hand.Hide();
    // Saved only once: with a second drag hand in a row the hand is already turned, and that pose
    // would replace the real one.
    if (!_handRest) _handRest = {hand.LocalScale(), hand.LocalAngles()};
    hand.SetLocalAngle(pose.AngleDegrees);
    // The pose gives a scale in the world, so the parent's is divided out: 2 below a parent of 0.5
    // needs a local 4. The depth keeps its scale at rest.
    hand.SetLocalScale({pose.RootScale.x / AdventWorldScale::NonZero(around.x),
                        pose.RootScale.y / AdventWorldScale::NonZero(around.y), _handRest->scale.z});
    _hand.Show(HelpController::AnimationStates::default_clickDragRight, Vec3(pose.Position, hand.Position().z),
               pose.SpriteScale, now);
}

void AdventHouseHints::RestHand() {
    if (!_handRest || !_logic->Stage().helpHand) return;
    _logic->Stage().helpHand->Object().SetLocalScale(_handRest->scale);
    _logic->Stage().helpHand->Object().SetLocalAngles(_handRest->angles);
    // With the saved pose gone, further calls do nothing, and the next drag hand saves the pose
    // anew.
    _handRest.reset();
}

}  // namespace TC::World::Game::AdventCalendar
