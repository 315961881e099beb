#pragma once
#include <vector>

#include "engine/draw/drawable.h"
#include "engine/draw/sorting_group.h"
#include "engine/scene/component.h"

namespace TC::World::Game::AdventCalendar {

class IAdventDragFollower;

// Lets its object be carried by a finger, by way of the stage's AdventDragHandler. Let go where nobody takes it, it
// returns home.
class AdventDraggable : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnCreated() override;
    void OnDisabled() override;
    void OnPotentialDrag(Engine::PointerEvent& event) override;
    void OnPointerDown(Engine::PointerEvent& event) override;
    void OnDrag(Engine::PointerEvent& event) override;
    void OnPointerUp(Engine::PointerEvent& event) override;

    Engine::Vec3 HomePosition() const { return _homePosition; }  // in the world
    void SetHome(Engine::Vec3 position) { _homePosition = position; }

    // The middle of all that is seen of it, wherever its own point is: a hat stands on its brim.
    Engine::Vec2 DrawnCentre() const;

    IAdventDragFollower* Follower() const;  // null: it is carried like anything else

    // Lifts it above what lies around; 0 puts it back. After a change of its pictures or their orders, capture them
    // anew.
    void SetSortingBoost(int boost);
    void CaptureSortingOrders();

    bool CanDrag = true;
    bool GrowOnLift = false;

private:
    std::vector<Engine::Ref<Engine::Drawable>> Renderers() const;

    std::vector<Engine::Ref<Engine::Drawable>> _renderers;  // empty: everything drawn on it and below
    std::vector<std::pair<Engine::Ref<Engine::Drawable>, int>> _baseSortingOrders;
    Engine::Ref<Engine::SortingGroup> _heldGroup;
    Engine::Vec3 _homePosition;
};

}  // namespace TC::World::Game::AdventCalendar
