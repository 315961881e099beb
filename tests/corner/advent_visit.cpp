/*
 * Registers AdventVisit at program start, so that scenes can name it.
 */
#include "tests/corner/advent_visit.h"

static const Engine::Registered<TC::World::Game::AdventCalendar::AdventVisit> registered;
