#pragma once

namespace TC::World::Game::AdventCalendar {

class AdventActivityRoom;

// How a room looks when a child has solved it and its feast is over.
namespace AdventRoomEnd {

// Plays a room that has just been made as its hints say, all within this call.
void Reach(AdventActivityRoom& room);

}  // namespace AdventRoomEnd
}  // namespace TC::World::Game::AdventCalendar
