/*
 * Raises the target frame rate to 60 when the first advent scene opens and puts the old one back
 * when the last closes. Opened and ClosedOne only compute the next scope; Take stores it in the
 * one count all components share, and sets the rate.
 */
#include "advent/season/frame_rate.h"

#include "engine/base/at_start.h"
#include "engine/text/format.h"
#include "engine/time/clock.h"

namespace TC::World::Game::AdventCalendar {

using Engine::Clock;

static const Engine::Registered<AdventFrameRate> registered;

constexpr AdventFrameRateScope AdventFrameRateScope::Closed;

static AdventFrameRateScope present;
static const Engine::AtStart reset([] { present = AdventFrameRateScope::Closed; });

AdventFrameRateScope::Change AdventFrameRateScope::Opened(AdventFrameRateScope scope, int currentTarget) {
    // Keeps the first scene's target, since by now the current one may be 60 already. From 30, two
    // openings give {1, 30} and {2, 30}, and the second closing sets 30 again.
    if (scope.IsOpen()) return {{scope.OpenScenes + 1, scope.PreviousTarget}};
    return {{1, currentTarget}, TARGET_FRAME_RATE};
}

AdventFrameRateScope::Change AdventFrameRateScope::ClosedOne(AdventFrameRateScope scope) {
    if (scope.OpenScenes > 1) return {{scope.OpenScenes - 1, scope.PreviousTarget}};
    if (scope.IsOpen()) return {Closed, scope.PreviousTarget};
    // Closing with nothing open changes nothing, so the count can't go below zero.
    return {Closed};
}

std::string AdventFrameRateScope::ToString() const {
    return IsOpen() ? Engine::Format("{0} open, previous target {1}", OpenScenes, PreviousTarget) : "Closed";
}

static void Take(const AdventFrameRateScope::Change& change) {
    present = change.Scope;
    if (change.TargetToSet) Clock::SetTargetFrameRate(change.TargetToSet);
}

void AdventFrameRate::OnCreated() {
    _counted = true;
    Take(AdventFrameRateScope::Opened(present, Clock::TargetFrameRate()));
}

void AdventFrameRate::OnDestroyed() {
    // Only an instance that was counted is taken off, and only once.
    if (std::exchange(_counted, false)) Take(AdventFrameRateScope::ClosedOne(present));
}

}  // namespace TC::World::Game::AdventCalendar
