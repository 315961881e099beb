/*
 * Keeps the list of camera rooms in line with the regions of the house. Specs turns the regions
 * into one wanted room for each day, and Sync brings an existing list up to them and tells what
 * differed. The authoring component uses both when it is created, but only to fill a list that is
 * still empty.
 */
#include "advent/house/visit/room_sync.h"

#include <algorithm>
#include <cmath>

#include "advent/presentation/frame/region_layout.h"
#include "engine/text/format.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

// Centre and size have to agree on both axes, so a room that kept its place but grew does not
// match.
static bool Matches(const Box& a, const Box& b) {
    const Vec2 aside = a.Center() - b.Center(), larger = a.Size() - b.Size();
    return std::max({std::abs(aside.x), std::abs(aside.y), std::abs(larger.x), std::abs(larger.y)}) <=
           AdventHouseRoomSync::TOLERANCE;
}

static std::string Describe(const Box& area) {
    const Vec2 center = area.Center(), size = area.Size();
    return Format("({0:0.###}, {1:0.###} {2:0.###}×{3:0.###})", center.x, center.y, size.x, size.y);
}

std::vector<AdventHouseRoomSpec> AdventHouseRoomSync::Specs(const std::vector<Ref<AdventHouseRegion>>& regions) {
    std::vector<std::pair<int, Box>> areas;
    for (const auto& region : regions) {
        const auto isSameDay = [&](const auto& known) { return region && known.first == region->DayNumber(); };
        // The first region of a day decides the area; later ones with the same day, and null
        // references, are skipped.
        if (!region || std::ranges::any_of(areas, isSameDay)) continue;
        areas.emplace_back(region->DayNumber(), region->WorldRect());
    }
    return AdventHouseGrid::RoomSpecs(areas);
}

// Adds missing rooms and corrects those that differ, but only reports rooms without a region and
// leaves them in place. An empty result means that nothing differed.
std::vector<std::string> AdventHouseRoomSync::Sync(CameraRooms& rooms, const std::vector<AdventHouseRoomSpec>& specs) {
    std::vector<std::string> lines;
    for (const AdventHouseRoomSpec& spec : specs) {
        const int index = rooms.Find(spec.Id);
        if (index == CameraRooms::None) {
            lines.push_back(Format("{0} missing (block {1})", spec.Id, Describe(spec.Area)));
            rooms.rooms.push_back({spec.Id, spec.Area.Center(), spec.Area.Size()});
            continue;
        }
        CameraRooms::Room& room = rooms.rooms[std::size_t(index)];
        if (Matches(room.Area(), spec.Area)) continue;
        // Written before the room is changed, or the old area would be lost from the line.
        lines.push_back(Format("{0} {1} → {2}", spec.Id, Describe(room.Area()), Describe(spec.Area)));
        room.center = spec.Area.Center();
        room.size = spec.Area.Size();
    }
    for (const CameraRooms::Room& room : rooms.rooms) {
        if (std::ranges::find(specs, room.id, &AdventHouseRoomSpec::Id) == specs.end()) {
            lines.push_back((room.id.empty() ? "(no id)" : room.id) + " has no region");
        }
    }
    return lines;
}

static const Registered<AdventHouseRegionAuthoring> registered;

void AdventHouseRegionAuthoring::Describe(Fields& field) { FIELDS(field, _rooms, _regionHeight); }

void AdventHouseRegionAuthoring::OnCreated() {
    std::vector<Ref<AdventHouseRegion>> regions;
    for (AdventHouseRegion* region : Object().GetAllInChildren<AdventHouseRegion>()) regions.emplace_back(region);
    // Rooms that are already there are kept as they are, even if they differ from the regions.
    if (_rooms->rooms.empty()) WriteRooms(*_rooms, AdventHouseRoomSync::Specs(regions));
}

void AdventHouseRegionAuthoring::WriteRooms(CameraRooms& rooms, const std::vector<AdventHouseRoomSpec>& specs) {
    // With the list emptied first, Sync adds the rooms in the order of the specs, and no old room
    // is left over.
    rooms.rooms.clear();
    AdventHouseRoomSync::Sync(rooms, specs);
}

float AdventHouseRegionAuthoring::RegionHeight() const { return AdventRegionHeight::Sanitize(_regionHeight); }

}  // namespace TC::World::Game::AdventCalendar
