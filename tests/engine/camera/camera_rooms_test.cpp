/*
 * Walks a camera through two rooms and out again, comparing the view and the record of arrivals
 * after the steps. A room sets the size of the view and bounds its centre. Arrivals are told as
 * "before to now", with -1 for no room, and the record is emptied with std::exchange so that the
 * next check sees new entries alone.
 */
#include "engine/camera/camera_rooms.h"

#include "tests/test_app.h"

using namespace Engine;

TEST(CameraRooms, AreEnteredAndLeft) {
    TestApp app(R"({ "children": { "Camera": { "position": [0, 0, -10], "Camera": { "size": 20 },
        "CameraRig": { "bounds": { "left": -40, "right": 40, "bottom": -20, "top": 20 } },
        "CameraRooms": { "restoreSeconds": 0.5, "rooms": [
            { "id": "attic", "center": [10, 5], "size": [16, 12] }, { "id": "cellar", "center": [-20, -10], "size": [32, 9] } ] }
        } } })");
    auto& rooms = app.Get<CameraRooms>("Camera");
    auto& rig = app.Get<CameraRig>("Camera");
    std::string told;
    rooms.Event_Arrived.Add(Callback<int, int>(
        &app, [&](int now, int before) { told += std::to_string(before) + " to " + std::to_string(now) + "; "; }));
    const auto expectView = [&](float halfHeight, Vec2 center) {
        EXPECT_NEAR(rig.HalfHeight(), halfHeight, 1e-3f);
        EXPECT_LT(Distance(rig.Center(), center), 1e-3f) << rig.Center().x << " " << rig.Center().y;
    };

    EXPECT_EQ(rooms.Find("garden"), CameraRooms::None);
    rooms.Enter(rooms.Find("attic"), true);
    // A width of 16 allows a half height of 4.5, the height of 12 would allow 6, and the smaller
    // one is taken so that the view stays inside the room.
    expectView(4.5f, {10, 5});  // as wide as the room
    rig.MoveTo({30, 30});
    // The attic reaches up to 5 + 6 = 11, less 4.5 for half the view. Sideways the view fills the
    // room, so x can't move.
    expectView(4.5f, {10, 6.5f});
    rooms.Enter(0);
    // Entering the current room again tells nothing without the flags, but with both set it
    // repeats the arrival as "0 to 0".
    rooms.Enter(0, true, true);
    EXPECT_EQ(std::exchange(told, ""), "-1 to 0; 0 to 0; ");

    rooms.Enter(1);
    app.Run(0.3f);
    EXPECT_EQ(told, "");
    app.Run(0.5f);
    expectView(4.5f, {-20, -10});
    EXPECT_EQ(std::exchange(told, ""), "0 to 1; ");

    rooms.Leave();
    app.Run(0.6f);
    // Half a view is now 35.556 wide, so the bound at -40 holds the centre at -4.444, the nearest
    // place to the cellar.
    expectView(20, {-4.444f, 0});
    EXPECT_EQ(std::exchange(told, ""), "1 to -1; ");

    rooms.restoresHome = false;
    rooms.Enter(0, true);
    rooms.Leave();
    // Without the return home, leaving moves nothing and tells no arrival at -1.
    expectView(4.5f, {10, 5});
    EXPECT_EQ(told, "-1 to 0; ");
}
