/*
 * Copies the saved profile into a plain reading. The initializer is positional, so its order must
 * follow the fields of AdventProfileReading.
 */
#include "advent/season/unlock/unlock_input.h"

#include "advent/season/progress/profile_data.h"

namespace TC::World::Game::AdventCalendar {

AdventProfileReading AdventProfileReading::Of(const Core::Profiles::SOProfileAdventData& profile) {
    return {profile.seasonKey(),          profile.hwmServer(),
            profile.lastServerUtcTicks(), profile.deviceUtcAtCaptureTicks(),
            profile.hasEverAnchored(),    !profile.openedWindows().empty()};
}

}  // namespace TC::World::Game::AdventCalendar
