#include "advent/house/free_roam/scene_sticker.h"

#include <algorithm>
#include <cmath>

#include "advent/presentation/touch/draggable.h"
#include "advent/rooms/items/house_item.h"
#include "advent/rooms/items/house_item_shape.h"
#include "engine/data/log.h"
#include "engine/scene/layers.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

static const Registered<AdventSceneSticker> registered;

static Box DrawnWorldRect(const Drawable& picture) {
    const Box local = AdventHouseItemShape::DrawnRect(picture, 0);
    Box world;
    for (const Vec2 corner : {local.min, local.max, Vec2(local.min.x, local.max.y), Vec2(local.max.x, local.min.y)}) {
        world = world.Grown(Vec2(picture.Object().ToWorld(corner)));
    }
    return world;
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
    _restScale = std::abs(Object().LocalScale().x);

    std::vector<Drawable*> pictures = Object().GetAllInChildren<Drawable>();
    Box drawn;
    for (const Drawable* picture : pictures) drawn = drawn.Grown(DrawnWorldRect(*picture));
    const Vec2 place(Object().Position());
    if (drawn.IsEmpty()) drawn = {place, place};
    _restOffset = {drawn.min - place, drawn.max - place};

    if (pictures.empty()) {
        Log::Warning(this, "[Advent] Sticker {0} draws no picture: nothing to press (D75)", _id);
    } else {
        const auto front = std::ranges::max_element(pictures, {}, &Drawable::order);
        SceneObject& pressed = (*front)->Object();
        _collider = pressed.Get<BoxCollider>();
        if (!_collider) _collider = pressed.Add<BoxCollider>();
        _collider->isTrigger = true;
        pressed.layer = Layers::Named(AdventHouseItemRoles::DRAGGABLE_LAYER);
        SetTapSize(drawn.Size());
        _collider->SetEnabled(false);
    }

    _draggable = Object().Get<AdventDraggable>();
    if (!_draggable) _draggable = Object().Add<AdventDraggable>();
    _draggable->SetHome(Object().Position());
    _draggable->GrowOnLift = true;
    _draggable->CanDrag = false;
    _draggable->CaptureSortingOrders();
}

// Where it is

Box AdventSceneSticker::DrawnRectAt(Vec2 position) const {
    return {_restOffset.min + position, _restOffset.max + position};
}

Box AdventSceneSticker::RestWorldRect() const { return DrawnRectAt(Vec2(_draggable->HomePosition())); }

void AdventSceneSticker::MarkPlaced(Vec3 position) { _draggable->SetHome(position); }

void AdventSceneSticker::MarkMoved(SceneObject& stackRoot) {
    if (_holder) return;
    const SceneObject& home = *Object().Parent();
    SceneObject& holder = SceneObject::Create("Moved-" + _id, &stackRoot);
    const Vec3 scale = home.Scale(), around = stackRoot.Scale();
    holder.SetPosition(home.Position());
    holder.SetLocalScale({scale.x / around.x, scale.y / around.y, 1});
    _stackGroup = holder.Add<SortingGroup>();
    _stackGroup->layer = "Content";
    _holder = holder;
    Object().SetParent(holder, true);
}

void AdventSceneSticker::SetStackOrder(int order) {
    if (_stackGroup) _stackGroup->order = order;
}

// Touches

void AdventSceneSticker::SetInteractive(bool isOn) {
    if (_collider) _collider->SetEnabled(isOn);
    _draggable->CanDrag = isOn;
}

void AdventSceneSticker::SetTapSize(Vec2 worldSize) {
    if (!_collider) return;
    const float grown = std::abs(Object().LocalScale().x) / std::max(_restScale, 0.0001f);
    const Vec2 middle = Vec2(Object().Position()) + _restOffset.Center() * grown;
    const Box wanted = Box::Around(middle, worldSize * grown);
    Box local;
    for (const Vec2 corner :
         {wanted.min, wanted.max, Vec2(wanted.min.x, wanted.max.y), Vec2(wanted.max.x, wanted.min.y)}) {
        local = local.Grown(Vec2(_collider->Object().ToLocal(corner)));
    }
    _collider->offset = local.Center();
    _collider->size = local.Size();
}

}  // namespace TC::World::Game::AdventCalendar
