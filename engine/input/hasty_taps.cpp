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
    std::vector<Tap> taps;     // of the last moment
    double changed = -1e9;     // long ago
    double changedAll = -1e9;  // the whole view
};
State state;
const AtStart reset([] { state = {}; });

}  // namespace

void HastyTaps::Outdate() { state.changed = state.changedAll = Clock::Unscaled(); }
void HastyTaps::OutdateRepeated() { state.changed = Clock::Unscaled(); }

// Nobody means at once what has just come. Who taps on at the same place doesn't mean it before the next pause; but a
// child that drums on and on wants what it sees there.
bool HastyTaps::IsOutdated(Vec2 press) {
    // On a slow computer a change is seen when the picture after the next one comes.
    const double toSee = std::max(0.3, 2 * Clock::PictureTime());
    constexpr double pause = 0.6, longest = 2;  // seconds
    const double now = Clock::Unscaled();
    const float samePlace = PixelsFor(1);
    std::erase_if(state.taps, [&](const Tap& tap) { return now - tap.time > pause; });
    const auto isRepeated = [&](const Tap& tap) {
        const bool wasForOther = tap.isOutdated || tap.time <= state.changed;
        return wasForOther && Distance(tap.place, press) < samePlace;
    };
    const auto isSoonAfter = [now](double change, double seconds) { return now - change < seconds; };
    const bool isOutdated = (isSoonAfter(state.changedAll, toSee) && !state.taps.empty()) ||
                            (isSoonAfter(state.changed, longest) && std::ranges::any_of(state.taps, isRepeated));
    state.taps.push_back({press, now, isOutdated});
    return isOutdated;
}

}  // namespace Engine
