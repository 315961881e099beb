/*
 * Gives one day's part of the house in the terms that the camera and the activity need. A collider
 * supplies the block, and two optional scene objects replace the defaults for the view's centre
 * and the activity's place. LayoutRect and ActivityScale take the parent object's scale out again,
 * so that their results hold for the layout, whatever its size in the world.
 */
#include "advent/presentation/frame/house_region.h"

#include "advent/presentation/camera/camera_fit.h"
#include "advent/presentation/camera/world_scale.h"
#include "advent/presentation/frame/house_grid.h"
#include "advent/presentation/frame/region_layout.h"
#include "advent/presentation/letterbox/region_letterbox.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

static const Registered<AdventHouseRegion> registered;

void AdventHouseRegion::Describe(Fields& field) {
    FIELDS(field, _dayNumber, _rect, _centre, _letterbox, _letterboxBlurred, _activity);
}

std::string AdventHouseRegion::RoomId() const { return AdventHouseGrid::RoomId(_dayNumber); }

Box AdventHouseRegion::WorldRect() const { return AdventCameraFit::WorldBounds(*_rect); }

Vec2 AdventHouseRegion::Centre() const { return _centre ? Vec2(_centre->Position()) : WorldRect().Center(); }

Vec2 AdventHouseRegion::ActivityPosition() const { return _activity ? Vec2(_activity->Position()) : Centre(); }

// With a parent factor of 0.5, a block 4.8 high in the world counts as 9.6 here, from which
// ActivityScale makes 9.6 / 7.68 = 1.25.
Box AdventHouseRegion::LayoutRect() const {
    const SceneObject* layout = Object().Parent();
    const float scale = layout ? AdventWorldScale::SizeFactor(layout->Scale()).y : 1;
    const Box rect = WorldRect();
    return {rect.min / scale, rect.max / scale};
}

float AdventHouseRegion::ActivityScale() const {
    if (!_activity) return AdventRegionAnchor::DefaultScale(LayoutRect());
    const SceneObject* layout = Object().Parent();
    return AdventRegionAnchor::RelativeScale(_activity->Scale().x, layout ? layout->Scale().x : 1);
}

}  // namespace TC::World::Game::AdventCalendar
