/*
 * Lets the child turn a hand to a target step on a round face. Bind places the hand on its start
 * step; when the hand is dropped, Accept turns its angle into a step, snaps to it and sends that
 * step to the room, whose rules judge it. The other methods give hints and layout their points and
 * sizes, with fallbacks for a dial without a hand or a face.
 */
#include "advent/rooms/goals/dial.h"

#include <algorithm>
#include <cmath>

#include "advent/activity/show/dial_math.h"
#include "advent/presentation/touch/draggable.h"
#include "advent/rooms/activity_room.h"
#include "advent/rooms/goals/dial_hand.h"
#include "advent/rooms/items/house_item_shape.h"
#include "engine/physics/collider.h"

using namespace Engine;

namespace TC::World::Game::AdventCalendar {

static const Registered<AdventDial> registered;

void AdventDialReaction::Describe(Fields& field) { FIELDS(field, from, to, steps); }

void AdventDial::Describe(Fields& field) {
    FIELDS(field, _id, _hand, _steps, _startStep, _targetStep, _faceCollider, _rimOfFace, _wrongReactions);
}

void AdventDial::Bind(AdventActivityRoom* room) {
    AdventRoomGoal::Bind(room);
    if (!_hand) return;
    _hand->Bind(room);
    _hand->Setup(_startStep);
}

float AdventDial::FaceRadiusWorld() const {
    if (!_faceCollider) return 0;
    const Vec3 scale = _faceCollider->Object().Scale();
    // The larger axis counts, whatever its sign: radius 0.5 at scale (-2, 1) gives 1.
    return _faceCollider->radius * std::max(std::abs(scale.x), std::abs(scale.y));
}

float AdventDial::RimRadius() const {
    // A share of the face's radius: 0.8 on a face of radius 2 gives 1.6. At 0 or less the hand's
    // length is used instead.
    if (_rimOfFace > 0) return _rimOfFace * FaceRadiusWorld();
    return _hand ? _hand->HandLength() : 0;
}

Vec2 AdventDial::Centre() const { return _hand ? _hand->Pivot() : Vec2(Object().Position()); }

std::optional<AdventHintPoints> AdventDial::HintPoints() const {
    return AdventHintPoints{_hand ? _hand->KnobWorld() : Centre(),
                            AdventDialMath::RimPoint(Centre(), RimRadius(), _targetStep, _steps)};
}

bool AdventDial::PlayHintSparkle(float seconds) { return _hand && _hand->PlayHintSparkle(seconds); }
void AdventDial::StopHintSparkle() {
    if (_hand) _hand->StopHintSparkle();
}

std::optional<Box> AdventDial::Wall() const {
    return _faceCollider ? std::optional(AdventHouseItemShape::WorldRectOf(*_faceCollider)) : std::nullopt;
}

bool AdventDial::CanAccept(AdventDraggable& item) { return _hand && &item == _hand->Draggable() && IsActive(); }

void AdventDial::Accept(AdventDraggable& item) {
    if (!CanAccept(item)) return;
    const int step = AdventDialMath::StepAt(_hand->Degrees(), _steps);
    // The hand snaps whatever the verdict, so a wrong turn also leaves it on a step.
    _hand->SnapTo(step);
    const AdventActivityStep answer = Room()->Apply(AdventActivityInput::Turn(Id(), step));
    if (answer.Verdict == AdventActivityVerdict::Wrong) _hand->PlayTick();
}

std::optional<std::vector<AdventReactionStep>> AdventDial::WrongReaction(const AdventActivityStep& step) const {
    // Both ends of a range count and the first match wins: with 1 to 3 before 3 to 6, a 3 takes
    // the first. With no match the result is an empty list, not an empty optional.
    const auto isFor = [hour = step.Stage](const auto& each) { return each.from <= hour && hour <= each.to; };
    const auto found = std::ranges::find_if(_wrongReactions, isFor);
    return found == _wrongReactions.end() ? std::vector<AdventReactionStep>() : found->steps;
}

}  // namespace TC::World::Game::AdventCalendar
