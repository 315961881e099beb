#pragma once
#include <string>
#include <vector>

#include "advent/presentation/frame/house_grid.h"
#include "advent/presentation/frame/house_region.h"
#include "engine/camera/camera_rooms.h"

// The camera has a room for each day, which lies where the day's region is.
namespace TC::World::Game::AdventCalendar::AdventHouseRoomSync {

std::vector<AdventHouseRoomSpec> Specs(const std::vector<Engine::Ref<AdventHouseRegion>>& regions);
// Gives the camera the rooms that are wanted, and tells in a line each what was different.
std::vector<std::string> Sync(Engine::CameraRooms& rooms, const std::vector<AdventHouseRoomSpec>& specs);

}  // namespace TC::World::Game::AdventCalendar::AdventHouseRoomSync
