#pragma once
#include <cstdint>

namespace Engine {

// A generator of random numbers whose sequence depends on its seed alone, on every platform.
class Random {
public:
    explicit Random(std::uint64_t seed = 0) : _state(seed) {}

    std::uint64_t Next();
    int Range(int from, int to);        // uniform in [from, to); `from` when that is empty
    float Range(float from, float to);  // uniform in [from, to]
    float Value() { return Range(0.f, 1.f); }

    // The one that the app shares. Seeded by the clock when the app starts, by tests with a number.
    static Random& Shared();

private:
    std::uint64_t _state;
};

}  // namespace Engine
