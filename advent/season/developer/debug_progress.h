#pragma once
#include <string>
#include <vector>

#include "advent/season/days/day_entry.h"
#include "engine/text/format.h"

namespace TC::World::Game::AdventCalendar {

struct AdventDebugDay {
    int Day = 0;
    std::string RewardId;

    std::string ToString() const { return Engine::Format("day {0} ({1})", Day, RewardId); }
    bool operator==(const AdventDebugDay&) const = default;
};

// What developers write into the saved progress to begin late in a season.
struct AdventDebugProgress {
    static constexpr int LAST_DAY_BEFORE_FINALE = 23;

    // The days with a reward, each once, in their order.
    static std::vector<AdventDebugDay> DaysThrough(const std::vector<AdventDayEntry>& days, int lastDay);
    static std::vector<int> MissingDays(const std::vector<AdventDebugDay>& written, int lastDay);
    // What can be hung up in the house.
    static std::vector<std::string> PlaceableIds(const std::vector<Engine::Ref<AdventItem>>& catalogue);
};

}  // namespace TC::World::Game::AdventCalendar
