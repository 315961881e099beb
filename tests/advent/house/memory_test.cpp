#include <malloc.h>

#include "tests/advent/house/house_visit.h"

namespace TC::World::Game::AdventCalendar {

// Who goes in and out all day long doesn't fill the device.
TEST(House, LeavesMemoryAsItWas) {
    HouseVisit visit(5, HouseVisit::Days(23));
    const auto memoryAfter = [&visit](int visits) {
        for (; visits > 0; --visits) {
            visit.Reopen(5);
            visit.RunUntil("TaskActivity");
        }
        return double(mallinfo2().uordblks);
    };
    const double usual = memoryAfter(3);
    EXPECT_LE(memoryAfter(20), usual * 1.05);
}

}  // namespace TC::World::Game::AdventCalendar
