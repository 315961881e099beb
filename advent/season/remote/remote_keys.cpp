/*
 * Parses start dates and checks that their year is plausible.
 */
#include "advent/season/remote/remote_keys.h"

#include "engine/text/date_text.h"

namespace TC::World::Game::AdventCalendar {

std::optional<Engine::DateTime> AdventRemoteKeys::TryParseStartDate(std::string_view text) {
    return Engine::ParseDate(text, StartDateFormat);
}

bool AdventRemoteKeys::IsPossibleStartDate(std::string_view text) {
    const auto date = TryParseStartDate(text);
    // Unreadable text passes, so callers must deal with it themselves. The years 2020 and 2100
    // both still count as possible.
    return !date || (date->Year() >= 2020 && date->Year() <= 2100);
}

}  // namespace TC::World::Game::AdventCalendar
