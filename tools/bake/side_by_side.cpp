/*
 * Spreads numbered pieces of work over threads, as many as cores and free memory allow. The
 * threads share one counter and take the next number from it when they are done with the last.
 */
#include "tools/bake/side_by_side.h"

#include <algorithm>
#include <atomic>
#include <fstream>
#include <string>
#include <thread>
#include <vector>

namespace Bake {

// When the memory can't be read it stays 0, which HowMany turns into one piece at a time.
Room Room::Free() {
    std::ifstream memory("/proc/meminfo");
    double kilobytes = 0;
    for (std::string name; memory >> name && name != "MemAvailable:";) memory.ignore(100, '\n');
    memory >> kilobytes;
    return {double(std::thread::hardware_concurrency()), kilobytes / 1024};
}

// With 8 cores and 6000 megabytes, pieces of 1 core and 2000 megabytes fit min(8, 3) = 3 times.
std::size_t Room::HowMany(const Room& each) const {
    return std::size_t(std::max(std::min(cores / each.cores, megabytes / each.megabytes), 1.));
}

void SideBySide(std::size_t count, const Room& each, const std::function<void(std::size_t)>& work) {
    std::atomic<std::size_t> next = 0;
    const auto run = [&] {
        for (std::size_t i; (i = next++) < count;) work(i);
    };
    // Declared after what the threads use, so it is destroyed first and joins them: the function
    // returns only when all work is done.
    std::vector<std::jthread> others;
    // One fewer than fit, as the calling thread works too.
    for (std::size_t i = std::min(Room::Free().HowMany(each), count); i > 1; --i) others.emplace_back(run);
    run();
}

}  // namespace Bake
