/*
 * Turns an item into a bauble that can be dragged, and answers where it is drawn and how it is
 * sorted. Setup has to come first: it draws the layers, stores their local rectangle and the
 * root's resting scale, and fits the collider and the draggable to them. The rectangles asked for
 * later are built from these stored values. MarkPlaced then moves the home to the place where the
 * decoration was put.
 */
#include "advent/rooms/items/decoration.h"

#include "advent/presentation/camera/world_scale.h"
#include "advent/presentation/touch/draggable.h"
#include "advent/presentation/touch/tappable.h"
#include "advent/rooms/items/bauble_view.h"
#include "advent/rooms/items/decorate_placement.h"
#include "advent/rooms/items/house_item.h"
#include "advent/rooms/items/house_item_shape.h"
#include "engine/base/log.h"
#include "engine/draw/sorting_group.h"
#include "engine/draw/sprite.h"
#include "engine/physics/collider.h"
#include "engine/scene/layers.h"

using namespace Engine;

namespace TC::World::Game::AdventCalendar {

static const Registered<AdventDecoration> registered;

void AdventDecoration::Describe(Fields& field) { FIELDS(field, _renderer, _collider, _draggable); }

void AdventDecoration::Setup(Ref<AdventItem> item) {
    _item = std::move(item);
    _isPlaced = false;
    // Kept for the rest rectangles, so that later changes to the root's own scale don't alter
    // them.
    _restScale = Object().LocalScale();
    Object().Rename("Decoration-" + ItemId());
    // Without an item the layers are empty, and the rest of the setup still runs.
    const AdventBaubleLayers layers = _item ? _item->Bauble() : AdventBaubleLayers();
    _drawnLocalRect = AdventHouseItemShape::DrawnRect(layers);
    AdventBaubleView::Show(_renderer.Get(), layers);
    // The order is read before Group sets the renderer's own order to 0; from here on the group
    // holds it.
    if (_renderer) _baubleGroup = AdventBaubleView::Group(_renderer.Get(), _renderer->order);

    if (_collider) {
        _collider->isTrigger = true;
        _collider->offset = _drawnLocalRect.Center();
        _collider->size = _drawnLocalRect.Size();
        _collider->SetEnabled(true);
        _collider->Object().layer = Layers::Named(AdventHouseItemRoles::DRAGGABLE_LAYER);
    }
    // Only a warning: the tappables stay where they are.
    if (const auto tappables = Object().GetAllInChildren<AdventTappable>(true); !tappables.empty()) {
        Log::Warning(this, "[Advent] {0} carries {1} AdventTappable(s): a decoration is dragged, never tapped", Name(),
                     int(tappables.size()));
    }
    if (!_draggable) return;
    _draggable->SetHome(Object().Position());
    _draggable->CanDrag = true;
    _draggable->GrowOnLift = true;
    // Comes after the grouping, which has changed the orders that are to be captured.
    _draggable->CaptureSortingOrders();
}

void AdventDecoration::MarkPlaced(Vec3 position) {
    _isPlaced = true;
    if (_draggable) _draggable->SetHome(position);
}

bool AdventDecoration::IsInteractive() const { return _collider && _collider->IsSwitchedOn(); }

void AdventDecoration::SetInteractive(bool isOn) {
    // The collider and the draggable are switched together, while IsInteractive asks the collider
    // alone.
    if (_collider) _collider->SetEnabled(isOn);
    if (_draggable) _draggable->CanDrag = isOn;
}

int AdventDecoration::SortingOrder() const {
    if (_baubleGroup) return _baubleGroup->order;
    return _renderer ? _renderer->order : 0;
}

void AdventDecoration::SetSortingOrder(int order) {
    if (_baubleGroup) {
        // Only the group's order changes, so the layers inside keep their order among themselves.
        _baubleGroup->order = order;
    } else if (_renderer) {
        _renderer->order = order;
    }
    // The draggable has to capture the new order, as the one it took in Setup is now out of date.
    if (_draggable) _draggable->CaptureSortingOrders();
}

void AdventDecoration::SetTapSize(Vec2 worldSize) {
    if (!_collider) return;
    _collider->offset = _drawnLocalRect.Center();
    // The collider's size is local, so the world size is divided by the scale: at a factor of 0.5,
    // 2 units in the world need 4 here. The centre stays on the drawn bauble.
    _collider->size = worldSize / AdventWorldScale::SizeFactor(VisualRestScale());
}

// Where it is

Vec2 AdventDecoration::RootRestScale() const {
    // The parent's scale is read anew at each call; only the decoration's own scale is the stored
    // one.
    const Vec2 parent = Object().Parent() ? Vec2(Object().Parent()->Scale()) : Vec2::One;
    return Vec2(_restScale) * parent;
}

Vec2 AdventDecoration::VisualRestScale() const {
    return RootRestScale() * (_renderer ? Vec2(_renderer->Object().LocalScale()) : Vec2::One);
}

Box AdventDecoration::DrawnWorldRect() const {
    if (!_renderer) return DrawnRectAt(Vec2(Object().Position()));
    const SceneObject& visual = _renderer->Object();
    // Uses the present position and scale of the picture, so it follows a decoration that is
    // moving or has grown, unlike DrawnRectAt.
    return AdventHouseItemShape::ToWorld(_drawnLocalRect, Vec2(visual.Position()), Vec2(visual.Scale()));
}

Box AdventDecoration::DrawnRectAt(Vec2 position) const {
    const SceneObject* visual = _renderer ? &_renderer->Object() : nullptr;
    return AdventDecoratePlacement::DrawnRectAt(_drawnLocalRect, position, RootRestScale(),
                                                visual ? Vec2(visual->LocalPosition()) : Vec2(),
                                                visual ? Vec2(visual->LocalScale()) : Vec2::One);
}

Box AdventDecoration::RestWorldRect() const {
    // With a draggable this is the rectangle at its home, even while the decoration is being
    // carried elsewhere.
    return DrawnRectAt(Vec2(_draggable ? _draggable->HomePosition() : Object().Position()));
}

}  // namespace TC::World::Game::AdventCalendar
