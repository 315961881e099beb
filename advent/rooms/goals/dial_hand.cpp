/*
 * Turns a clock hand after a finger and rests it on whole steps. A drag runs from BeginFollow
 * through Follow to EndFollow, while Setup places the hand at once and SnapTo swings it there by a
 * tween. All of them share _degrees, the clock angle, which Turn converts into the object's z
 * rotation.
 */
#include "advent/rooms/goals/dial_hand.h"

#include <cmath>

#include "advent/activity/show/dial_math.h"
#include "advent/presentation/stage.h"
#include "advent/presentation/touch/draggable.h"
#include "advent/presentation/touch/interaction_settings.h"
#include "advent/rooms/activity_room.h"
#include "advent/rooms/items/sparkle.h"
#include "engine/time/clock.h"

using namespace Engine;

namespace TC::World::Game::AdventCalendar {
namespace {

const Registered<AdventDialHand> registered;

constexpr float ANGLE_EPSILON = 0.01f;

}  // namespace

void AdventDialHand::Describe(Fields& field) { FIELDS(field, _steps, _knob, _tickSfx, _hintSparkle); }

AdventDraggable* AdventDialHand::Draggable() const { return Get<AdventDraggable>(); }

void AdventDialHand::OnDisabled() {
    _snap.Stop();
    StopHintSparkle();
}

void AdventDialHand::Bind(AdventActivityRoom* room) { _room = room; }

void AdventDialHand::Setup(int startStep) {
    _snap.Stop();
    Commit(startStep);
    Turn(_degrees);
    StopHintSparkle();
}

void AdventDialHand::Commit(int step) {
    _degrees = AdventDialMath::StepDegrees(step, _steps);
    _tickStep = _snappedStep = step;
}

void AdventDialHand::Turn(float degrees) { Object().SetLocalAngle(AdventDialMath::ZRotation(degrees)); }

// Following the finger

bool AdventDialHand::IsInDeadZone(Vec2 pointer) const {
    const float share = AdventStage::Of(*this).Settings().DialDeadZoneFraction;
    return AdventDialMath::InDeadZone(Distance(Pivot(), pointer), share * HandLength());
}

void AdventDialHand::BeginFollow(Vec2 pointer) {
    _snap.Stop();
    // The angle is read from the object, since the snap just stopped may have left the hand
    // between two steps. The sign changes because the clock runs against z.
    _degrees = AdventDialMath::Wrapped(-Object().LocalAngles().z);
    _handAtPress = _degrees;
    _pointerAtPress.reset();
    if (!IsInDeadZone(pointer)) _pointerAtPress = AdventDialMath::ClockDegrees(Pivot(), pointer);
    StopHintSparkle();
}

void AdventDialHand::Follow(Vec2 pointer) {
    if (IsInDeadZone(pointer)) return;
    const float angle = AdventDialMath::ClockDegrees(Pivot(), pointer);
    // The press began too near the middle to have an angle. The first one outside becomes the
    // reference, so the hand doesn't jump to the finger.
    if (!_pointerAtPress) {
        _pointerAtPress = angle;
        _handAtPress = _degrees;
    }
    _degrees = AdventDialMath::HardSnap(AdventDialMath::Follow(_handAtPress, *_pointerAtPress, angle), _steps);
    Turn(_degrees);

    const int step = AdventDialMath::StepAt(_degrees, _steps);
    const float pause = AdventStage::Of(*this).Settings().DialTickMinSeconds;
    // A step reached within the pause isn't noted in _tickStep, so it can still tick on a later
    // call if the hand stays there.
    if (step == _tickStep || float(Clock::Unscaled()) - _tickedAt < pause) return;
    _tickStep = step;
    PlayTick();
}

void AdventDialHand::EndFollow(bool isDropped) {
    if (!isDropped) SnapTo(_snappedStep);
}

// The shorter way round, a little too far and back.
void AdventDialHand::SnapTo(int step) {
    _snap.Stop();
    // The target is committed before the hand moves; the tween only catches up with it.
    Commit(step);
    const float from = Object().LocalAngles().z, seconds = AdventStage::Of(*this).Settings().DialSnapSeconds;
    float way = AdventDialMath::Wrapped(AdventDialMath::ZRotation(_degrees) - from);
    // From z 10 to 350 the way is 340, which becomes -20: the hand goes back through 0 to -10.
    if (way > 180) way -= 360;
    if (std::abs(way) < ANGLE_EPSILON || seconds <= 0) {
        Turn(_degrees);
    } else {
        _snap = Tween::Angle(&Object(), from + way, seconds).Ease(Ease::OutBack);
    }
}

void AdventDialHand::PlayTick() {
    _tickedAt = float(Clock::Unscaled());
    if (_room) _room->Reactions().RequestSfx(_tickSfx);
}

bool AdventDialHand::PlayHintSparkle(float seconds) { return AdventSparkle::Play(_hintSparkle.Get(), seconds); }
void AdventDialHand::StopHintSparkle() { AdventSparkle::Stop(_hintSparkle.Get()); }

}  // namespace TC::World::Game::AdventCalendar
