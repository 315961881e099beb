#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "advent/activity/model/press_cooldown.h"

namespace TC::World::Game::AdventCalendar {

// How far the taps on a tap goal have come.
struct AdventTapProgress {
    int Count = 0;
    AdventPressCooldown Cooldown = AdventPressCooldown::Ready;

    std::string Text() const;
    bool operator==(const AdventTapProgress&) const = default;
};

// How far one goal has come.
struct AdventGoalState {
    std::vector<std::string> Received{};  // what a slot has taken, in that order
    AdventTapProgress Tap{};
    int Step = 0;  // where a dial stands
    bool Complete = false;

    AdventGoalState WithReceived(std::vector<std::string> ids) const;
    AdventGoalState WithTap(AdventTapProgress progress) const;
    AdventGoalState WithStep(int step) const;
    AdventGoalState WithComplete(bool complete) const;

    std::string Text() const;
    bool operator==(const AdventGoalState&) const = default;
};

// How far a day's puzzle has come. The rules answer each input with a new one; whoever keeps an old one can compare.
struct AdventActivityState {
    std::vector<AdventGoalState> Goals{};  // one for each goal of the model, at the same index
    std::vector<std::string> Placed{};     // the pieces that slots keep, in the order they came
    int Misses = 0;
    bool Solved = false;

    bool IsPlaced(std::string_view pieceId) const;

    AdventActivityState WithGoal(int index, AdventGoalState goal) const;  // unchanged when there is no such goal
    AdventActivityState WithPlaced(std::vector<std::string> ids) const;
    AdventActivityState WithMisses(int misses) const;
    AdventActivityState WithSolved(bool solved) const;

    std::string Text() const;
    bool operator==(const AdventActivityState&) const = default;
};

}  // namespace TC::World::Game::AdventCalendar
