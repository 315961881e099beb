#pragma once
#include <cstdint>
#include <utility>
#include <vector>

#include "engine/math/random.h"
#include "engine/math/vec.h"

// Which day is behind which window. An order lists the days by the slots in which they sit; the first slot comes first.
namespace TC::World::Game::AdventCalendar::AdventDoorOrder {

using Days = std::vector<int>;
using SlotPairs = std::vector<std::pair<int, int>>;  // the smaller index first

inline constexpr int NEIGHBOURS_PER_SLOT = 4;
inline constexpr int MAX_ATTEMPTS = 5000;

Days Aligned(int count);  // 1, 2, 3, ...
Days Permutation(int count, Engine::Random& random);

// A mixed order in which following days aren't neighbours, or as few as could be found: the same one for a seed.
Days Shuffle(std::uint64_t seed, const std::vector<Engine::Vec2>& slots);
SlotPairs Neighbours(const std::vector<Engine::Vec2>& slots);
int ConsecutiveNeighbours(const Days& order, const SlotPairs& neighbours);

bool IsValid(const Days& order, int count);  // each day once

}  // namespace TC::World::Game::AdventCalendar::AdventDoorOrder
