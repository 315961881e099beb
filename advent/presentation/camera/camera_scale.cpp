/*
 * Holds a scene's scale and zoom limit and hands them out only within a usable range. On creation
 * it compares the scale with the one the layout was made for and logs a warning if they differ; it
 * rescales nothing itself.
 */
#include "advent/presentation/camera/camera_scale.h"

#include <algorithm>

#include "advent/presentation/camera/world_scale.h"
#include "engine/base/log.h"
#include "engine/scene/scenes.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

static const Registered<AdventCameraScale> registered;

void AdventCameraScale::Describe(Fields& field) { FIELDS(field, _worldScale, _appliedWorldScale, _maxZoomIn); }

void AdventCameraScale::OnCreated() {
    if (IsApplied()) return;
    Log::Warning(this, "[Advent] {0}: world scale {1:0.###} but the layout was made for {2:0.###}",
                 Object().GetScene().Name(), _worldScale, _appliedWorldScale);
}

float AdventCameraScale::WorldScale() const { return AdventWorldScale::Sanitize(_worldScale); }

// A limit below 1 would make the closest view larger than the whole one.
float AdventCameraScale::MaxZoomIn() const { return std::max(_maxZoomIn, 1.f); }

bool AdventCameraScale::IsApplied() const {
    return AdventWorldScale::IsOne(AdventWorldScale::Ratio(_worldScale, _appliedWorldScale));
}

}  // namespace TC::World::Game::AdventCalendar
