/*
 * Looks up a picture's shift, takes the difference between two shifts and adds it to the object
 * that draws.
 */
#include "advent/rooms/items/frame_shifts.h"

#include "advent/rooms/items/house_item.h"
#include "engine/draw/drawable.h"

using namespace Engine;

namespace TC::World::Game::AdventCalendar::AdventFrameShifts {

Vec2 At(const std::vector<Vec2>& shifts, int index) {
    return index >= 0 && index < int(shifts.size()) ? shifts[index] : Vec2();
}

Vec2 Move(Vec2 shown, Vec2 next) { return next - shown; }

void Apply(Drawable* renderer, Vec2 delta) {
    if (!renderer || Dot(delta, delta) < 1e-10f) return;
    AdventHouseItem* item = renderer->Object().GetInParents<AdventHouseItem>();
    // An item's own picture goes through ShiftVisual, which moves the rest height along; otherwise
    // StopHop would put it back at the old height.
    if (item && item->Renderer() == renderer) {
        item->ShiftVisual(delta);
    } else {
        renderer->Object().SetLocalPosition(renderer->Object().LocalPosition() + Vec3(delta));
    }
}

}  // namespace TC::World::Game::AdventCalendar::AdventFrameShifts
