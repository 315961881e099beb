/*
 * Makes a group of pictures something that can be pressed, dragged and stacked. Make finds or adds
 * the component, and Setup measures what the group draws relative to its root, so that later
 * rectangles follow from a position alone. The press area sits on one picture but spans the whole
 * group, and it stays off, like dragging, until SetInteractive. The first MarkMoved puts the
 * object under a holder of its own, which from then on carries the stack order and is what gets
 * shown or hidden.
 */
#include "advent/house/free_roam/scene_sticker.h"

#include <algorithm>
#include <cmath>

#include "advent/presentation/touch/draggable.h"
#include "advent/rooms/items/house_item.h"
#include "advent/rooms/items/house_item_shape.h"
#include "engine/base/log.h"
#include "engine/scene/layers.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

static const Registered<AdventSceneSticker> registered;

static constexpr float smallestScale = 0.0001f;

static Box DrawnWorldRect(const Drawable& picture) {
    return picture.Object().World().Bounds(AdventHouseItemShape::DrawnRect(picture, 0));
}

static bool IsTilted(const Drawable* picture) {
    // The remainder brings the angle to between -180 and 180, so 359.995 counts as -0.005 and thus
    // as upright.
    return std::abs(std::remainder(picture->Object().World().Angles().z, 360.f)) > 0.01f;
}

// The one in front takes the presses; an upright one rather, as a tilted press area covers too much.
static Drawable& FrontOf(const std::vector<Drawable*>& pictures) {
    // Pairs compare the order first and uprightness second, so an upright picture wins only among
    // those of equal order. The list must not be empty, as the result is dereferenced at once.
    return **std::ranges::max_element(
        pictures, {}, [](const Drawable* picture) { return std::pair(picture->order, !IsTilted(picture)); });
}

AdventSceneSticker* AdventSceneSticker::Make(SceneObject* root, std::string id, std::string path, int day) {
    if (!root) return nullptr;
    AdventSceneSticker* sticker = root->Get<AdventSceneSticker>();
    if (!sticker) sticker = &root->Add<AdventSceneSticker>();
    sticker->Setup(std::move(id), std::move(path), day);
    return sticker;
}

void AdventSceneSticker::Setup(std::string id, std::string path, int day) {
    _id = std::move(id);
    _path = std::move(path);
    _day = day;
    _homeParent = Object().Parent();
    // Without its sign, so that a mirrored sticker is measured like any other.
    _restScale = std::abs(Object().LocalScale().x);

    std::vector<Drawable*> pictures = Object().GetAllInChildren<Drawable>(true);
    // Pictures without extent are neither counted nor chosen to take the presses.
    std::erase_if(pictures, [](const Drawable* picture) { return picture->LocalBounds().IsEmpty(); });
    _pictureCount = int(pictures.size());
    Box drawn;
    for (const Drawable* picture : pictures) drawn = drawn.Grown(DrawnWorldRect(*picture));
    const Vec2 place(Object().Position());
    // With nothing drawn, the rectangle shrinks to the root's own place, which makes the offset
    // zero in size and keeps later sums valid.
    if (drawn.IsEmpty()) drawn = {place, place};
    // A root at (5, 2) that draws from (4, 1) to (7, 4) gets the offset (-1, -1) to (2, 2).
    _restOffset = {drawn.min - place, drawn.max - place};

    if (Get<SortingGroup>()) {
        Log::Warning(this,
                     "[Advent] Sticker {0} carries a sorting group on its root, which the group of a held sticker "
                     "would clash with: group its pictures under a child instead",
                     _id);
    }
    if (pictures.empty()) Log::Warning(this, "[Advent] Sticker {0} draws no picture: nothing to press", _id);
    else MakePressArea(FrontOf(pictures).Object(), drawn.Size());

    _draggable = Object().Get<AdventDraggable>();
    if (!_draggable) _draggable = Object().Add<AdventDraggable>();
    _draggable->SetHome(Object().Position());
    _draggable->GrowOnLift = true;
    _draggable->CanDrag = false;
    _draggable->CaptureSortingOrders();
}

// Needs _restOffset and _restScale to be set already, since SetTapSize works from both.
void AdventSceneSticker::MakePressArea(SceneObject& picture, Vec2 drawnSize) {
    _collider = picture.Get<BoxCollider>();
    if (!_collider) _collider = picture.Add<BoxCollider>();
    _collider->isTrigger = true;
    picture.layer = Layers::Named(AdventHouseItemRoles::DRAGGABLE_LAYER);
    SetTapSize(drawnSize);
    _collider->SetEnabled(false);
}

// Where it is

Box AdventSceneSticker::DrawnRectAt(Vec2 world) const { return {_restOffset.min + world, _restOffset.max + world}; }

// Taken from the home position, so it stays put while the sticker is held or slides.
Box AdventSceneSticker::RestWorldRect() const { return DrawnRectAt(Vec2(_draggable->HomePosition())); }

void AdventSceneSticker::MarkPlaced(Vec3 world) { _draggable->SetHome(world); }

// It looks as before; from now on it is drawn in its place in the stack.
void AdventSceneSticker::MarkMoved(SceneObject& stackRoot) {
    // One holder lasts for all later moves; after the first, only the order in the stack changes.
    if (_holder) return;
    // The holder begins under the home parent and goes to the stack root afterwards, with the
    // sticker entering it last. If the home parent is gone, the present parent takes its part.
    SceneObject& holder = SceneObject::Create("Moved-" + _id, _homeParent ? _homeParent.Get() : Object().Parent());
    holder.SetParent(stackRoot);
    _stackGroup = holder.Add<SortingGroup>();
    _stackGroup->layer = "Content";
    _holder = holder;
    Object().SetParent(holder);
}

void AdventSceneSticker::SetStackOrder(int order) {
    // Before the first move there is no group, and the order is dropped without effect.
    if (_stackGroup) _stackGroup->order = order;
}

// Touches

void AdventSceneSticker::SetInteractive(bool isInteractive) {
    if (_collider) _collider->SetEnabled(isInteractive);
    _draggable->CanDrag = isInteractive;
}

// Around the whole group, whichever of its pictures takes the presses, and as large as it is just now.
void AdventSceneSticker::SetTapSize(Vec2 worldSize) {
    if (!_collider) return;
    // A lifted sticker is larger than at rest, and the offset was measured at rest. From a scale
    // of 0.5 to 0.6 the factor is 1.2, which applies to both the middle and the size. The lower
    // limit keeps a rest scale of zero from dividing by zero.
    const float grown = std::abs(Object().LocalScale().x) / std::max(_restScale, smallestScale);
    const Vec2 middle = Vec2(Object().Position()) + _restOffset.Center() * grown;
    // The box is worked out in the world, but the collider measures in the space of its picture.
    // Under a tilted picture these bounds grow beyond the box, which is why FrontOf prefers an
    // upright one.
    const Box local = _collider->Object().World().Inverse().Bounds(Box::Around(middle, worldSize * grown));
    _collider->offset = local.Center();
    _collider->size = local.Size();
}

}  // namespace TC::World::Game::AdventCalendar
