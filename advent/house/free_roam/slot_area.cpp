#include "advent/house/free_roam/slot_area.h"

#include <algorithm>
#include <cmath>

#include "advent/house/finished/room_shell.h"
#include "advent/house/free_roam/movable.h"
#include "advent/presentation/touch/draggable.h"
#include "engine/time/tween.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

static const Registered<AdventDecorationSlotArea> registered;

static constexpr float smallest = 0.0001f;

void AdventDecorationSlotArea::Describe(Fields& field) {
    field("_roomsRoot", _roomsRoot);
    field("_area", _area);
    field("_margin", _margin);
    field("_settleSeconds", _settleSeconds);
}

void AdventDecorationSlotArea::Fit(const Box& house) {
    _house = house;
    _dropArea = AdventDecoratePlacement::DropArea(house, _margin);
    _rooms.clear();
    if (_roomsRoot) {
        for (const auto* room : _roomsRoot->GetAllInChildren<AdventRoomShell>(true)) {
            _rooms.push_back(room->WorldRect());
        }
    }
    if (!_area) return;
    const Vec2 size = _dropArea.Size(), scale(Object().Scale());
    _area->isTrigger = true;
    _area->offset = Vec2(Object().ToLocal(_dropArea.Center()));
    _area->size = {size.x / std::max(std::abs(scale.x), smallest), size.y / std::max(std::abs(scale.y), smallest)};
}

void AdventDecorationSlotArea::SetAccepting(bool isAccepting) {
    if (_area) _area->SetEnabled(isAccepting);
}

bool AdventDecorationSlotArea::CanAccept(AdventDraggable& item) {
    const auto movable = item.Get<IAdventHouseMovable>();
    if (!movable || !IsAccepting()) return false;
    return AdventDecoratePlacement::LandsInARoom(_rooms, movable->DrawnRectAt(Vec2(item.Object().Position())));
}

void AdventDecorationSlotArea::Accept(AdventDraggable& item) {
    if (!CanAccept(item)) return;
    const auto movable = item.Get<IAdventHouseMovable>();
    const Vec3 from = item.Object().Position();
    const Vec2 place =
        AdventDecoratePlacement::ClampIntoRoom(_house, _rooms, movable->DrawnRectAt(Vec2(from)), Vec2(from));
    const Vec3 to(place, from.z);
    if (Distance(from, to) > smallest && _settleSeconds > 0) {
        Tween::Position(&item.Object(), to, _settleSeconds).Ease(Ease::OutQuad);
    } else {
        item.Object().SetPosition(to);
    }
    movable->MarkPlaced(to);
    Placed.Raise(*movable, place, AdventDecoratePlacement::Normalize(_house, place));
}

}  // namespace TC::World::Game::AdventCalendar
