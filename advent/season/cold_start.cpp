/*
 * Looks the scene up by name, so renaming it makes this answer false.
 */
#include "advent/season/cold_start.h"

#include "engine/scene/scenes.h"

namespace TC::World::Game::AdventCalendar {

bool AdventColdStart::IsCalendarLoaded() { return Engine::Scenes::Find("Game-AdventCalendar") != nullptr; }

}  // namespace TC::World::Game::AdventCalendar
