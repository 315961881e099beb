/*
 * Works out which day sits in which slot, either in plain order or mixed so that following days
 * lie apart. Shuffle finds the neighbouring slots once, then draws permutations from one seeded
 * generator and keeps the one with the fewest consecutive neighbours. Positions matter only for
 * finding neighbours; after that, slots are indices from 0 and days are numbers from 1.
 */
#include "advent/calendar/front/door_order.h"

#include <algorithm>
#include <cstdlib>
#include <limits>
#include <numeric>

namespace TC::World::Game::AdventCalendar::AdventDoorOrder {

using namespace Engine;

Days Aligned(int count) {
    Days order(std::size_t(std::max(count, 0)));
    std::iota(order.begin(), order.end(), 1);
    return order;
}

Days Permutation(int count, Random& random) {
    Days order = Aligned(count);
    // Swaps each place, from the last down, with one at or before it. Range has to leave out its
    // upper end, or the first swap could reach past the list.
    for (int i = count - 1; i > 0; --i) std::swap(order[std::size_t(i)], order[std::size_t(random.Range(0, i + 1))]);
    return order;
}

SlotPairs Neighbours(const std::vector<Vec2>& slots) {
    SlotPairs pairs;
    for (int slot = 0; slot < int(slots.size()); ++slot) {
        std::vector<int> others;
        for (int other = 0; other < int(slots.size()); ++other) {
            if (other != slot) others.push_back(other);
        }
        const auto distance = [&](int other) {
            const Vec2 way = slots[std::size_t(other)] - slots[std::size_t(slot)];
            return way.x * way.x + way.y * way.y;
        };
        // Stable, so that of equally distant slots the lower index wins and the same slots give
        // the same pairs.
        std::ranges::stable_sort(others, {}, distance);
        if (others.size() > NEIGHBOURS_PER_SLOT) others.resize(NEIGHBOURS_PER_SLOT);
        for (const int other : others) {
            // Smaller index first, so 2 with 5 and 5 with 2 count as one pair. A slot can still be
            // in more than four pairs, when others count it among their nearest.
            const std::pair<int, int> pair = std::minmax(slot, other);
            if (std::ranges::find(pairs, pair) == pairs.end()) pairs.push_back(pair);
        }
    }
    return pairs;
}

int ConsecutiveNeighbours(const Days& order, const SlotPairs& neighbours) {
    return int(std::ranges::count_if(neighbours, [&order](const auto& pair) {
        return std::abs(order[std::size_t(pair.first)] - order[std::size_t(pair.second)]) == 1;
    }));
}

Days Shuffle(std::uint64_t seed, const std::vector<Vec2>& slots) {
    const SlotPairs neighbours = Neighbours(slots);
    Random random(seed);
    Days best = Aligned(int(slots.size()));
    int fewest = std::numeric_limits<int>::max();
    for (int attempt = 0; attempt < MAX_ATTEMPTS && fewest > 0; ++attempt) {
        Days candidate = Permutation(int(slots.size()), random);
        const int count = ConsecutiveNeighbours(candidate, neighbours);
        // On a tie the earlier candidate stays; a count of 0 ends the loop.
        if (count >= fewest) continue;
        fewest = count;
        best = std::move(candidate);
    }
    return best;
}

bool IsValid(const Days& order, int count) { return std::ranges::is_permutation(order, Aligned(count)); }

}  // namespace TC::World::Game::AdventCalendar::AdventDoorOrder
