/*
 * Widens the build's fixed answer about debug tools by the developer mode, asked at each call.
 */
#include "advent/season/log.h"

#include "advent/season/remote/dev_mode.h"

namespace TC::World::Game::AdventCalendar {

bool AdventLog::HudDebugToolsAllowed() { return DebugToolsAllowed || AdventDevMode::IsOn(); }

}  // namespace TC::World::Game::AdventCalendar
