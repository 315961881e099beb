#pragma once
#include <string>
#include <vector>

#include "advent/house_entry_mode.h"
#include "advent/season/progress/placed_decoration.h"
#include "engine/math/vec.h"

namespace TC::World::Game::AdventCalendar {

// A saved move that is made again: where the thing lies, as a part of the house.
struct AdventHouseObjectRestore {
    std::string Id;
    Engine::Vec2 Normalized;

    std::string ToString() const;
    bool operator==(const AdventHouseObjectRestore&) const = default;
};

// What the child has moved on earlier visits lies there again in the whole house; a day's room looks as it was made.
namespace AdventHouseMoveRules {

using Moves = Core::Profiles::AdventPlacedDecoration::List;
using Ids = std::vector<std::string>;

constexpr bool AppliesSavedMoves(AdventHouseEntryMode mode) { return mode == AdventHouseEntryMode::FreeRoam; }
Moves MovesToApply(Moves saved, AdventHouseEntryMode mode);

// The last move of each known sticker, bottom first: what was moved last lies on top.
std::vector<AdventHouseObjectRestore> Stack(const Moves& saved, const Ids& stickerIds);
Ids IgnoredIds(const Moves& saved, const Ids& stickerIds);  // of which nothing is seen on this visit

}  // namespace AdventHouseMoveRules
}  // namespace TC::World::Game::AdventCalendar
