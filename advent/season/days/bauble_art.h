#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/math/color.h"

namespace TC::World::Game::AdventCalendar {

// How this season's baubles look: which character is in each, and its colour. Day 24 has none.
struct AdventBaubleArt {
    struct Row {
        int Day;
        std::string_view ItemId;
        std::string_view Character;
        Engine::Color Tint;
    };

    static constexpr std::string_view CHARACTER_PREFIX = "bauble_character_";
    static constexpr std::string_view COLOUR_LAYER = "bauble_colour";
    static constexpr std::string_view OVERLAY_LAYER = "bauble_overlay";
    static const std::vector<Row> Rows;

    static std::optional<std::string> CharacterFileOf(std::string_view itemId);
    static std::optional<Engine::Color> TintOf(std::string_view itemId);
    static std::string HexOf(Engine::Color tint);  // "#F7D22D"
};

}  // namespace TC::World::Game::AdventCalendar
