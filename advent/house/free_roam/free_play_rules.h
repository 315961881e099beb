#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "advent/season/days/day_entry.h"

namespace TC::World::Game::AdventCalendar {

// A sticker as the rules of free play see it.
struct AdventFreePlaySticker {
    std::string Id, Path;
    int Day = 0;
};

// While the child plays freely in the whole house, a character that stands in several rooms is there only once, and
// some things stay where they are. The season's configuration has a row for each of them.
namespace AdventFreePlayRules {

using Keepers = std::vector<AdventFreePlayKeeper>;
using FixedProps = std::vector<AdventFreePlayFixedProp>;
using Stickers = std::vector<AdventFreePlaySticker>;
using Ids = std::vector<std::string>;

Keepers ValidRows(Keepers keepers);
FixedProps ValidFixedRows(FixedProps rows);
bool IsActive(const Keepers& keepers);
std::string Describe(const Keepers& keepers);
std::string Describe(const FixedProps& rows);

std::string_view LeafName(std::string_view path);
std::string_view NormalizePath(std::string_view path);  // without blanks and slashes around it

Ids HiddenIds(const Keepers& keepers, const Stickers& stickers);  // the copies of the other days
Ids FixedIds(const FixedProps& rows, const Stickers& stickers);
Ids WithoutHidden(Ids ids, const Ids& hidden);

}  // namespace AdventFreePlayRules
}  // namespace TC::World::Game::AdventCalendar
