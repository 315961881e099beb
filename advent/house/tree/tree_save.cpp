#include "advent/house/tree/tree_save.h"

#include <cmath>

#include "advent/activity/tree/decoration_plan.h"

namespace TC::World::Game::AdventCalendar::AdventTreeSave {

using namespace Engine;
using Core::Profiles::AdventPlacedDecoration;

static bool IsFinite(Vec2 point) { return std::isfinite(point.x) && std::isfinite(point.y); }
static float Part(float value, float min, float max) { return max > min ? Clamp01((value - min) / (max - min)) : 0.5f; }
static Vec2 Clamped(Vec2 part) { return {Clamp01(part.x), Clamp01(part.y)}; }

Vec2 Normalize(const Box& tree, Vec2 world) {
    return {Part(world.x, tree.min.x, tree.max.x), Part(world.y, tree.min.y, tree.max.y)};
}

Vec2 Denormalize(const Box& tree, Vec2 normalized) { return tree.min + tree.Size() * Clamped(normalized); }

Saved Entries(const std::vector<std::pair<std::string, Vec2>>& baubles, const Box& tree) {
    Saved entries;
    for (const auto& [id, place] : baubles) {
        if (id.empty() || !IsFinite(place)) continue;
        const Vec2 part = Normalize(tree, place);
        entries = AdventPlacedDecoration::PlacedLast(std::move(entries), {id, part.x, part.y});
    }
    return entries;
}

std::vector<std::pair<Ref<AdventItem>, Vec2>> Restore(const Saved& saved,
                                                      const std::vector<Ref<AdventItem>>& catalogue) {
    Saved once;
    for (const AdventPlacedDecoration& entry : saved) once = AdventPlacedDecoration::PlacedLast(std::move(once), entry);
    const auto placeable = AdventDecorationPlan::PlaceableById(catalogue);
    std::vector<std::pair<Ref<AdventItem>, Vec2>> baubles;
    for (const AdventPlacedDecoration& entry : once) {
        const auto item = placeable.find(entry.itemId);
        if (item != placeable.end() && IsFinite({entry.x, entry.y})) {
            baubles.emplace_back(item->second, Clamped({entry.x, entry.y}));
        }
    }
    return baubles;
}

}  // namespace TC::World::Game::AdventCalendar::AdventTreeSave
