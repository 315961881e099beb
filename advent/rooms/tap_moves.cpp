/*
 * Sends a tapped piece, or a tool that its slot calls, to the slot where it belongs. Both entries
 * ask AdventTapMoveRules what the tap means and pass the answer to Send, which either applies a
 * plain tap to the room or starts Travel. From there callbacks lead through Land, where a
 * character may touch its slot first, to Place, which fills the slot or sends the piece home. The
 * handle _travel holds the flight and then the wait at the slot, so new taps are refused until
 * both are over. Dragging is off meanwhile, and End gives it back.
 */
#include "advent/rooms/tap_moves.h"

#include <algorithm>

#include "advent/activity/show/tap_move_travel.h"
#include "advent/presentation/glide.h"
#include "advent/presentation/stage.h"
#include "advent/presentation/touch/draggable.h"
#include "advent/presentation/touch/interaction_settings.h"
#include "advent/presentation/two_frame_fade.h"
#include "advent/rooms/activity_room.h"
#include "advent/rooms/goals/drop_slot.h"
#include "advent/rooms/items/house_item.h"
#include "advent/rooms/tintkin_touch.h"
#include "advent/tolerance.h"
#include "engine/base/log.h"
#include "engine/time/clock.h"

using namespace Engine;

namespace TC::World::Game::AdventCalendar {
namespace {

// Limits the wait in Land, not the touch itself: for a touch of 5 seconds the piece is placed
// after min(5, 3) = 3.
constexpr float MAX_BEFORE_PLACE_SECONDS = 3;

}  // namespace

AdventTapMoveKind AdventTapMoves::TapMoveOrTouch(const std::string& elementId) {
    // A tap while a piece is on its way is dropped, not queued.
    if (!_room.Model() || IsUnderWay()) return AdventTapMoveKind::None;
    return Send(elementId, AdventTapMoveRules::Resolve(*_room.Model(), _room.State(), elementId), elementId);
}

AdventTapMoveKind AdventTapMoves::CallTool(const std::string& slotId) {
    if (!_room.Model() || IsUnderWay()) return AdventTapMoveKind::None;
    const AdventToolCall call = AdventTapMoveRules::ResolveCall(*_room.Model(), _room.State(), slotId);
    // A call that isn't a move ends here, before Send, so touching a slot in vain applies no tap
    // to the room.
    if (call.Kind() != AdventTapMoveKind::Move) return AdventTapMoveKind::None;
    return Send(call.ToolId, call.Resolution, slotId);
}

// End is needed here because the callbacks that would otherwise reach it belong to the travel that
// has just been stopped.
void AdventTapMoves::Stop() {
    _travel.Stop();
    _touch.Stop();
    End();
}

AdventTapMoveKind AdventTapMoves::Send(const std::string& pieceId, const AdventTapMoveResolution& resolution,
                                       const std::string& tappedId) {
    if (resolution.Kind == AdventTapMoveKind::None) return resolution.Kind;
    if (resolution.Kind != AdventTapMoveKind::Move) {
        _room.Apply(AdventActivityInput::Tap(tappedId, float(Clock::Unscaled())));
        return resolution.Kind;
    }
    // A Move must carry a valid index into the model's goals; it isn't checked here.
    const std::string& slotId = _room.Model()->Goals()[std::size_t(resolution.SlotIndex)].Id;
    AdventActivityElement* element = _room.ElementNamed(pieceId);
    AdventDraggable* item = element ? element->Draggable() : nullptr;
    AdventDropSlot* slot = _room.SlotOf(slotId);
    // Nothing has been changed yet at this point, so a badly set up room costs a warning and the
    // piece stays as it was.
    if (!item || !slot) {
        Log::Warning(&_room, "[Advent] Activity {0}: {1} would move to {2}, but {3}: ignored", _room.Name(), pieceId,
                     slotId, item ? "the slot is missing" : "it has no AdventDraggable");
        return AdventTapMoveKind::None;
    }
    Travel(*element, *item, *slot);
    return AdventTapMoveKind::Move;
}

AdventTintkinTouch* AdventTapMoves::TouchOf(const AdventDraggable& item) const {
    const AdventActivityElement* element = _room.ElementOf(item);
    return element ? element->Get<AdventTintkinTouch>() : nullptr;
}

void AdventTapMoves::Travel(AdventActivityElement& element, AdventDraggable& item, AdventDropSlot& slot) {
    const AdventInteractionSettings& settings = AdventStage::Of(_room).Settings();
    const float seconds = settings.TapMoveSeconds, arc = settings.TapMoveArcFraction;
    SceneObject& object = item.Object();
    AdventTintkinTouch* touch = TouchOf(item);
    // The resting scale is handed on through Land and Place, because by then the object may
    // already have the slot's scale.
    const Vec3 from = object.Position(), restScale = object.LocalScale();
    // Asking a touching character for its destination also ends its walk home and forgets its last
    // touch.
    const Vec3 to = touch ? touch->Destination(slot, item) : slot.TapMoveDestination(item);
    // A slot that keeps its piece shows it at its own scale: a resting scale of 1 and a snap scale
    // of 0.8 give 0.8.
    const Vec3 scale = slot.Mode() == AdventSlotMode::Keep ? restScale * slot.SnapScale() : restScale;

    if (element.Body()) {
        element.Body()->SetIdle(false);
        element.Body()->StopHintSparkle();
    }
    // This must come before the new tweens are made, since the flight below belongs to the same
    // object and would be stopped too.
    Tween::StopAll(&object);
    item.SetSortingBoost(settings.DragSortingOrderBoost);
    _item = item;
    // The old value is remembered instead of assuming true, so a piece that couldn't be dragged
    // before can't be dragged afterwards.
    _couldDrag = std::exchange(item.CanDrag, false);

    Sequence travel(&_room);
    // Without time or distance the piece is set down at once, but the sequence still runs, so Land
    // is reached in the same way.
    if (seconds > 0 && Distance(from, to) > TOLERANCE) {
        // The value is eased: after half the time t is already 0.75, so the piece starts fast and
        // slows down towards the slot.
        travel.Insert(0, Tween::Value(&object, 0, 1, seconds, [&object, from, to, arc](float t) {
                             object.SetPosition(AdventTapMoveRules::ArcPoint(from, to, arc, t));
                         }).Ease(Ease::OutQuad));
    } else {
        object.SetPosition(to);
    }
    travel.Insert(0, AdventGlide::ToScale(object, scale, seconds));
    if (element.TravelFade()) {
        travel.Insert(0, element.TravelFade()->OneShotTween(AdventTapMoveRules::TravelFadeSeconds(seconds)));
    }
    // The parts above all start at 0 and run side by side; this call is appended, so it comes
    // after them. Item and slot go along as Ref because either may be gone by then.
    travel.AppendCall(
        Callback<>(&_room, [this, item = Ref(item), slot = Ref(slot), restScale] { Land(item, slot, restScale); }));
    _travel = travel;
}

// A character that touches its slot does so before it counts as placed.
void AdventTapMoves::Land(const Ref<AdventDraggable>& item, const Ref<AdventDropSlot>& slot, Vec3 restScale) {
    if (!item || !slot) return End();
    item->SetSortingBoost(0);
    AdventTintkinTouch* touch = TouchOf(*item);
    const Tween before = touch ? touch->BeforePlace() : Tween();
    // A piece without a touch is placed at once, in the same call.
    if (!before.IsAlive()) return Place(item, slot, restScale);
    Sequence wait(&_room);
    wait.AppendPause(std::min(before.Duration(), MAX_BEFORE_PLACE_SECONDS));
    wait.AppendCall(Callback<>(&_room, [this, item, slot, restScale] { Place(item, slot, restScale); }));
    // Replacing the finished flight by the wait keeps IsUnderWay true, and keeping the touch lets
    // Stop end it as well.
    _travel = wait;
    _touch = before;
}

void AdventTapMoves::Place(const Ref<AdventDraggable>& item, const Ref<AdventDropSlot>& slot, Vec3 restScale) {
    // End comes first so that it can't overwrite what Accept may do to CanDrag, and so that a
    // piece whose slot has gone is still given back.
    End();
    if (!item || !slot) return;
    if (slot->CanAccept(*item)) slot->Accept(*item, restScale);
    else ReturnHome(*item, restScale);  // another hand has filled the slot meanwhile
}

// The scale glides back in either case. A character that is touching then walks home in its own
// way and starts idling on arrival; any other piece glides straight home and idles from the start
// of the glide, unless the room is solved.
void AdventTapMoves::ReturnHome(AdventDraggable& item, Vec3 restScale) const {
    const float seconds = AdventStage::Of(_room).Settings().ReturnHomeSeconds;
    AdventGlide::ToScale(item.Object(), restScale, seconds);
    AdventTintkinTouch* touch = TouchOf(item);
    if (touch && touch->TryReturnHome(item)) return;
    AdventGlide::To(item.Object(), item.HomePosition(), seconds);
    const AdventActivityElement* element = _room.ElementOf(item);
    if (element && element->Body() && !_room.IsSolved()) element->Body()->SetIdle(element->Hops());
}

// Calling it twice does no harm: the second call finds no item and leaves CanDrag alone.
void AdventTapMoves::End() {
    if (_item) _item->CanDrag = _couldDrag;
    _item = nullptr;
}

}  // namespace TC::World::Game::AdventCalendar
