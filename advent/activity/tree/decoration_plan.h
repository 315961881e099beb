#pragma once
#include <algorithm>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "advent/season/house_entry_mode.h"
#include "advent/season/item.h"
#include "engine/scene/ref.h"

// Which collected things can be hung up, in which order the tray offers them, and which is drawn on top.
namespace TC::World::Game::AdventCalendar::AdventDecorationPlan {

using Items = std::vector<Engine::Ref<AdventItem>>;

inline constexpr int SORTING_ORDER = 12;          // in the whole house
inline constexpr int TASK_DAY_SORTING_ORDER = 9;  // in one day's room

bool IsPlaceable(const Engine::Ref<AdventItem>& item);
std::map<std::string, Engine::Ref<AdventItem>, std::less<>> PlaceableById(const Items& catalogue);

// Where a new cell goes so that the tray keeps the authored order. Items that the order doesn't know come last.
int TrayInsertIndex(const Items& order, const std::vector<std::string>& cellIds, std::string_view itemId);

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
