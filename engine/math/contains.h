/*
 * Tells by a linear search whether a vector holds an item.
 */
#pragma once
#include <algorithm>
#include <vector>

namespace Engine {

template <class T, class Item>
bool Contains(const std::vector<T>& list, const Item& item) {
    return std::ranges::find(list, item) != list.end();
}

}  // namespace Engine
