#pragma once

namespace TC::World::Game::AdventCalendar {

// What a developer wants to see around the days' rooms, in place of what the house is set to.
enum class AdventLetterboxStyleOverride { UseShared, Bricks, Blurred, AlternateDays };

}  // namespace TC::World::Game::AdventCalendar
