/*
 * Works out where a day's room goes and how large it becomes, leaving it to the caller to apply
 * the result to the scene.
 */
#include "advent/house/visit/activity_spawn.h"

#include "advent/presentation/camera/world_scale.h"
#include "advent/presentation/frame/region_layout.h"

namespace TC::World::Game::AdventCalendar::AdventActivitySpawn {

using namespace Engine;

Placement Place(const AdventHouseRegion& region, float worldScale, const SceneObject& parent, Vec3 templateScale) {
    const float scale = AdventRegionAnchor::SpawnScale(region.ActivityScale(), worldScale);
    // Only x and y come from the region; the depth is the parent's.
    return {Vec3(region.ActivityPosition(), parent.Position().z),
            AdventWorldScale::SpawnScale(templateScale, parent.Scale(), scale), scale};
}

}  // namespace TC::World::Game::AdventCalendar::AdventActivitySpawn
