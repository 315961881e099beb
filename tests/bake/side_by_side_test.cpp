/*
 * Checks how many pieces of work fit a computer at once, and that running them side by side does
 * none twice and leaves none out.
 */
#include "tools/bake/side_by_side.h"

#include <gtest/gtest.h>

#include <atomic>
#include <vector>

namespace Bake {
namespace {

TEST(Room, HoldsNoMoreThanTheMemoryDoes) {
    constexpr Room Film{.cores = 0.5, .megabytes = 300};
    const struct {
        Room computer;
        std::size_t films;
    } cases[] = {
        {{.cores = 4, .megabytes = 16000}, 8},
        {{.cores = 4, .megabytes = 1250}, 4},
        {{.cores = 4, .megabytes = 100}, 1},
        {{.cores = 0, .megabytes = 0}, 1},  // it doesn't say
    };
    // The scarcer of the two decides: four cores take 8 films, but 1250 MB take 4. One is the
    // least.
    for (const auto& [computer, films] : cases) EXPECT_EQ(computer.HowMany(Film), films) << computer.megabytes;
    EXPECT_GT(Room::Free().megabytes, 0);
}

TEST(SideBySide, DoesEachPieceOfWorkOnce) {
    for (const std::size_t count : {0, 1, 100}) {
        std::vector<std::atomic<int>> done(count);
        SideBySide(count, {.cores = 0.1, .megabytes = 1}, [&](std::size_t i) { ++done[i]; });
        for (const std::atomic<int>& times : done) EXPECT_EQ(times, 1);
    }
}

}  // namespace
}  // namespace Bake
