#pragma once
#include <cstddef>
#include <functional>

namespace Bake {

// What a computer has to give, or what a piece of work takes of it.
struct Room {
    double cores, megabytes;

    static Room Free();                           // here, beside all that runs now
    std::size_t HowMany(const Room& each) const;  // fit in; at least one, as the work has to be done
};

// Does work(0) to work(count - 1), as many at once as there is room for.
void SideBySide(std::size_t count, const Room& each, const std::function<void(std::size_t)>& work);

}  // namespace Bake
