/*
 * Keeps the room that a goal was bound to and asks the rules, with that room's model and state,
 * whether the goal is still open.
 */
#include "advent/rooms/goals/room_goal.h"

#include "advent/activity/rules/activity_rules.h"
#include "advent/rooms/activity_room.h"

namespace TC::World::Game::AdventCalendar {

void AdventRoomGoal::Bind(AdventActivityRoom* room) { _room = room; }
AdventActivityRoom* AdventRoomGoal::Room() const { return _room.Get(); }

bool AdventRoomGoal::IsActive() const {
    // Unbound goals count as inactive.
    if (!_room || !_room->Model()) return false;
    const AdventActivityModel& model = *_room->Model();
    return AdventActivityRules::IsActive(model, _room->State(), model.GoalIndex(Id(), ToModel().Kind));
}

}  // namespace TC::World::Game::AdventCalendar
