#pragma once
#include "engine/math/color.h"

// Which outlines are drawn over the house while it is laid out. Day 0 is none.
namespace TC::World::Game::AdventCalendar::AdventSafeAreaGizmos {

inline constexpr float SAFE_ASPECT = 4 / 3.f, WIDE_ASPECT = 16 / 9.f;
inline constexpr Engine::Color SAFE_COLOUR{0.15f, 0.9f, 1, 1}, WIDE_COLOUR{1, 0.55f, 0.1f, 1};

struct Outline {
    bool isDrawn, isHighlighted;
    bool operator==(const Outline&) const = default;
};

int FocusDay(int editedDay, int selectedDay, bool showsPreviews, int soloDay);
Outline RegionDraws(int day, int focusDay);

}  // namespace TC::World::Game::AdventCalendar::AdventSafeAreaGizmos
