#pragma once
#include <string>
#include <utility>
#include <vector>

#include "engine/math/box.h"

// How a block looks on different screens, for those who lay out the house.
namespace TC::World::Game::AdventCalendar::AdventRegionPreview {

inline constexpr float PREVIEW_ASPECTS[] = {4 / 3.f, 16 / 9.f, 7 / 3.f};

Engine::Box View(const Engine::Box& block, float aspect);
std::vector<std::pair<float, Engine::Box>> Views(const Engine::Box& block, const std::vector<float>& aspects);
std::vector<Engine::Box> HudCorners(const Engine::Box& block);  // what the buttons cover where they cover most
std::string Label(float aspect);                                // "4:3", "16:9"

}  // namespace TC::World::Game::AdventCalendar::AdventRegionPreview
