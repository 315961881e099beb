#pragma once
#include <algorithm>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "advent/activity/lists.h"
#include "advent/house_entry_mode.h"
#include "engine/base/ref.h"

// Which collected things can be hung up, in which order the tray offers them, and which is drawn on top. What is
// collected is up to the season: an item here is anything with an Id() that knows whether it IsDecoration().
namespace TC::World::Game::AdventCalendar::AdventDecorationPlan {

template <class Item>
using Items = std::vector<Engine::Ref<Item>>;

inline constexpr int SORTING_ORDER = 12;          // in the whole house
inline constexpr int TASK_DAY_SORTING_ORDER = 9;  // in one day's room

template <class Item>
bool IsPlaceable(const Engine::Ref<Item>& item) {
    return item && item->IsDecoration() && !IsBlank(item->Id());
}

template <class Item>
std::map<std::string, Engine::Ref<Item>, std::less<>> PlaceableById(const Items<Item>& catalogue) {
    std::map<std::string, Engine::Ref<Item>, std::less<>> items;
    for (const Engine::Ref<Item>& item : catalogue) {
        if (IsPlaceable(item)) items.try_emplace(item->Id(), item);
    }
    return items;
}

// Where a new cell goes so that the tray keeps the authored order. Items that the order doesn't know come last.
template <class Item>
int TrayInsertIndex(const Items<Item>& order, const std::vector<std::string>& cellIds, std::string_view itemId) {
    const auto rank = [&](std::string_view id) {
        return std::ranges::find_if(order, [id](const Engine::Ref<Item>& item) { return item && item->Id() == id; });
    };
    const auto comesAfter = [&, mine = rank(itemId)](const std::string& cell) { return rank(cell) > mine; };
    return int(std::ranges::find_if(cellIds, comesAfter) - cellIds.begin());
}

// The stack, bottom first, with `top` at its end.
template <class T>
std::vector<Engine::Ref<T>> BringToTop(std::vector<Engine::Ref<T>> stack, const Engine::Ref<T>& top) {
    std::erase_if(stack, [&](const Engine::Ref<T>& thing) { return !thing || thing == top; });
    if (top) stack.push_back(top);
    return stack;
}
constexpr int StackSortingOrder(int stackIndex) { return std::max(stackIndex, 0); }

constexpr int SortingOrder(AdventHouseEntryMode mode) {
    return mode == AdventHouseEntryMode::Region ? TASK_DAY_SORTING_ORDER : SORTING_ORDER;
}

}  // namespace TC::World::Game::AdventCalendar::AdventDecorationPlan
