#include "engine/input/hasty_taps.h"

#include <algorithm>
#include <vector>

#include "engine/base/at_start.h"
#include "engine/input/finger.h"
#include "engine/time/clock.h"

namespace Engine {
namespace {

struct Tap {
    Vec2 place;
    double time = 0;
    bool isOutdated = false;
};

struct State {
    std::vector<Tap> taps;  // of the last moment
    double changed = -1e9;  // long ago
};
State state;
const AtStart reset([] { state = {}; });

}  // namespace

void HastyTaps::Outdate() { state.changed = Clock::Unscaled(); }

// Nobody means at once what has just come. Who taps on at the same place doesn't mean it before the next pause; but a
// child that drums on and on wants what it sees there.
bool HastyTaps::IsOutdated(Vec2 press) {
    constexpr double toSee = 0.3, pause = 0.6, longest = 2;  // seconds
    const double now = Clock::Unscaled(), since = now - state.changed;
    const float samePlace = PixelsFor(1);
    std::erase_if(state.taps, [&](const Tap& tap) { return now - tap.time > pause; });
    const auto makesHaste = [&](const Tap& tap) {
        const bool wasForOther = tap.isOutdated || tap.time <= state.changed;
        return since < toSee || (wasForOther && Distance(tap.place, press) < samePlace);
    };
    const bool isAfterwards = since > 0;  // in the same frame it was made before
    const bool isOutdated = isAfterwards && since < longest && std::ranges::any_of(state.taps, makesHaste);
    state.taps.push_back({press, now, isOutdated});
    return isOutdated;
}

}  // namespace Engine
