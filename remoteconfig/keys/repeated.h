#pragma once
#include <map>
#include <utility>
#include <vector>

namespace TC::World::RemoteConfig {

// The items that are there more than once, each with its count, in the order in which they first appear.
template <class T>
std::vector<std::pair<T, int>> Repeated(const std::vector<T>& items) {
    std::map<T, int> counts;
    for (const T& item : items) ++counts[item];
    std::vector<std::pair<T, int>> repeated;
    for (const T& item : items) {
        if (const int count = std::exchange(counts[item], 0); count > 1) repeated.emplace_back(item, count);
    }
    return repeated;
}

}  // namespace TC::World::RemoteConfig
