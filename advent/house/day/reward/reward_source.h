#pragma once
#include <functional>
#include <string>

namespace TC::World::Game::AdventCalendar {

class AdventActivityRoom;

// What gives the reward: a room that the child has played. It stays as it was left once the reward is collected.
struct AdventRewardSource {
    static const AdventRewardSource None;
    static AdventRewardSource FromActivity(AdventActivityRoom* room);

    std::function<void()> Collect;
    std::string Name;

    bool IsValid() const { return bool(Collect); }
    std::string ToString() const { return IsValid() ? Name + ", stays" : "None"; }
};

}  // namespace TC::World::Game::AdventCalendar
