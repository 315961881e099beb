#include "engine/camera/camera_rig.h"
#include "tests/advent/house/house_visit.h"

namespace TC::World::Game::AdventCalendar {
namespace {

using namespace Engine;

TEST(Finale, Looks) {
    HouseVisit visit(24, HouseVisit::Days(23));
    visit.RunUntil("TaskActivity");
    visit.Run(1);
    visit.FollowHint();
    visit.Run(0.6f);
    visit.TapOn("Hud/Done");
    visit.RunUntil("Finale");
    for (int i = 0; i < 10; ++i) {
        visit.Run(i < 6 ? 0.55f : 1);
        visit.SavePicture("/tmp/w/roam/finale" + std::to_string(i) + ".png");
        std::cout << i << visit.State() << "\n";
    }
    visit.RunUntil("FreeRoam");
    visit.SavePicture("/tmp/w/roam/free.png");
    std::cout << visit.Problems();
}

}  // namespace
}  // namespace TC::World::Game::AdventCalendar
