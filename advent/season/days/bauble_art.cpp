/*
 * Keeps the look of the baubles in one table and answers questions about it by item id. The
 * lookups for character and tint share RowOf and give nothing for an unknown id, so callers must
 * be ready for an item without art. HexOf stands apart from the table and writes a colour as text.
 */
#include "advent/season/days/bauble_art.h"

#include <algorithm>
#include <cmath>

#include "engine/text/format.h"

namespace TC::World::Game::AdventCalendar {

using Engine::Color;

static constexpr Color Yellow = Color::Hex(0xF7D22D), Blue = Color::Hex(0x61EEFF), Pink = Color::Hex(0xEF5FDD),
                       Red = Color::Hex(0xE64437), Green = Color::Hex(0x83F14C);

// Item ids have to be unique, since the search stops at the first match. The table is filled
// during static initialization, so static initializers of other files can't count on it.
const std::vector<AdventBaubleArt::Row> AdventBaubleArt::Rows{
    {1, "tc-1", "one", Yellow},
    {2, "lw-a", "a", Blue},
    {3, "tk-green", "green", Pink},
    {4, "zp-go", "go", Red},
    {5, "tc-2", "two", Blue},
    {6, "lw-z", "z", Red},
    {7, "tk-orange", "orange", Pink},
    {8, "zp-stop", "stop", Pink},
    {9, "tc-pawdle", "pawdle", Blue},
    {10, "tc-tallydrop", "tallydrop", Yellow},
    {11, "tk-red", "red", Pink},
    {12, "zp-moo", "moo", Pink},
    {13, "tc-10", "ten", Green},
    {14, "lw-e", "e", Green},
    {15, "tk-yellow", "yellow", Green},
    {16, "zp-wiggle", "wiggle", Green},
    {17, "tc-quibblet", "quibblet", Red},
    {18, "lw-ll", "ll", Yellow},
    {19, "tk-gold-silver", "goldsilver", Yellow},
    {20, "zp-splat-red", "splat", Yellow},
    {21, "tc-4", "four", Blue},
    {22, "lw-p", "p", Red},
    {23, "lw-y", "y", Red},
};

static const AdventBaubleArt::Row* RowOf(std::string_view itemId) {
    const auto row = std::ranges::find(AdventBaubleArt::Rows, itemId, &AdventBaubleArt::Row::ItemId);
    return row == AdventBaubleArt::Rows.end() ? nullptr : &*row;
}

// The name comes from the Character column, not from the id: "tk-gold-silver" gives
// "bauble_character_goldsilver".
std::optional<std::string> AdventBaubleArt::CharacterFileOf(std::string_view itemId) {
    const Row* row = RowOf(itemId);
    if (!row) return {};
    return std::string(CHARACTER_PREFIX) + std::string(row->Character);
}

std::optional<Color> AdventBaubleArt::TintOf(std::string_view itemId) {
    const Row* row = RowOf(itemId);
    return row ? std::optional(row->Tint) : std::nullopt;
}

// Clamping keeps every part at two digits, and rounding brings back the byte that a channel was
// made from. A channel of 0.5 becomes 127.5, then 128, written "80"; one of 1.2 becomes "FF".
// Alpha is left out.
std::string AdventBaubleArt::HexOf(Color tint) {
    const auto part = [](float value) { return int(std::lround(std::clamp(value, 0.f, 1.f) * 255)); };
    return Engine::Format("#{0:X2}{1:X2}{2:X2}", part(tint.r), part(tint.g), part(tint.b));
}

}  // namespace TC::World::Game::AdventCalendar
