/*
 * Turns the places of baubles into shares of the tree's box and back, with free functions that
 * keep no state. Entries is the way into a save: it drops unusable places, normalizes the rest and
 * keeps each bauble once. Restore is the way out; its places are still 0 to 1, so Denormalize has
 * to follow.
 */
#include "advent/house/tree/tree_save.h"

#include <cmath>

#include "advent/activity/tree/decoration_plan.h"
#include "advent/season/days/day_entry.h"
#include "engine/text/parse.h"

namespace TC::World::Game::AdventCalendar::AdventTreeSave {

using namespace Engine;
using Core::Profiles::AdventPlacedDecoration;

static bool IsFinite(Vec2 point) { return std::isfinite(point.x) && std::isfinite(point.y); }
// From 1 to 5, a value of 2 gives 0.25 and 7 is clamped to 1. A side without length gives the
// middle instead of a division by zero.
static float Part(float value, float min, float max) { return max > min ? Clamp01((value - min) / (max - min)) : 0.5f; }
static Vec2 Clamped(Vec2 part) { return {Clamp01(part.x), Clamp01(part.y)}; }

bool SavesOnDone(int storedDay, const std::optional<Saved>& placements) {
    // Tests whether there are placements, not whether the list has entries.
    return placements && storedDay == AdventDayEntry::NO_REWARD_DAY;
}

Vec2 Normalize(const Box& tree, Vec2 world) {
    return {Part(world.x, tree.min.x, tree.max.x), Part(world.y, tree.min.y, tree.max.y)};
}

// With a tree from 10 to 30 in x, 0.25 becomes 15; values outside 0 to 1 land on the edge.
Vec2 Denormalize(const Box& tree, Vec2 normalized) { return tree.min + tree.Size() * Clamped(normalized); }

Saved Entries(const std::vector<std::pair<std::string, Vec2>>& baubles, const Box& tree) {
    Saved entries;
    for (const auto& [id, place] : baubles) {
        if (!IsFinite(place)) continue;
        const Vec2 part = Normalize(tree, place);
        entries.push_back({id, part.x, part.y});
    }
    return Deduplicated(entries);
}

Saved Deduplicated(const Saved& saved) {
    Saved once;
    for (const AdventPlacedDecoration& entry : saved) {
        // Entries with a blank id are dropped.
        if (!Trimmed(entry.itemId).empty()) once = AdventPlacedDecoration::PlacedLast(std::move(once), entry);
    }
    return once;
}

std::vector<std::pair<Ref<AdventItem>, Vec2>> Restore(const Saved& saved, const Catalogue& catalogue) {
    const auto placeable = AdventDecorationPlan::PlaceableById(catalogue);
    std::vector<std::pair<Ref<AdventItem>, Vec2>> baubles;
    for (const AdventPlacedDecoration& entry : Deduplicated(saved)) {
        const auto item = placeable.find(entry.itemId);
        // Skips ids that the catalogue can't place, and places that are not finite numbers.
        if (item == placeable.end() || !IsFinite({entry.x, entry.y})) continue;
        baubles.emplace_back(item->second, Clamped({entry.x, entry.y}));
    }
    return baubles;
}

std::vector<std::string> IgnoredIds(const Saved& saved, const Catalogue& catalogue) {
    const auto restored = Restore(saved, catalogue);
    std::vector<std::string> ignored;
    for (const AdventPlacedDecoration& entry : Deduplicated(saved)) {
        const auto isRestored = [&](const auto& bauble) { return bauble.first->Id() == entry.itemId; };
        // An id is also listed when its item exists but its stored place was unusable.
        if (std::ranges::none_of(restored, isRestored)) ignored.push_back(entry.itemId);
    }
    return ignored;
}

}  // namespace TC::World::Game::AdventCalendar::AdventTreeSave
