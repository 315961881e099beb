/*
 * Turns the moves saved in the profile into what is laid out again in the house. MovesToApply lets
 * them through in free roam and gives an empty list otherwise, Stack filters and orders them, and
 * IgnoredIds runs Stack itself to find the ids that came to nothing. Results depend on the
 * arguments alone.
 */
#include "advent/house/free_roam/house_move_rules.h"

#include <cmath>

#include "advent/house/free_roam/sticker_rules.h"
#include "engine/math/contains.h"
#include "engine/text/format.h"
#include "engine/text/parse.h"

namespace TC::World::Game::AdventCalendar {

using Core::Profiles::AdventPlacedDecoration;
using Engine::Clamp01;
using Engine::Contains;

std::string AdventHouseObjectRestore::ToString() const {
    return Engine::Format("{0} at ({1:F3}, {2:F3})", Id.empty() ? "nothing" : Id, Normalized.x, Normalized.y);
}

namespace AdventHouseMoveRules {

Moves MovesToApply(Moves saved, AdventHouseEntryMode mode) {
    return AppliesSavedMoves(mode) ? std::move(saved) : Moves();
}

std::vector<AdventHouseObjectRestore> Stack(const Moves& saved, const Ids& stickerIds) {
    Moves latest;
    for (const AdventPlacedDecoration& move : saved) {
        // An unusable move is skipped, not taken as the latest: if a sticker has a good move and
        // then one with x as NaN, the good one still counts. Finite places outside the house are
        // kept and clamped below.
        const bool isUsable = AdventSceneStickerRules::IsStickerId(move.itemId) && Contains(stickerIds, move.itemId) &&
                              std::isfinite(move.x) && std::isfinite(move.y);
        if (isUsable) latest = AdventPlacedDecoration::PlacedLast(std::move(latest), move);
    }
    std::vector<AdventHouseObjectRestore> stack;
    for (const AdventPlacedDecoration& move : latest)
        stack.push_back({move.itemId, {Clamp01(move.x), Clamp01(move.y)}});
    return stack;
}

Ids IgnoredIds(const Moves& saved, const Ids& stickerIds) {
    Ids shown, ignored;
    for (const AdventHouseObjectRestore& restore : Stack(saved, stickerIds)) shown.push_back(restore.Id);
    for (const AdventPlacedDecoration& move : saved) {
        const std::string& id = move.itemId;
        // Blank ids are passed over, and an id that was ignored several times is named once.
        if (!Engine::Trimmed(id).empty() && !Contains(shown, id) && !Contains(ignored, id)) ignored.push_back(id);
    }
    return ignored;
}

}  // namespace AdventHouseMoveRules
}  // namespace TC::World::Game::AdventCalendar
