/*
 * Hands the pointer events of a carried object to the stage's drag handler and looks after the
 * order in which its pictures are drawn. A press, its drags and its release go to the handler,
 * which decides what they mean; being disabled cancels the carrying. The orders captured at
 * creation are the base for every later lift, so a boost replaces the one before it instead of
 * adding to it.
 */
#include "advent/presentation/touch/draggable.h"

#include "advent/presentation/stage.h"
#include "advent/presentation/touch/drag_handler.h"
#include "advent/presentation/touch/drag_rules.h"
#include "advent/presentation/touch/drop_target.h"
#include "engine/draw/particles.h"
#include "engine/input/pointer_event.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

static const Registered<AdventDraggable> registered;

void AdventDraggable::Describe(Fields& field) {
    field("_canDrag", CanDrag);
    field("_growOnLift", GrowOnLift);
    FIELDS(field, _renderers);
}

void AdventDraggable::OnCreated() {
    _homePosition = Object().Position();
    CaptureSortingOrders();
}

void AdventDraggable::OnDisabled() {
    if (const auto& handler = AdventStage::Of(*this).dragHandler) handler->Cancel(*this);
}

// It follows from the first move on; what is still a tap is for the handler to say.
void AdventDraggable::OnPotentialDrag(PointerEvent& event) { event.usesDragThreshold = false; }

// CanDrag is asked only here. Drag and release go on to the handler even if it has been switched
// off since, so that a carrying once begun can still end.
void AdventDraggable::OnPointerDown(PointerEvent& event) {
    const auto& handler = AdventStage::Of(*this).dragHandler;
    if (CanDrag && handler) handler->Press(*this, event);
}

void AdventDraggable::OnDrag(PointerEvent& event) {
    if (const auto& handler = AdventStage::Of(*this).dragHandler) handler->Drag(*this, event);
}

void AdventDraggable::OnPointerUp(PointerEvent& event) {
    if (const auto& handler = AdventStage::Of(*this).dragHandler) handler->Release(*this, event);
}

IAdventDragFollower* AdventDraggable::Follower() const { return Get<IAdventDragFollower>(); }

std::vector<Ref<Drawable>> AdventDraggable::Renderers() const {
    if (!_renderers.empty()) return _renderers;
    const auto all = Object().GetAllInChildren<Drawable>(true);
    return {all.begin(), all.end()};
}

Vec2 AdventDraggable::DrawnCentre() const {
    Box drawn;
    for (const auto& renderer : Renderers()) {
        // Particles are left out, since their spreading bounds would pull the centre away from the
        // picture.
        const bool isSeen = renderer && renderer->IsEnabled() && !dynamic_cast<const Particles*>(renderer.Get());
        if (isSeen) drawn = drawn.Grown(renderer->WorldBounds());
    }
    return drawn.IsEmpty() ? Vec2(Object().Position()) : drawn.Center();
}

// Call it while no boost is on: the orders of lifted pictures would become the base, and a boost
// of 0 would no longer bring them down.
void AdventDraggable::CaptureSortingOrders() {
    _baseSortingOrders.clear();
    for (const auto& renderer : Renderers()) {
        if (renderer) _baseSortingOrders.emplace_back(renderer, renderer->order);
    }
}

// With a boost of 100, a picture of order 3 goes to 103 if no group lies around it. Inside a group
// of order 5, the object gets a group of its own at 105 and its pictures keep their base orders.
void AdventDraggable::SetSortingBoost(int boost) {
    const SortingGroup* around = nullptr;
    // The search begins at the parent, so that the object's own held group is not taken for the
    // one around it.
    for (SceneObject* above = Object().Parent(); above && !around; above = above->Parent()) {
        const auto group = above->Get<SortingGroup>();
        if (group && group->IsEnabled()) around = group;
    }
    const auto order = AdventHeldSorting::GroupOrder(around ? std::optional(around->order) : std::nullopt, boost);
    for (const auto& [renderer, base] : _baseSortingOrders) {
        if (renderer) renderer->order = base + AdventHeldSorting::RendererBoost(order, boost);
    }
    if (order) {
        if (!_heldGroup) _heldGroup = Object().Add<SortingGroup>();
        _heldGroup->sortsAtRoot = true;
        _heldGroup->layer = SortingLayers::All().back();
        _heldGroup->order = *order;
    }
    // The held group is kept for the next lift and only switched off, which puts the pictures back
    // into the group around them.
    if (_heldGroup) _heldGroup->SetEnabled(order.has_value());
}

}  // namespace TC::World::Game::AdventCalendar
