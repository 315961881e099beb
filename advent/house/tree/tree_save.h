#pragma once
#include <optional>
#include <string>
#include <vector>

#include "advent/season/item.h"
#include "advent/season/progress/placed_decoration.h"
#include "engine/base/ref.h"
#include "engine/math/box.h"

// How the child's own tree is saved: each bauble by the middle of what it draws, 0 to 1 across the tree.
namespace TC::World::Game::AdventCalendar::AdventTreeSave {

using Saved = Core::Profiles::AdventPlacedDecoration::List;
using Catalogue = std::vector<Engine::Ref<AdventItem>>;

// A tree without a bauble is saved too: the child wants it bare.
bool SavesOnDone(int storedDay, const std::optional<Saved>& placements);

Engine::Vec2 Normalize(const Engine::Box& tree, Engine::Vec2 world);
Engine::Vec2 Denormalize(const Engine::Box& tree, Engine::Vec2 normalized);

Saved Entries(const std::vector<std::pair<std::string, Engine::Vec2>>& baubles, const Engine::Box& tree);
Saved Deduplicated(const Saved& saved);  // each bauble once, as it was hung up last
// What of it can still be hung up, and what can't.
std::vector<std::pair<Engine::Ref<AdventItem>, Engine::Vec2>> Restore(const Saved& saved, const Catalogue& catalogue);
std::vector<std::string> IgnoredIds(const Saved& saved, const Catalogue& catalogue);

}  // namespace TC::World::Game::AdventCalendar::AdventTreeSave
