#pragma once

namespace TC::World::Game::AdventCalendar {

// How the child comes into the house: to one day's room, or to the whole house, to decorate it freely.
enum class AdventHouseEntryMode { Region, FreeRoam };

}  // namespace TC::World::Game::AdventCalendar
