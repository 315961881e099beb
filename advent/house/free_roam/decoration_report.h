/*
 * Declares functions that build log text about the stickers in the house: what a restore did, how
 * the stack lies and how large the touch areas are.
 */
#pragma once
#include <string>
#include <vector>

#include "advent/house/free_roam/house_move_rules.h"
#include "engine/math/box.h"

namespace TC::World::Game::AdventCalendar {

// Named here without their headers, which is enough for the references below.
class AdventDecorationSet;
class AdventInteractionSettings;

// What developers read about the things in the house.
namespace AdventDecorationReport {

std::string Restored(const AdventDecorationSet& set, const std::vector<std::string>& applied,
                     const AdventHouseMoveRules::Moves& saved, const std::vector<std::string>& stickerIds);
std::string Stack(const AdventDecorationSet& set);
std::string PressAreas(const std::vector<Engine::Box>& drawn, const std::vector<Engine::Vec2>& sizes,
                       Engine::Vec2 screen, float pixelsPerUnit, const AdventInteractionSettings& settings);

}  // namespace AdventDecorationReport
}  // namespace TC::World::Game::AdventCalendar
