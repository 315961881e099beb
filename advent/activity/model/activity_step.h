#pragma once
#include <string>

#include "advent/activity/model/activity_state.h"

namespace TC::World::Game::AdventCalendar {

// What the rules say to one input.
enum class AdventActivityVerdict {
    Ignored,
    Progress,      // a goal moved on
    GoalComplete,  // a goal is complete, others are not
    Solved,        // and with it every goal
    Wrong,         // a wrong choice, a refused piece, a dial left off its target
    Background,    // a tap on the background
    Away,          // a piece let go where nothing takes it
    AlreadyDone,   // right, but done before
    CoolingDown,   // too soon after the last tap that counted
    Reset,         // the share began anew
};

// Why a slot refuses a piece.
enum class AdventDropRefusal { None, WrongItem, Full, AlreadyApplied };

// Why a share begins anew: the pie was cut into more pieces than there are plates, or fewer.
enum class AdventShareReset { None, TooMany, TooFew };

// The rules' answer to one input.
struct AdventActivityStep {
    AdventActivityState State{};  // the state from now on
    AdventActivityVerdict Verdict = AdventActivityVerdict::Ignored;
    int GoalIndex = 0;  // -1 when the input concerned no goal
    int Stage = 0;      // how far that goal is now: taps, pieces received, the dial's step, 1 for done
    AdventDropRefusal Refusal = AdventDropRefusal::None;
    bool CountsAsMiss = false;
    AdventShareReset Reset = AdventShareReset::None;
    std::string ElementId{};  // what was tapped, dropped or turned; empty for the background

    bool CompletesGoal() const;
    bool IsAccepted() const;  // the input changed something: a slot takes what was dropped on it
    std::string Text() const;
};

}  // namespace TC::World::Game::AdventCalendar
