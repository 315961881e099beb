#pragma once
#include <string>

#include "advent/activity/model/activity_input.h"
#include "advent/activity/model/activity_model.h"
#include "advent/activity/model/activity_step.h"

// How every day's puzzle is played. A room starts with Start, hands each thing that the child does to Apply, and goes
// on with the state that comes back. Goals may be reached in any order.
namespace TC::World::Game::AdventCalendar::AdventActivityRules {

AdventActivityState Start(const AdventActivityModel& model);

// Never fails for anything that a child can do: what means nothing is Ignored. Throws std::invalid_argument when the
// state belongs to another model.
AdventActivityStep Apply(const AdventActivityModel& model, const AdventActivityState& state,
                         const AdventActivityInput& input, float tapCooldownSeconds);

bool IsPlaying(const AdventActivityModel& model, const AdventActivityState& state);  // begun and not yet solved
bool IsActive(const AdventActivityModel& model, const AdventActivityState& state, int goalIndex);  // takes input
bool IsSolved(const AdventActivityModel& model, const AdventActivityState& state);

std::string Describe(const AdventActivityModel& model);

}  // namespace TC::World::Game::AdventCalendar::AdventActivityRules
