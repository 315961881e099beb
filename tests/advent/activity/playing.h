#pragma once
#include <gtest/gtest.h>

#include <string>
#include <string_view>
#include <vector>

#include "advent/activity/rules/activity_rules.h"

// A table of what the child does and what the rules answer, a row each.
namespace TC::World::Game::AdventCalendar {

using Goal = AdventGoalModel;
using Input = AdventActivityInput;
using Rule = AdventAcceptRule;
using Role = AdventElementRole;

inline Goal KeepSlot(std::string id, Rule takes, int capacity = 1) {
    return Goal::Slot(std::move(id), std::move(takes), AdventSlotMode::Keep, capacity);
}
inline Goal ToolSlot(std::string id, Rule takes, int capacity = 1) {
    return Goal::Slot(std::move(id), std::move(takes), AdventSlotMode::Tool, capacity);
}
inline Goal CallingSlot(std::string id, Rule takes, int capacity = 1) {
    return Goal::Slot(std::move(id), std::move(takes), AdventSlotMode::Tool, capacity, true);
}

struct Row {
    AdventActivityInput input;
    std::string_view answer;
};

// Plays the rows one after the other, from `state` on, with a tap cooldown of 0.3 s. Returns the state at the end.
inline AdventActivityState Play(const AdventActivityModel& room, AdventActivityState state,
                                const std::vector<Row>& rows) {
    for (const auto& [input, answer] : rows) {
        const AdventActivityStep step = AdventActivityRules::Apply(room, state, input, 0.3f);
        EXPECT_EQ(step.Text(), answer) << input.Text();
        state = step.State;
    }
    return state;
}
inline AdventActivityState Play(const AdventActivityModel& room, const std::vector<Row>& rows) {
    return Play(room, AdventActivityRules::Start(room), rows);
}

}  // namespace TC::World::Game::AdventCalendar
