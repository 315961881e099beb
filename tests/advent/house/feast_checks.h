#pragma once
#include "tests/advent/house/house_visit.h"

// What is wrong with the way in which a solved room celebrates, a text for each problem.
namespace TC::World::Game::AdventCalendar {

// Characters that make a word hold hands, and stand on one line. Right after the solve, while they stand still.
std::vector<std::string> HandProblems(const AdventActivityRoom& room);
// Cubes in a row dance one after the other.
std::vector<std::string> RunProblems(const AdventActivityRoom& room);
// Nobody waits for long, and nothing happens unseen while somebody speaks. Once the child has been praised.
std::vector<std::string> TimeProblems(const AdventHouse_Logic& house);

}  // namespace TC::World::Game::AdventCalendar
