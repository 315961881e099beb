#include <malloc.h>

#include <algorithm>

#include "tests/advent/house/house_visit.h"

namespace TC::World::Game::AdventCalendar {

// Who goes in and out all day long doesn't fill the device. Films and voices that just play take some megabytes, too,
// so the least of several visits counts. Two stay at times; a house that is kept takes four and more.
TEST(House, LeavesMemoryAsItWas) {
    HouseVisit visit(5, HouseVisit::Days(23));
    const auto memoryAfter = [&visit](int visits) {
        for (; visits > 0; --visits) {
            visit.Reopen(5);
            visit.RunUntil("TaskActivity");
        }
        return double(mallinfo2().uordblks);
    };
    constexpr double Margin = 3e6;
    double usual = memoryAfter(10);
    for (int i = 0; i < 5; ++i) usual = std::min(usual, memoryAfter(1));
    double least = memoryAfter(20);
    for (int i = 0; i < 40 && least > usual + Margin; ++i) least = std::min(least, memoryAfter(1));
    EXPECT_LE(least, usual + Margin) << "some visits keep a room";
}

}  // namespace TC::World::Game::AdventCalendar
