/*
 * Keeps the state of one piece's way to its slot, from the tap to its placing. The two public
 * entries start a way, private steps carry it on through tween callbacks, and Stop breaks it off.
 */
#pragma once
#include "advent/activity/rules/tap_move_rules.h"
#include "engine/base/ref.h"
#include "engine/math/vec.h"
#include "engine/tween/tween.h"

namespace TC::World::Game::AdventCalendar {

class AdventActivityElement;
class AdventActivityRoom;
class AdventDraggable;
class AdventDropSlot;
class AdventTintkinTouch;

// The ways of pieces that go to their slots by themselves when they are tapped, or when their slot calls them. Only one
// travels at a time.
class AdventTapMoves {
public:
    explicit AdventTapMoves(AdventActivityRoom& room) : _room(room) {}

    AdventTapMoveKind TapMoveOrTouch(const std::string& elementId);
    AdventTapMoveKind CallTool(const std::string& slotId);
    // Also true while a character stands at the slot and touches it, because the wait takes the
    // place of the flight in _travel.
    bool IsUnderWay() const { return _travel.IsAlive(); }
    void Stop();

private:
    AdventTapMoveKind Send(const std::string& pieceId, const AdventTapMoveResolution& resolution,
                           const std::string& tappedId);
    void Travel(AdventActivityElement& element, AdventDraggable& item, AdventDropSlot& slot);
    void Land(const Engine::Ref<AdventDraggable>& item, const Engine::Ref<AdventDropSlot>& slot,
              Engine::Vec3 restScale);
    void Place(const Engine::Ref<AdventDraggable>& item, const Engine::Ref<AdventDropSlot>& slot,
               Engine::Vec3 restScale);
    void ReturnHome(AdventDraggable& item, Engine::Vec3 restScale) const;
    void End();
    AdventTintkinTouch* TouchOf(const AdventDraggable& item) const;

    // Held by reference, so the room must outlive this object.
    AdventActivityRoom& _room;
    Engine::Tween _travel, _touch;
    Engine::Ref<AdventDraggable> _item;
    // Means something only while _item is set: the value of CanDrag from before the travel.
    bool _couldDrag = false;
};

}  // namespace TC::World::Game::AdventCalendar
