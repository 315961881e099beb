#pragma once
#include <string>
#include <vector>

#include "advent/activity/model/activity_input.h"
#include "advent/activity/model/activity_model.h"
#include "advent/activity/model/activity_state.h"
#include "advent/activity/model/hint_target.h"

// Where a child who is stuck is shown to act.
namespace TC::World::Game::AdventCalendar::AdventActivityHints {

// The next right thing to do for the first goal that isn't complete; none when nothing in the room serves it now.
AdventHintTarget Next(const AdventActivityModel& model, const AdventActivityState& state);

// Where the hint hand goes: to the author's place for that goal, if there is one.
AdventHintTarget HandTarget(const AdventHintTarget& next, const std::vector<AdventHandHint>& handHints);

// What the child does who follows a hint.
AdventActivityInput ToInput(const AdventHintTarget& hint, float time);

// A check of an activity's hand hints against its room.
std::vector<std::string> HandHintProblems(const AdventActivityModel& model,
                                          const std::vector<AdventHandHint>& handHints);

}  // namespace TC::World::Game::AdventCalendar::AdventActivityHints
