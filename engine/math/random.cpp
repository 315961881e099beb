#include "engine/math/random.h"

namespace Engine {

// SplitMix64: small, fast, and good for any seed.
std::uint64_t Random::Next() {
    std::uint64_t z = (_state += 0x9e3779b97f4a7c15u);
    z = (z ^ (z >> 30)) * 0xbf58476d1ce4e5b9u;
    z = (z ^ (z >> 27)) * 0x94d049bb133111ebu;
    return z ^ (z >> 31);
}

int Random::Range(int from, int to) {
    if (to <= from) return from;
    const auto count = std::uint64_t(std::int64_t(to) - from);
    const std::uint64_t limit =
        ~std::uint64_t(0) - ~std::uint64_t(0) % count;  // above it some numbers would come more often
    std::uint64_t number = Next();
    while (number >= limit) number = Next();
    return int(from + std::int64_t(number % count));
}

float Random::Range(float from, float to) {
    const float part = float(Next() >> 40) / float((1 << 24) - 1);
    return from + (to - from) * part;
}

Random& Random::Shared() {
    static Random shared;
    return shared;
}

}  // namespace Engine
