#include "advent/house/free_roam/slot_area.h"

#include "advent/house/free_roam/placement.h"
#include "advent/house/free_roam/scene_sticker.h"
#include "advent/presentation/touch/draggable.h"
#include "engine/time/tween.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

static const Registered<AdventDecorationSlotArea> registered;

void AdventDecorationSlotArea::Describe(Fields& field) {
    field("_area", _area);
    field("_margin", _margin);
    field("_settleSeconds", _settleSeconds);
}

void AdventDecorationSlotArea::Fit(const Box& house, std::vector<Box> rooms) {
    _house = house;
    _rooms = std::move(rooms);
    _area->isTrigger = true;
    _area->offset = Vec2(Object().ToLocal(house.Center()));
    _area->size = house.Size() * (1 + 2 * _margin) / Object().Scale().x;
}

bool AdventDecorationSlotArea::CanAccept(AdventDraggable& item) {
    const AdventSceneSticker* sticker = item.Get<AdventSceneSticker>();
    if (!sticker || !_area->IsEnabled()) return false;
    return AdventDecoratePlacement::LandsInARoom(_rooms, sticker->DrawnRectAt(Vec2(item.Object().Position())));
}

void AdventDecorationSlotArea::Accept(AdventDraggable& item) {
    if (!CanAccept(item)) return;
    AdventSceneSticker& sticker = *item.Get<AdventSceneSticker>();
    const Vec3 from = item.Object().Position();
    const Vec2 to = AdventDecoratePlacement::ClampIntoRoom(_house, _rooms, sticker.DrawnRectAt(Vec2(from)), Vec2(from));
    sticker.MarkPlaced(Vec3(to, from.z));
    Placed.Raise(sticker, to, AdventDecoratePlacement::Normalize(_house, to));
    Tween::Position(&item.Object(), Vec3(to, from.z), _settleSeconds).Ease(Ease::OutQuad);
}

}  // namespace TC::World::Game::AdventCalendar
