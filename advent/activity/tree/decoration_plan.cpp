/*
 * Picks the decorations that can be hung up and finds each one's place in the tray by its rank in
 * the authored order.
 */
#include "advent/activity/tree/decoration_plan.h"

#include "advent/activity/lists.h"

using Engine::Ref;

namespace TC::World::Game::AdventCalendar::AdventDecorationPlan {

bool IsPlaceable(const Ref<AdventItem>& item) {
    return item && item->Kind() == AdventItemKind::Decoration && !IsBlank(item->Id());
}

// When an id occurs twice, the first item in the catalogue stays, as try_emplace doesn't
// overwrite.
std::map<std::string, Ref<AdventItem>, std::less<>> PlaceableById(const Items& catalogue) {
    std::map<std::string, Ref<AdventItem>, std::less<>> items;
    for (const Ref<AdventItem>& item : catalogue) {
        if (IsPlaceable(item)) items.try_emplace(item->Id(), item);
    }
    return items;
}

// Finds the first cell that ranks after the item: with the order a, b, c and the cells a, c, item
// b goes to index 1.
int TrayInsertIndex(const Items& order, const std::vector<std::string>& cellIds, std::string_view itemId) {
    const auto rank = [&](std::string_view id) {
        return std::ranges::find_if(order, [id](const Ref<AdventItem>& item) { return item && item->Id() == id; });
    };
    const auto comesAfter = [&, mine = rank(itemId)](const std::string& cell) { return rank(cell) > mine; };
    return int(std::ranges::find_if(cellIds, comesAfter) - cellIds.begin());
}

}  // namespace TC::World::Game::AdventCalendar::AdventDecorationPlan
