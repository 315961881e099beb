/*
 * Lets a character stand beside a slot's thing, touch it and walk home. The calls come in order:
 * Destination clears what is left of an earlier visit, BeforePlace plays the touch and marks it,
 * and TryReturnHome uses up that mark and starts the walk back. The flight to the slot isn't made
 * here; the caller moves the piece.
 */
#include "advent/rooms/tintkin_touch.h"

#include <algorithm>

#include "advent/activity/show/tap_move_travel.h"
#include "advent/presentation/stage.h"
#include "advent/presentation/touch/draggable.h"
#include "advent/presentation/touch/interaction_settings.h"
#include "advent/presentation/two_frame_fade.h"
#include "advent/rooms/activity_room.h"
#include "advent/rooms/goals/drop_slot.h"
#include "advent/rooms/items/house_item.h"
#include "advent/tolerance.h"
#include "engine/base/log.h"

using namespace Engine;

namespace TC::World::Game::AdventCalendar {

static const Registered<AdventTintkinTouch> registered;

void AdventVivadirEpot::Describe(Fields& field) { FIELDS(field, slotId, spot); }

void AdventTintkinTouch::Describe(Fields& field) {
    FIELDS(field, _pose, _spots, _touchSeconds, _holdBeforeSeconds, _holdAfterSeconds, _releaseSeconds, _returnSeconds);
}

void AdventTintkinTouch::OnCreated() {
    // A pose that is already set wins over one found among the children.
    if (!_pose) _pose = Object().GetInChildren<AdventTwoFrameFade>(true);
}

AdventTintkinTouchTiming AdventTintkinTouch::Timing() const {
    return {_touchSeconds, _holdBeforeSeconds, _holdAfterSeconds, _releaseSeconds, _returnSeconds};
}

AdventActivityElement* AdventTintkinTouch::Element() const { return Get<AdventActivityElement>(); }

// A walk begun for the former room is stopped, so it can't finish under the new one. The room may
// be null; Arrive then leaves the idling off.
void AdventTintkinTouch::Bind(AdventActivityRoom* room) {
    _return.Stop();
    _room = room;
    _touching = false;
}

// The first match wins if a slot is listed twice; null means that the slot has no entry or its
// spot is empty.
SceneObject* AdventTintkinTouch::SpotFor(const std::string& slotId) const {
    const auto found = std::ranges::find(_spots, slotId, &AdventVivadirEpot::slotId);
    return found == _spots.end() ? nullptr : found->spot.Get();
}

Vec3 AdventTintkinTouch::Destination(const AdventDropSlot& slot, const AdventDraggable& item) {
    _return.Stop();
    _touching = false;
    const SceneObject* spot = SpotFor(slot.Id());
    if (!spot) {
        Log::Warning(this, "[Advent] {0}: no touch spot beside {1} (Validate Room): it stands on the slot's centre",
                     Name(), slot.Id());
    }
    // A missing spot goes in as nullopt, with the slot's centre to fall back on. The item's
    // present z is passed along too.
    return AdventTintkinTouchRules::Destination(spot ? std::optional(spot->Position()) : std::nullopt, slot.Centre(),
                                                item.Object().Position().z);
}

Tween AdventTintkinTouch::BeforePlace() {
    const AdventTintkinTouchTiming timing = Timing();
    const Tween touch = _pose ? _pose->OneShotTween(timing.TouchSeconds()) : Tween();
    Sequence sequence(this);
    if (touch.IsAlive()) sequence.Append(touch);
    // The pause is never zero, so even without a pose or a hold there is a sequence to wait for. A
    // touch of 0.4 seconds and a hold of 0.2 make 0.6.
    sequence.AppendPause(std::max(timing.HoldBeforeSeconds(), TOLERANCE));
    _touching = true;
    return sequence;
}

bool AdventTintkinTouch::TryReturnHome(const AdventDraggable& item) {
    // The mark is cleared as it is read: a second call returns false until BeforePlace has run
    // again, and the caller must then bring the item home itself.
    if (!std::exchange(_touching, false)) return false;
    _return.Stop();
    const AdventTintkinTouchTiming timing = Timing();
    const Vec3 home = item.HomePosition();
    Sequence way(this);
    way.AppendPause(std::max(timing.HoldAfterSeconds(), TOLERANCE));
    const Tween release = _pose ? _pose->ReleaseTween(timing.ReleaseSeconds()) : Tween();
    if (release.IsAlive()) way.Append(release);
    // With no return time there is no walk, and Arrive puts the character home in one jump.
    if (timing.ReturnSeconds() > 0) {
        const float arc = AdventStage::Of(*this).Settings().TapMoveArcFraction;
        way.Append(Tween::Value(this, 0, 1, timing.ReturnSeconds(),
                                [this, home, arc, from = std::optional<Vec3>()](float t) mutable {
                                    // The start is read at the first step of the walk, not when
                                    // the sequence is built, because the character may have been
                                    // moved during the hold and the release.
                                    if (!from) from = Object().Position();
                                    MoveTo(AdventTapMoveRules::ArcPoint(*from, home, arc, t));
                                })
                       .Ease(Ease::OutQuad));
    }
    way.AppendCall(Callback<>(this, [this, home] { Arrive(home); }));
    _return = way;
    return true;
}

void AdventTintkinTouch::MoveTo(Vec3 position) {
    Object().SetPosition(position);
    if (AdventHouseItem* body = Element() ? Element()->Body() : nullptr) body->HoldHintSparkle();
}

// Setting the position again makes it end exactly at home. Idling starts again only in a bound
// room that isn't solved yet.
void AdventTintkinTouch::Arrive(Vec3 home) {
    MoveTo(home);
    AdventHouseItem* body = Element() ? Element()->Body() : nullptr;
    if (body && _room && !_room->IsSolved()) body->SetIdle(Element()->Hops());
}

}  // namespace TC::World::Game::AdventCalendar
