#include "advent/rooms/goals/room_goal.h"

#include "advent/rooms/activity_room.h"

namespace TC::World::Game::AdventCalendar {

void AdventRoomGoal::Bind(AdventActivityRoom* room) { _room = room; }
AdventActivityRoom* AdventRoomGoal::Room() const { return _room.Get(); }

}  // namespace TC::World::Game::AdventCalendar
