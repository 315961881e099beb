#pragma once
#include <string>
#include <utility>
#include <vector>

#include "engine/math/box.h"
#include "engine/math/color.h"

namespace TC::World::Game::AdventCalendar {

// How a block looks on different screens, for those who lay out the house.
namespace AdventRegionPreview {

inline constexpr float PREVIEW_ASPECTS[] = {4 / 3.f, 16 / 9.f, 7 / 3.f};

Engine::Box View(const Engine::Box& block, float aspect);
std::vector<std::pair<float, Engine::Box>> Views(const Engine::Box& block, const std::vector<float>& aspects);
std::vector<Engine::Box> HudCorners(const Engine::Box& block);  // what the buttons cover where they cover most
std::string Label(float aspect);                                // "4:3", "16:9"

}  // namespace AdventRegionPreview

// Which outlines are drawn over the house while it is laid out. Day 0 is none.
namespace AdventSafeAreaGizmos {

inline constexpr float SAFE_ASPECT = 4 / 3.f, WIDE_ASPECT = 16 / 9.f;
inline constexpr Engine::Color SAFE_COLOUR{0.15f, 0.9f, 1, 1}, WIDE_COLOUR{1, 0.55f, 0.1f, 1};

struct Outline {
    bool isDrawn, isHighlighted;
    bool operator==(const Outline&) const = default;
};

int FocusDay(int editedDay, int selectedDay, bool showsPreviews, int soloDay);
Outline RegionDraws(int day, int focusDay);

}  // namespace AdventSafeAreaGizmos
}  // namespace TC::World::Game::AdventCalendar
