#pragma once
#include <vector>

#include "advent/season/item.h"
#include "advent/season/progress/placed_decoration.h"
#include "engine/math/box.h"
#include "engine/scene/ref.h"

// How the child's own tree is saved: each bauble by the middle of what it draws, 0 to 1 across the tree.
namespace TC::World::Game::AdventCalendar::AdventTreeSave {

using Saved = Core::Profiles::AdventPlacedDecoration::List;

Engine::Vec2 Normalize(const Engine::Box& tree, Engine::Vec2 world);
Engine::Vec2 Denormalize(const Engine::Box& tree, Engine::Vec2 normalized);
Saved Entries(const std::vector<std::pair<std::string, Engine::Vec2>>& baubles, const Engine::Box& tree);
// What of it can still be hung up, each bauble once.
std::vector<std::pair<Engine::Ref<AdventItem>, Engine::Vec2>> Restore(
    const Saved& saved, const std::vector<Engine::Ref<AdventItem>>& catalogue);

}  // namespace TC::World::Game::AdventCalendar::AdventTreeSave
