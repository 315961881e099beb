/*
 * Passes the first frame on to MadeWhenShown only where AdventLog::DebugToolsAllowed is true at
 * compile time.
 */
#include "advent/season/developer/made_for_developers.h"

#include "advent/season/log.h"

namespace TC::World::Game::AdventCalendar {

static const Engine::Registered<AdventMadeForDevelopers> registered;

void AdventMadeForDevelopers::OnFirstFrame() {
    if constexpr (AdventLog::DebugToolsAllowed) MadeWhenShown::OnFirstFrame();
}

}  // namespace TC::World::Game::AdventCalendar
