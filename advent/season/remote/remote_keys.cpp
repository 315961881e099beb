#include "advent/season/remote/remote_keys.h"

#include "engine/text/date_text.h"

namespace TC::World::Game::AdventCalendar {

std::optional<Engine::DateTime> AdventRemoteKeys::TryParseStartDate(std::string_view text) {
    return Engine::ParseDate(text, StartDateFormat);
}

}  // namespace TC::World::Game::AdventCalendar
