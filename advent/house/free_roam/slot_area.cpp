/*
 * Receives what is let go over the house. Fit stores the house, its rooms and a wider drop area;
 * CanAccept judges a thing by the middle of what it draws; Accept shifts it into place, makes that
 * its home and raises Placed. Fit has to run before the first drop, since the other two rely on
 * the rectangles it stores.
 */
#include "advent/house/free_roam/slot_area.h"

#include "advent/house/finished/room_shell.h"
#include "advent/house/free_roam/movable.h"
#include "advent/presentation/camera/world_scale.h"
#include "advent/presentation/glide.h"
#include "advent/presentation/touch/draggable.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

static const Registered<AdventDecorationSlotArea> registered;

void AdventDecorationSlotArea::Describe(Fields& field) { FIELDS(field, _roomsRoot, _area, _margin, _settleSeconds); }

void AdventDecorationSlotArea::Fit(const Box& house) {
    _house = house;
    _dropArea = AdventDecoratePlacement::DropArea(house, _margin);
    // Emptied first, so that fitting again doesn't list rooms twice.
    _rooms.clear();
    if (_roomsRoot) {
        for (const auto* room : _roomsRoot->GetAllInChildren<AdventRoomShell>(true)) {
            _rooms.push_back(room->WorldRect());
        }
    }
    if (!_area) return;
    _area->isTrigger = true;
    _area->offset = Vec2(Object().ToLocal(_dropArea.Center()));
    // The drop area is in world units, while the collider's size is multiplied by the object's
    // scale, so that scale is divided out here.
    _area->size = _dropArea.Size() / AdventWorldScale::SizeFactor(Object().Scale());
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
    // Tested again, so a thing that may not lie here is left untouched even if the caller didn't
    // ask first.
    if (!CanAccept(item)) return;
    const auto movable = item.Get<IAdventHouseMovable>();
    const Vec3 from = item.Object().Position();
    const Vec2 place =
        AdventDecoratePlacement::ClampIntoRoom(_house, _rooms, movable->DrawnRectAt(Vec2(from)), Vec2(from));
    const Vec3 to(place, from.z);
    AdventGlide::To(item.Object(), to, _settleSeconds);
    // Home is the end of the slide, not the present position. Placed is raised while the slide may
    // still run, so listeners have to use the place they are given. The depth stays as it was.
    movable->MarkPlaced(to);
    Placed.Raise(*movable, place, AdventDecoratePlacement::Normalize(_house, place));
}

}  // namespace TC::World::Game::AdventCalendar
