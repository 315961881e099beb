#pragma once
#include "advent/activity/model/activity_model.h"

namespace TC::World::Game::AdventCalendar {

class AdventActivityRoom;

// Reads a room's puzzle from its objects. Goals and elements come in the order of the hierarchy, whatever their kind.
namespace AdventActivityModelBuilder {

AdventActivityModel Build(const AdventActivityRoom* room);  // empty without a room

}  // namespace AdventActivityModelBuilder
}  // namespace TC::World::Game::AdventCalendar
