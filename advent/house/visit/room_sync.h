#pragma once
#include <string>
#include <vector>

#include "advent/presentation/frame/house_grid.h"
#include "advent/presentation/frame/house_region.h"
#include "engine/camera/camera_rooms.h"

// The camera has a room for each day, which lies where the day's region is.
namespace TC::World::Game::AdventCalendar {
namespace AdventHouseRoomSync {

inline constexpr float TOLERANCE = 0.001f;  // units: less is the same place

std::vector<AdventHouseRoomSpec> Specs(const std::vector<Engine::Ref<AdventHouseRegion>>& regions);
// Gives the camera the rooms that are wanted, and tells in a line each what was different.
std::vector<std::string> Sync(Engine::CameraRooms& rooms, const std::vector<AdventHouseRoomSpec>& specs);

}  // namespace AdventHouseRoomSync

// On the object that holds the regions: gives the camera its rooms as the house comes to life, so that a text says only
// once where a day lies.
class AdventHouseRegionAuthoring : public Engine::Component {
public:
    static constexpr int Order = -13000;  // before the rooms are looked at, after the whole house was fitted

    // In place of those that there were.
    static void WriteRooms(Engine::CameraRooms& rooms, const std::vector<AdventHouseRoomSpec>& specs);
    float RegionHeight() const;  // of every block, so that everybody in the house is equally tall

    void Describe(Engine::Fields& field) override;
    void OnCreated() override;

private:
    Engine::Ref<Engine::CameraRooms> _rooms;
    float _regionHeight = 9.6f;
};

}  // namespace TC::World::Game::AdventCalendar
