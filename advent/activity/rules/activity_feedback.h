#pragma once
#include <string_view>

#include "advent/activity/model/activity_model.h"
#include "advent/activity/model/activity_step.h"

// What counts as a miss, and how the house helps a child who misses.
namespace TC::World::Game::AdventCalendar::AdventActivityFeedback {

inline constexpr int ENCOURAGE_EVERY_MISSES = 3;
inline constexpr int EARLY_SPARKLE_FROM_MISSES = 4;
inline constexpr int EARLY_SPARKLE_EVERY = 2;

constexpr bool CountsAsMiss(AdventActivityVerdict verdict, AdventActivityFamily family) {
    return verdict == AdventActivityVerdict::Wrong ||
           (verdict == AdventActivityVerdict::Away && family == AdventActivityFamily::Drag) ||
           (verdict == AdventActivityVerdict::Background && family == AdventActivityFamily::Tap);
}

constexpr bool SpeaksEncourage(int misses, bool isAnotherLineSpeaking) {
    return misses > 0 && !isAnotherLineSpeaking && misses % ENCOURAGE_EVERY_MISSES == 0;
}

constexpr bool EarlySparkle(int misses) {
    return misses >= EARLY_SPARKLE_FROM_MISSES && misses % EARLY_SPARKLE_EVERY == 0;
}

// An element says its line when it is lifted; the answer to the same element doesn't say it again.
constexpr bool RepeatsLiftLine(std::string_view elementId, std::string_view saidFor) {
    return !elementId.empty() && elementId == saidFor;
}

}  // namespace TC::World::Game::AdventCalendar::AdventActivityFeedback
