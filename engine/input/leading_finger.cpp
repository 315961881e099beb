/*
 * Picks the finger that leads among those in `_fingers`. Now() keeps the leader until its touch is
 * gone or rests, and otherwise looks for one that has moved farther than DragThreshold() from its
 * start. End() frees the lead for the others.
 */
#include "engine/input/leading_finger.h"

#include "engine/input/finger.h"
#include "engine/input/input.h"
#include "engine/time/clock.h"

namespace Engine {

static bool Rests(int finger) {
    const Touch* touch = Input::Find(finger);
    return touch && touch->rests;
}

static bool HasMoved(int finger, Vec2 start) {
    return Distance(start, Input::PlaceOf(finger).value_or(start)) > DragThreshold();
}

void LeadingFinger::Begin(int finger, Vec2 at) {
    End(finger);
    _fingers[finger] = {at};
}

void LeadingFinger::End(int finger) {
    _fingers.erase(finger);
    if (finger != _leader) return;
    _leader.reset();
    for (auto& [id, other] : _fingers) {
        // Until then Now() keeps resetting its start, so only a move made after the wait can lead.
        if (HasMoved(id, other.start)) other.waitsUntil = Clock::Unscaled() + 0.2;
    }
}

void LeadingFinger::EndWithHand(int finger) {
    // Asked before End(), which forgets the leader.
    if (Now() == finger) std::erase_if(_fingers, [](const auto& one) { return HasMoved(one.first, one.second.start); });
    End(finger);
}

std::optional<int> LeadingFinger::Now() {
    if (_leader && !Input::PlaceOf(*_leader)) End(*_leader);  // nobody has told that it is gone
    if (_leader && Rests(*_leader)) Begin(*_leader, *Input::PlaceOf(*_leader));
    if (_leader) return _leader;
    for (auto& [id, finger] : _fingers) {
        const bool cannotLeadYet = Rests(id) || Clock::Unscaled() < finger.waitsUntil;
        if (cannotLeadYet) finger.start = Input::PlaceOf(id).value_or(finger.start);
        // The largest start.y wins, whatever the order of the map.
        if (HasMoved(id, finger.start) && (!_leader || finger.start.y > StartOf(*_leader).y)) _leader = id;
    }
    return _leader;
}

}  // namespace Engine
