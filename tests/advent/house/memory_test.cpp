#include <malloc.h>

#include <algorithm>

#include "tests/advent/house/house_visit.h"

namespace TC::World::Game::AdventCalendar {

// Who goes in and out all day long doesn't fill the device. Films and voices that just play take some megabytes, too,
// so the least of several visits counts.
TEST(House, LeavesMemoryAsItWas) {
    HouseVisit visit(5, HouseVisit::Days(23));
    const auto memoryAfter = [&visit](int visits) {
        for (; visits > 0; --visits) {
            visit.Reopen(5);
            visit.RunUntil("TaskActivity");
        }
        return double(mallinfo2().uordblks);
    };
    double usual = memoryAfter(10);
    for (int i = 0; i < 5; ++i) usual = std::min(usual, memoryAfter(1));
    double least = memoryAfter(20);
    for (int i = 0; i < 40 && least > usual + 1e6; ++i) least = std::min(least, memoryAfter(1));
    EXPECT_LE(least, usual + 1e6) << "some visits keep a room";
}

}  // namespace TC::World::Game::AdventCalendar
