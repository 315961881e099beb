/*
 * Keeps one lever in memory for opening all windows, and tells whether it counts at present. Both
 * reading and flipping it ask for permission, so a lever left on has no effect once permission is
 * gone.
 */
#include "advent/season/developer/debug_unlock_all.h"

#include <algorithm>
#include <cmath>

#include "advent/season/log.h"
#include "engine/base/at_start.h"

namespace TC::World::Game::AdventCalendar {

static bool lever;
static const Engine::AtStart reset([] { lever = false; });

bool AdventDebugUnlockAll::IsOn() { return Effective(lever, AdventLog::HudDebugToolsAllowed()); }
bool AdventDebugUnlockAll::Toggle() { return Toggle(AdventLog::HudDebugToolsAllowed()); }
// Without permission this doesn't leave the lever alone but puts it to off.
bool AdventDebugUnlockAll::Toggle(bool allowed) { return lever = Toggled(lever, allowed); }

std::string AdventDebugUnlockAll::LogLine(bool unlockAll, int unlockedDay) {
    return unlockAll ? Engine::Format("[Advent] Debug: all windows unlocked (day {0})", ALL_DAYS)
                     : Engine::Format("[Advent] Debug: windows restored to day {0}", unlockedDay);
}

float AdventDebugUnlockAll::TapTargetUnits(float dpi, float canvasScale, float minCm, float minUnits, float maxUnits) {
    constexpr float cmPerInch = 2.54f;
    // std::clamp needs a lower limit no greater than the upper one, even when maxUnits is below
    // minUnits.
    const float top = std::max(minUnits, maxUnits);
    const bool isKnown = dpi > 0 && canvasScale > 0 && std::isfinite(dpi) && std::isfinite(canvasScale);
    // 1.5 cm at 254 dpi are 150 pixels, and at a canvas scale of 2 that makes 75 units, before the
    // limits apply.
    return isKnown ? std::clamp(minCm / cmPerInch * dpi / canvasScale, minUnits, top) : top;
}

}  // namespace TC::World::Game::AdventCalendar
