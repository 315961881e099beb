/*
 * Next() narrows a pool to its playable lines, lets Pick() draw an index and keeps it under the
 * pool's name for the next draw.
 */
#include "advent/season/vo_pool.h"

#include <algorithm>
#include <map>
#include <string>

#include "engine/base/at_start.h"
#include "engine/math/random.h"

namespace TC::World::Game::AdventCalendar::AdventVoPool {

using namespace Engine;

static std::map<std::string, int, std::less<>> lastPicks;
static const AtStart reset(ResetPicks);

void ResetPicks() { lastPicks.clear(); }

int Pick(int count, int previous, float random01) {
    if (count <= 0) return NONE;
    if (count == 1) return 0;
    // NONE, or an index beyond a list that has shrunk, excludes nothing.
    const bool hasPrevious = previous >= 0 && previous < count;
    const int candidates = hasPrevious ? count - 1 : count;
    // The minimum catches a random01 of 1. Indices from the previous one on move up by one to skip
    // it: with count 4, previous 1 and 0.5, int(1.5) is 1, which becomes 2.
    const int picked = std::min(int(std::clamp(random01, 0.f, 1.f) * float(candidates)), candidates - 1);
    return hasPrevious && picked >= previous ? picked + 1 : picked;
}

std::vector<AdventAudioReference> Playable(const std::vector<AdventAudioReference>& pool) {
    std::vector<AdventAudioReference> playable;
    std::ranges::copy_if(pool, std::back_inserter(playable), AdventAudio::IsSet);
    return playable;
}

AdventAudioReference Next(std::string_view poolName, const std::vector<AdventAudioReference>& pool) {
    const std::vector<AdventAudioReference> playable = Playable(pool);
    if (playable.empty()) return {};
    const auto last = lastPicks.try_emplace(std::string(poolName), NONE).first;
    // The index counts within the playable lines, not within `pool`.
    last->second = Pick(int(playable.size()), last->second, Random::Shared().Value());
    return playable[std::size_t(last->second)];
}

}  // namespace TC::World::Game::AdventCalendar::AdventVoPool
