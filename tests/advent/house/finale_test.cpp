/*
 * Plays the last day through to its finale and watches the camera pull out from the room to the
 * open house. Each test builds its own visit, which has already solved the room and stands at the
 * start of the finale. From there a test lets time pass, changes the screen or leaves, and
 * compares the camera rig with the fit that the building's camera setup works out.
 */
#include "advent/presentation/camera/house_camera_setup.h"
#include "engine/camera/camera_rig.h"
#include "engine/camera/camera_rooms.h"
#include "engine/draw/screen.h"
#include "tests/advent/house/house_visit.h"

namespace TC::World::Game::AdventCalendar {
namespace {

using namespace Engine;

class LastDay : public HouseVisit {
public:
    // Days 1 to 23 are done before, so solving this room completes the calendar. The steps must
    // keep this order, as a room can be solved only once its activity runs.
    LastDay() : HouseVisit(24, Days(23)) {
        RunUntil("TaskActivity");
        Run(1);
        Solve();
        RunUntil("Finale");
    }
    const CameraRig& Rig() { return *In("Camera").Get<CameraRig>(); }
    const AdventHouseCameraSetup& HouseFit() { return *House().Building().CameraSetup; }
};

TEST(Finale, LeadsIntoTheOpenHouse) {
    LastDay visit;
    EXPECT_TRUE(visit.Progress().houseUnlocked());  // whatever happens now
    const float room = visit.Rig().HalfHeight();
    visit.Run(1.5f);
    // Halfway the view must be clearly wider than the room and still short of the house, which
    // rules out both a camera that stands still and one that jumps.
    EXPECT_GT(visit.Rig().HalfHeight(), 2 * room);
    EXPECT_LT(visit.Rig().HalfHeight(), visit.HouseFit().HouseFitHalfHeight());

    visit.RunUntil("FreeRoam");
    EXPECT_NEAR(visit.Rig().HalfHeight(), visit.HouseFit().HouseFitHalfHeight(), 0.001f);
    EXPECT_EQ(visit.Rig().bounds, visit.HouseFit().HouseBoundaries());
    EXPECT_EQ(visit.House().Building().Rooms->restoreSeconds, 0.7f);
    EXPECT_EQ(visit.Problems(), "");
}

TEST(Finale, FitsTheHouseToAScreenThatChanges) {
    LastDay visit;
    visit.Run(2);
    // The screen changes while the camera is already moving, so a fit worked out at the start no
    // longer holds. The finale has to end on the fit for the new shape.
    Screen::Set({1024, 768}, 160, {{0, 0}, {1024, 768}});
    visit.RunUntil("FreeRoam");
    EXPECT_FALSE(visit.HouseFit().IsFitStale());
    EXPECT_NEAR(visit.Rig().HalfHeight(), visit.HouseFit().HouseFitHalfHeight(), 0.001f);
}

// Who leaves in the middle finds the house open.
TEST(Finale, CanBeLeftAtAnyMoment) {
    LastDay visit;
    visit.Run(1);
    visit.House().GoToReturnToCalendar();
    visit.Run(2);
    EXPECT_TRUE(visit.HasClosed());
    EXPECT_TRUE(visit.HasLogged("before the whole house was restored"));
    // The visit was broken off after one second, yet the house opens, because the unlocking is
    // saved as soon as the finale begins.
    visit.Reopen(HouseVisit::WholeHouse);
    visit.RunUntil("FreeRoam");
}

}  // namespace
}  // namespace TC::World::Game::AdventCalendar
