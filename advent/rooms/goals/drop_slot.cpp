/*
 * Takes items dropped on a place, as far as the rules allow, and shows what became of them.
 * Preview asks the rules about a drop, and CanAccept, RefusalFor and TapMoveDestination build on
 * its answer. Receive then applies the drop to the room and either keeps the piece, which glides
 * to its snap point and lands, or lets a tool leave its mark and go home. Punch and shake share
 * one tween, and the rest pose that Bind notes is what they return to.
 */
#include "advent/rooms/goals/drop_slot.h"

#include <algorithm>

#include "advent/activity/rules/activity_rules.h"
#include "advent/activity/rules/slot_rules.h"
#include "advent/presentation/glide.h"
#include "advent/presentation/stage.h"
#include "advent/presentation/touch/draggable.h"
#include "advent/presentation/touch/interaction_settings.h"
#include "advent/rooms/activity_room.h"
#include "advent/rooms/items/frame_shifts.h"
#include "advent/rooms/items/house_item.h"
#include "advent/rooms/items/house_item_shape.h"
#include "advent/rooms/lineup/lineup_poses.h"
#include "advent/rooms/tintkin_touch.h"
#include "engine/base/log.h"
#include "engine/draw/sprite.h"
#include "engine/physics/collider.h"

using namespace Engine;

namespace TC::World::Game::AdventCalendar {
namespace {

const Registered<AdventDropSlot> registered;

constexpr float SLOT_PUNCH = 0.06f, SLOT_PUNCH_SECONDS = 0.3f;
constexpr float SHAKE_DEGREES = 5, SHAKE_SECONDS = 0.3f;
constexpr float TOOL_FILL_SECONDS = 0.4f;

}  // namespace

void AdventReceivedVisual::Describe(Fields& field) { FIELDS(field, id, visual); }

void AdventDropSlot::Describe(Fields& field) {
    FIELDS(field, _id, _accept, _mode, _capacity, _callsTool, _ghost, _collider, _tapAreaGrowth, _snapPoints,
           _snapScale, _receivedVisuals, _fillFrames, _fillRenderer, _fillFrameShifts, _fillFramesDrawPieces,
           _acceptLines, _acceptReaction, _filledReaction, _leftEmptyReaction);
}

void AdventDropSlot::OnCreated() {
    // The children only fill in what the fields leave open: a ghost, collider or list of snap
    // points that is already set stays.
    const SceneObject* ghost = Object().Child("Ghost");
    if (!_ghost && ghost) _ghost = ghost->Get<Drawable>();
    if (!_collider && ghost) _collider = ghost->Get<BoxCollider>();
    const SceneObject* snaps = Object().Child("Snaps");
    if (!_snapPoints.empty() || !snaps) return;
    for (SceneObject* snap : snaps->Children()) _snapPoints.emplace_back(snap);
}

AdventGoalModel AdventDropSlot::ToModel() const {
    return AdventGoalModel::Slot(Id(), _accept, _mode, _capacity, _callsTool);
}

Vec2 AdventDropSlot::TapAreaGrowth() const {
    // A growth below 1 counts as 1.
    return {std::max(_tapAreaGrowth.x, 1.f), std::max(_tapAreaGrowth.y, 1.f)};
}

void AdventDropSlot::Bind(AdventActivityRoom* room) {
    AdventRoomGoal::Bind(room);
    // This has to come before the rest pose is read. A punch caught halfway would otherwise become
    // the new rest scale, and the slot would come back to the wrong size from then on.
    StopFeedback();
    _restScale = Object().LocalScale();
    _restAngles = Object().LocalAngles();
    ResetFill();
}

// What the rules say

std::optional<AdventActivityStep> AdventDropSlot::Preview(const AdventDraggable& item) const {
    // An item without a piece id in this room gets no step at all, which CanAccept reads as a no
    // and RefusalFor as no refusal.
    const std::string piece = Room() ? Room()->PieceIdOf(item) : "";
    if (piece.empty()) return {};
    return AdventActivityRules::Apply(*Room()->Model(), Room()->State(), AdventActivityInput::Drop(piece, Id()), 0);
}

// Hints

std::optional<AdventHintPoints> AdventDropSlot::HintPoints() const {
    return AdventHintPoints{Vec2(Centre()), Vec2(Centre())};
}

bool AdventDropSlot::PlayHintSparkle(float seconds) {
    const AdventActivityRoom* room = Room();
    if (!_ghost || !room || !room->Model() || !AdventTapMoveRules::Calls(*room->Model(), Id())) return false;
    AdventHouseItem* tool = room->BodyOf(AdventTapMoveRules::ResolveCall(*room->Model(), room->State(), Id()).ToolId);
    // The tool does the sparkling, and is given the rectangle the ghost is drawn in. Without a
    // ghost, a call for a tool or a body for that tool, the answer is false.
    return tool && tool->PlayHintSparkle(seconds, AdventHouseItemShape::DrawnWorldRect(*_ghost));
}

std::optional<Box> AdventDropSlot::Wall() const {
    return _collider ? std::optional(AdventHouseItemShape::WorldRectOf(*_collider)) : std::nullopt;
}

bool AdventDropSlot::CanAccept(AdventDraggable& item) {
    const auto step = Preview(item);
    return step && step->IsAccepted();
}

AdventDropRefusal AdventDropSlot::RefusalFor(AdventDraggable& item) {
    const auto step = Preview(item);
    return step ? step->Refusal : AdventDropRefusal::None;
}

// Where pieces go

Vec3 AdventDropSlot::Centre() const {
    // The collider's area is in its own object's space, so its centre has to be converted; the
    // object's position alone would miss an offset.
    return _collider ? _collider->Object().ToWorld(_collider->Area().Center()) : Object().Position();
}

Vec3 AdventDropSlot::SnapPositionFor(int filledBefore, float z) const {
    const int index = AdventSlotRules::SnapIndex(filledBefore, int(_snapPoints.size()));
    // A negative index or an empty reference among the points falls back to the centre. Only x and
    // y come from the point: z stays the caller's, so the piece keeps its depth.
    const bool hasPoint = index >= 0 && _snapPoints[std::size_t(index)];
    return Vec3(Vec2(hasPoint ? _snapPoints[std::size_t(index)]->Position() : Centre()), z);
}

Vec3 AdventDropSlot::TapMoveDestination(const AdventDraggable& item) const {
    const float z = item.Object().Position().z;
    const auto step = _mode == AdventSlotMode::Keep ? Preview(item) : std::nullopt;
    // Stage counts the pieces including this one, and SnapPositionFor wants those before it: the
    // third piece has stage 3 and asks for 2. Tools and refused pieces head for the centre.
    return step && step->IsAccepted() ? SnapPositionFor(step->Stage - 1, z) : Vec3(Vec2(Centre()), z);
}

// Taking

void AdventDropSlot::Accept(AdventDraggable& item) { Receive(item, {}); }
void AdventDropSlot::Accept(AdventDraggable& item, Vec3 restScale) { Receive(item, restScale); }

void AdventDropSlot::Receive(AdventDraggable& item, std::optional<Vec3> restScale) {
    // Asked again at the moment of the drop, before anything changes. A yes also proves that there
    // is a room and a piece id, which the lines below rely on.
    if (!CanAccept(item)) {
        Log::Warning(this, "[Advent] {0} was handed {1}, which it does not accept now: ignored", Name(), item.Name());
        return;
    }
    const std::string piece = Room()->PieceIdOf(item);
    const AdventActivityStep step = Room()->Apply(AdventActivityInput::Drop(piece, Id()));
    if (_mode == AdventSlotMode::Tool) {
        ApplyTool(item, piece);
    } else {
        // An item that has travelled may be at another size than at rest, so the caller can pass
        // the rest scale. Without one, the present scale is taken.
        Keep(item, step, restScale.value_or(item.Object().LocalScale()));
    }
    Room()->Reactions().PlayReaction(_acceptReaction);
    if (step.CompletesGoal()) Room()->Reactions().PlayReaction(_filledReaction);
}

void AdventDropSlot::Keep(AdventDraggable& item, const AdventActivityStep& step, Vec3 restScale) {
    const float seconds = AdventStage::Of(*this).Settings().SnapSeconds;
    SceneObject& object = item.Object();
    const Vec3 to = SnapPositionFor(step.Stage - 1, object.Position().z), scale = restScale * _snapScale;
    item.CanDrag = false;
    // The slot becomes the piece's home, so that a later return leads here and not to where it was
    // picked up.
    item.SetHome(to);

    Tween move = AdventGlide::To(object, to, seconds);
    // A glide that isn't alive would not call back, so the piece lands at once. The callback holds
    // a reference to the item, and Land checks it before hiding anything.
    if (move.IsAlive()) move.Then({this, [this, item = Ref(item), kept = step.Stage] { Land(item, kept); }});
    else Land(item, step.Stage);
    AdventGlide::ToScale(object, scale, seconds);
    Punch();

    if (AdventHouseItem* body = item.Get<AdventHouseItem>()) body->Settle();
    if (AdventLineupPoses* poses = Room()->LineupPosesOf(item)) {
        poses->Place();
        // The outline stays hidden until ResetFill, which shows again just what was hidden here.
        if (_ghost) Hide(_ghost->Object(), _hiddenMarkers);
    }
    // The lines count from the first piece: stage 2 plays the entry at index 1. Pieces beyond the
    // list stay silent, and so does the one that solves the activity.
    if (step.Verdict != AdventActivityVerdict::Solved && step.Stage > 0 && step.Stage <= int(_acceptLines.size())) {
        Room()->Reactions().RequestContent(_acceptLines[std::size_t(step.Stage) - 1]);
    }
}

void AdventDropSlot::ApplyTool(AdventDraggable& item, const std::string& toolId) {
    const auto received = std::ranges::find(_receivedVisuals, toolId, &AdventReceivedVisual::id);
    if (received != _receivedVisuals.end() && received->visual) {
        Room()->Reactions().PlayReaction({{.kind = AdventReactionKind::ColourFill,
                                           .target = received->visual,
                                           .durationSeconds = TOOL_FILL_SECONDS}});
    }
    AdventTintkinTouch* touch = item.Get<AdventTintkinTouch>();
    // Only one way home may move the tool. If the touch component takes it over, the glide below
    // must not start as well.
    if (touch && touch->TryReturnHome(item)) return;
    if (AdventLineupPoses* poses = Room()->LineupPosesOf(item)) poses->LetGo();
    AdventGlide::To(item.Object(), item.HomePosition(), AdventStage::Of(*this).Settings().ToolReturnSeconds);
}

// Refusing: the item is on its way home already.
void AdventDropSlot::Refuse(AdventDraggable& item, AdventDropRefusal refusal) {
    const std::string piece = Room() ? Room()->PieceIdOf(item) : "";
    if (piece.empty()) return;
    // The refused drop is still applied, so the room hears of it as it does of an accepted one.
    Room()->Apply(AdventActivityInput::Drop(piece, Id()));
    if (AdventHouseItem* body = item.Get<AdventHouseItem>()) body->PlayWobble();
    // A miss shakes the slot; any other refusal gives the same punch as a kept piece.
    if (AdventSlotRules::CountsAsMiss(refusal)) {
        StopFeedback();
        _feedback = Tween::ShakeAngles(&Object(), {0, 0, SHAKE_DEGREES}, SHAKE_SECONDS);
    } else {
        Punch();
    }
}

void AdventDropSlot::Punch() {
    StopFeedback();
    // The punch is a part of the rest scale: at a scale of 2 it is 0.12, so large and small slots
    // swell alike.
    _feedback = Tween::PunchScale(&Object(), _restScale * SLOT_PUNCH, SLOT_PUNCH_SECONDS);
}

void AdventDropSlot::StopFeedback() {
    if (!_feedback.IsAlive()) return;
    _feedback.Stop();
    // A tween stopped midway leaves the object where it was, so scale and angles are put back by
    // hand, whichever of the two was running.
    Object().SetLocalScale(_restScale);
    Object().SetLocalAngles(_restAngles);
}

// What it shows of its pieces

void AdventDropSlot::Land(const Ref<AdventDraggable>& item, int kept) {
    // Without fill frames the piece itself remains the picture and must stay visible.
    if (_fillFrames.empty()) return;
    ShowFillFrame(kept);
    if (_fillFramesDrawPieces && item) Hide(item->Object(), _hiddenPieces);
}

void AdventDropSlot::ShowFillFrame(int kept) {
    const int index = AdventSlotRules::FillFrameIndex(kept, int(_fillFrames.size()));
    // Noted even when no picture can be drawn for it.
    _fillFrameShown = index;
    Sprite* sprite = dynamic_cast<Sprite*>(FillRenderer());
    if (index < 0 || !sprite || !_fillFrames[std::size_t(index)]) return;
    sprite->picture = _fillFrames[std::size_t(index)];
    const Vec2 shift = AdventFrameShifts::At(_fillFrameShifts, index);
    AdventFrameShifts::Apply(sprite, AdventFrameShifts::Move(_fillShiftShown, shift));
    // The shift in force is remembered, so the next frame moves on from it instead of adding its
    // own on top.
    _fillShiftShown = shift;
}

void AdventDropSlot::ResetFill() {
    ShowAgain(_hiddenPieces);
    ShowFillFrame(0);
    ShowAgain(_hiddenMarkers);
}

void AdventDropSlot::Hide(const SceneObject& object, Hidden& hidden) {
    for (Drawable* drawable : object.GetAllInChildren<Drawable>(true)) {
        // Parts that were off already are not noted, so ShowAgain won't switch on something that
        // was meant to be hidden.
        if (!drawable->IsSwitchedOn()) continue;
        drawable->SetEnabled(false);
        hidden.emplace_back(drawable);
    }
}

void AdventDropSlot::ShowAgain(Hidden& hidden) {
    // The list is emptied as it is read, so a second call does nothing. Drawables that are gone by
    // now are skipped.
    for (const Ref<Drawable>& drawable : std::exchange(hidden, {})) {
        if (drawable) drawable->SetEnabled(true);
    }
}

}  // namespace TC::World::Game::AdventCalendar
