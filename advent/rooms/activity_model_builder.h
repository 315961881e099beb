#pragma once
#include "advent/activity/model/activity_model.h"

namespace TC::World::Game::AdventCalendar {

class AdventRoom;

// Reads a room's puzzle from its objects. Goals and elements come in the order of the hierarchy, whatever their kind.
namespace AdventActivityModelBuilder {

AdventActivityModel Build(const AdventRoom& room);

}  // namespace AdventActivityModelBuilder
}  // namespace TC::World::Game::AdventCalendar
