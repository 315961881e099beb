/*
 * Draws, removes and shuffles items with the engine's shared random source.
 */
#pragma once
#include <stdexcept>
#include <utility>
#include <vector>

#include "engine/math/random.h"

// Picks from lists by chance: everything that the games draw goes through here.
struct ListExtensions {
    template <class T>
    static const T& RandomItem(const std::vector<T>& list) {
        // Has to come first: RandomIndex gives 0 for an empty list, and there is no item 0.
        if (list.empty()) throw std::out_of_range("Cannot select a random item from an empty list");
        return list[RandomIndex(list)];
    }

    template <class T>
    static T RemoveRandom(std::vector<T>& list) {
        if (list.empty()) throw std::out_of_range("Cannot remove a random item from an empty list");
        const auto place = list.begin() + std::ptrdiff_t(RandomIndex(list));
        // The item is moved out before its place is erased; the others keep their order.
        T item = std::move(*place);
        list.erase(place);
        return item;
    }

    template <class T>
    static void Shuffle(std::vector<T>& list) {
        // Fills the list from its end. With three items, Range(0, 3) picks from 0 to 2 and count
        // drops to 2, the place to swap with; then Range(0, 2) settles place 1. An item may be
        // swapped with itself.
        for (int count = int(list.size()); count > 1;) {
            const int picked = Engine::Random::Shared().Range(0, count--);
            std::swap(list[std::size_t(picked)], list[std::size_t(count)]);
        }
    }

    template <class T>
    static std::size_t RandomIndex(const std::vector<T>& list) {  // 0 for an empty list
        return std::size_t(Engine::Random::Shared().Range(0, int(list.size())));
    }
};
