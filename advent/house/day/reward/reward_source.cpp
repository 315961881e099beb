/*
 * Wraps a played room as a reward source whose collecting locks that room; no room gives None,
 * which has nothing to collect.
 */
#include "advent/house/day/reward/reward_source.h"

#include "advent/rooms/activity_room.h"

namespace TC::World::Game::AdventCalendar {

const AdventRewardSource AdventRewardSource::None;

AdventRewardSource AdventRewardSource::FromActivity(AdventActivityRoom* room) {
    if (!room) return None;
    const auto lock = [played = Engine::Ref(room)] {
        if (played) played->Lock();
    };
    return {lock, std::string(room->Name())};
}

}  // namespace TC::World::Game::AdventCalendar
