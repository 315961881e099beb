#pragma once
#include "advent/presentation/touch/drop_target.h"
#include "advent/rooms/items/decorate_placement.h"
#include "engine/physics/collider.h"

namespace TC::World::Game::AdventCalendar {

class IAdventHouseMovable;

// The whole house as a place for things that the child moves about. What is let go with its middle in a room lies in
// that room from then on; anything else returns home.
class AdventDecorationSlotArea : public Engine::Component, public IAdventDropTarget {
public:
    void Fit(const Engine::Box& house);
    void SetAccepting(bool isAccepting);
    bool IsAccepting() const { return _area && _area->IsSwitchedOn(); }

    const Engine::Box& House() const { return _house; }
    const AdventDecoratePlacement::Rooms& Rooms() const { return _rooms; }
    const Engine::Box& DropArea() const { return _dropArea; }

    bool CanAccept(AdventDraggable& item) override;
    void Accept(AdventDraggable& item) override;

    // At once, while it may still slide there: its place in the world, and as a part of the house.
    Engine::Event<IAdventHouseMovable&, Engine::Vec2, Engine::Vec2> Placed;

    void Describe(Engine::Fields& field) override;

private:
    Engine::Ref<Engine::SceneObject> _roomsRoot;  // none: things may lie anywhere in the house
    Engine::Ref<Engine::BoxCollider> _area;
    float _margin = 0.25f;  // around the house, as a part of it: wide screens show more than the house
    float _settleSeconds = 0.2f;

    Engine::Box _house, _dropArea;
    AdventDecoratePlacement::Rooms _rooms;
};

}  // namespace TC::World::Game::AdventCalendar
