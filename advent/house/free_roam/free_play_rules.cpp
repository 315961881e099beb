/*
 * Decides which stickers are set aside and which stay fixed in free play, from the rows of the
 * season's configuration. Both questions first drop unusable rows, then test the stickers through
 * IdsOf, which gathers the ids. WithoutHidden takes such a result out of another list.
 */
#include "advent/house/free_roam/free_play_rules.h"

#include <algorithm>

#include "advent/season/days/calendar_config.h"
#include "engine/text/joined.h"
#include "engine/text/letters.h"
#include "engine/text/parse.h"

namespace TC::World::Game::AdventCalendar::AdventFreePlayRules {

using Engine::Trimmed;

static bool IsADay(int day) { return day >= 1 && day <= AdventCalendarConfig::TOTAL_DAYS; }

template <class Rows>
static std::string DescribeRows(const Rows& valid) {
    std::vector<std::string> texts;
    for (const auto& row : valid) texts.push_back(row.ToString());
    return texts.empty() ? "empty" : Engine::Joined(texts, ", ");
}

// Each id once, in the order of the stickers.
template <class Rule>
static Ids IdsOf(const Stickers& stickers, const Rule& rule) {
    Ids ids;
    for (const AdventFreePlaySticker& sticker : stickers) {
        if (sticker.Id.empty() || !rule(sticker)) continue;
        if (std::ranges::find(ids, sticker.Id) == ids.end()) ids.push_back(sticker.Id);
    }
    return ids;
}

Keepers ValidRows(Keepers keepers) {
    // A row counts only with a name and a day from 1 to TOTAL_DAYS.
    std::erase_if(keepers, [](const auto& row) { return Trimmed(row.character).empty() || !IsADay(row.day); });
    return keepers;
}

FixedProps ValidFixedRows(FixedProps rows) {
    std::erase_if(rows, [](const auto& row) { return NormalizePath(row.path).empty() || !IsADay(row.day); });
    return rows;
}

bool IsActive(const Keepers& keepers) { return !ValidRows(keepers).empty(); }
std::string Describe(const Keepers& keepers) { return DescribeRows(ValidRows(keepers)); }
std::string Describe(const FixedProps& rows) { return DescribeRows(ValidFixedRows(rows)); }

// Without a slash rfind gives npos, and adding 1 wraps it to 0: the whole path is the leaf.
std::string_view LeafName(std::string_view path) { return path.substr(path.rfind('/') + 1); }

std::string_view NormalizePath(std::string_view path) {
    // Blanks go first, or they would hide the slashes; those may hide more blanks, hence the
    // second trim: " /a / " becomes "a". The result points into the caller's string, which must
    // outlive it.
    path = Trimmed(path);
    while (path.starts_with('/')) path.remove_prefix(1);
    while (path.ends_with('/')) path.remove_suffix(1);
    return Trimmed(path);
}

Ids HiddenIds(const Keepers& keepers, const Stickers& stickers) {
    const Keepers rows = ValidRows(keepers);
    return IdsOf(stickers, [&](const AdventFreePlaySticker& sticker) {
        const auto isNamed = [&](const auto& row) {
            return Engine::IsSameWord(Trimmed(row.character), LeafName(sticker.Path));
        };
        // With a row for "fox" and day 5, the fox of day 9 is hidden and that of day 5 stays; a
        // second row for day 9 would keep both. Stickers that no row names are left alone.
        const auto isKept = [&](const auto& row) { return isNamed(row) && row.day == sticker.Day; };
        return std::ranges::any_of(rows, isNamed) && std::ranges::none_of(rows, isKept);
    });
}

Ids FixedIds(const FixedProps& rows, const Stickers& stickers) {
    const FixedProps valid = ValidFixedRows(rows);
    return IdsOf(stickers, [&](const AdventFreePlaySticker& sticker) {
        return std::ranges::any_of(valid, [&](const auto& row) {
            // Here the whole path and the day must match, not just the last part of the path.
            return row.day == sticker.Day && Engine::IsSameWord(NormalizePath(row.path), NormalizePath(sticker.Path));
        });
    });
}

Ids WithoutHidden(Ids ids, const Ids& hidden) {
    std::erase_if(ids, [&](const std::string& id) { return std::ranges::find(hidden, id) != hidden.end(); });
    return ids;
}

}  // namespace TC::World::Game::AdventCalendar::AdventFreePlayRules
