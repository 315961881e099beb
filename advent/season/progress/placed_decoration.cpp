/*
 * Keeps lists of placed things in order, the last one on top. Lists come in by value and go back
 * changed, so a caller has to store the result.
 */
#include "advent/season/progress/placed_decoration.h"

#include <algorithm>

#include "engine/scene/fields.h"

namespace TC::World::Core::Profiles {

void AdventPlacedDecoration::Describe(Engine::Fields& field) { FIELDS(field, itemId, x, y); }

void AdventPlacedDecorationListWrapper::Describe(Engine::Fields& field) { FIELDS(field, items); }

AdventPlacedDecoration::List AdventPlacedDecoration::PlacedLast(List items, const AdventPlacedDecoration& placed) {
    if (placed.itemId.empty()) return items;
    // Erasing before appending moves an id to the end: placing A in [A, B] gives [B, A], with A at
    // its new position.
    std::erase_if(items, [&](const auto& item) { return item.itemId == placed.itemId; });
    items.push_back(placed);
    return items;
}

AdventPlacedDecoration::List AdventPlacedDecoration::PlacedLastInHouse(List items, const AdventPlacedDecoration& placed,
                                                                       const std::vector<std::string>& droppedIds) {
    // This tidies the list even if the placed id is empty. What is placed is added afterwards, so
    // it stays even when its own id is among the dropped ones.
    std::erase_if(items, [&](const auto& item) {
        return IsRetiredToyId(item.itemId) || std::ranges::find(droppedIds, item.itemId) != droppedIds.end();
    });
    return PlacedLast(std::move(items), placed);
}

}  // namespace TC::World::Core::Profiles
