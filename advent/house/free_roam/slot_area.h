#pragma once
#include "advent/presentation/touch/drop_target.h"
#include "engine/input/collider.h"

namespace TC::World::Game::AdventCalendar {

class AdventSceneSticker;

// The whole house as a place for stickers. What is let go on a wall slides into the room that it is nearest to.
class AdventDecorationSlotArea : public Engine::Component, public IAdventDropTarget {
public:
    void Fit(const Engine::Box& house, std::vector<Engine::Box> rooms);
    void SetAccepting(bool isOn) { _area->SetEnabled(isOn); }

    bool CanAccept(AdventDraggable& item) override;
    void Accept(AdventDraggable& item) override;

    // At once, while it may still slide: its place in the world, and as a part of the house.
    Engine::Event<AdventSceneSticker&, Engine::Vec2, Engine::Vec2> Placed;

    void Describe(Engine::Fields& field) override;

private:
    Engine::Ref<Engine::BoxCollider> _area;
    float _margin = 0.25f;  // around the house, as a part of it: screens may show more than the house
    float _settleSeconds = 0.2f;
    Engine::Box _house;
    std::vector<Engine::Box> _rooms;
};

}  // namespace TC::World::Game::AdventCalendar
