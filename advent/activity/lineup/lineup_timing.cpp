/*
 * Works out when a completed lineup celebrates and when its reward comes, from four durations. The
 * constructor passes each through Safe once, and the sums build on the stored results. Problems is
 * separate: it judges the numbers as they were entered, before Safe could hide a bad one.
 */
#include "advent/activity/lineup/lineup_timing.h"

#include <algorithm>

#include "advent/activity/show/two_frame_fade_math.h"
#include "engine/text/format.h"

using Engine::Format;

namespace TC::World::Game::AdventCalendar {

using AdventTwoFrameFadeMath::MIN_FADE_SECONDS;
using AdventTwoFrameFadeMath::Safe;

// Static initializers in other files must not read this, as the order between files isn't fixed.
const AdventLineupTiming AdventLineupTiming::DEFAULT{PLACED_BEAT_SECONDS, MAGIC_FADE_SECONDS, CELEBRATE_FADE_SECONDS,
                                                     CELEBRATE_HOLD_SECONDS};

AdventLineupTiming::AdventLineupTiming(float placedBeat, float magicFade, float celebrateFade, float celebrateHold)
    : _placedBeat(Safe(placedBeat)),
      _magicFade(Safe(magicFade)),
      _celebrateFade(Safe(celebrateFade)),
      _celebrateHold(Safe(celebrateHold)) {}

// Both arguments count from the start of the sequence, and the longer one decides. With the
// defaults, a reaction of 2 s and a line of 3 s give 0.65 + 3 = 3.65 s.
float AdventLineupTiming::CelebrateAt(float reactionSeconds, float lineEndSeconds) const {
    return SequenceStart() + std::max(Safe(reactionSeconds), Safe(lineEndSeconds));
}

// With the same numbers the finale adds 0.3 + 1, so the reward comes at 4.95 s.
float AdventLineupTiming::RewardAt(float reactionSeconds, float lineEndSeconds) const {
    return CelebrateAt(reactionSeconds, lineEndSeconds) + FinaleSeconds();
}

std::vector<std::string> AdventLineupTiming::Problems(float placedBeat, float magicFade, float celebrateFade,
                                                      float celebrateHold) {
    std::vector<std::string> problems;
    if (placedBeat < 0 || celebrateHold < 0) {
        problems.push_back(Format("the placed beat ({0:0.00} s) and the celebrate hold ({1:0.00} s) are never negative",
                                  placedBeat, celebrateHold));
    }
    // A fade of exactly the minimum passes. Each pair of values shares one message, so there are
    // at most two.
    if (magicFade < MIN_FADE_SECONDS || celebrateFade < MIN_FADE_SECONDS) {
        problems.push_back(
            Format("the magic fade ({0:0.00} s) and the celebrate fade ({1:0.00} s) are at least {2:0.00} s", magicFade,
                   celebrateFade, MIN_FADE_SECONDS));
    }
    return problems;
}

std::string AdventLineupTiming::Text() const {
    return Format(
        "placed beat {0:0.00} s, magic fade {1:0.00} s (the sequence from {2:0.00} s), celebrate fade "
        "{3:0.00} s, celebrate hold {4:0.00} s",
        _placedBeat, _magicFade, SequenceStart(), _celebrateFade, _celebrateHold);
}

}  // namespace TC::World::Game::AdventCalendar
