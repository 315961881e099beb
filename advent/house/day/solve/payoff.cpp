/*
 * Runs the celebration of one solve as a task that looks at its state once a frame. Play starts
 * the room's payoff sequence, Speak begins the success line at its place in it and then sends its
 * cues, and PlayFinale follows when both are through. Payoff and finale each have a time limit,
 * after which a warning is logged and the task goes on.
 */
#include "advent/house/day/solve/payoff.h"

#include "advent/activity/show/reaction_plan.h"
#include "advent/house/day/solve/solve_plan.h"
#include "advent/house/day/solve/success_line.h"
#include "advent/rooms/activity_room.h"
#include "engine/base/log.h"
#include "engine/time/wait.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;
using namespace AdventHouseSolvePlan;

static float Now() { return float(Clock::Unscaled()); }

AdventPayoff::AdventPayoff(AdventActivityRoom& room, AdventSuccessLine& line, int day, float solvedAt)
    : _room(room), _line(line), _day(day), _solvedAt(solvedAt) {}

float AdventPayoff::SinceSolve() const { return Now() - _solvedAt; }
// Counted from the solve, not from the start of the sequence: a payoff of 3 s is overdue once more
// than 4 s have passed. A sequence that has ended is never overdue.
bool AdventPayoff::IsOverdue() const {
    return _sequence.IsAlive() && CompletedIsOverdue(SinceSolve(), _room->PayoffSeconds());
}

Task<> AdventPayoff::Play() {
    _sequence = _room->PlaySolved();
    const float startedAt = Now();
    while (true) {
        // Comes before the check, so that a cue sent in this frame is already counted when the
        // line is asked whether it is pending.
        Speak(startedAt);
        if (ReadyForReward(IsOverdue() || !_sequence.IsAlive(), _line.IsPending(), _line.IsSpeaking())) break;
        co_await NextFrame();
    }
    if (IsOverdue()) {
        Log::Warning(_room.Get(),
                     "[Advent] Day {0}: the {1:F2} s payoff was still running {2:F2} s after the solve; Reward anyway",
                     _day, _room->PayoffSeconds(), SinceSolve());
        _sequence.Complete();
    }
    if (_line.IsLost()) {
        Log::Warning(_room.Get(), "[Advent] Day {0}: the success line gave no callback after {1:F1} s; Reward anyway",
                     _day, SinceSolve());
    }
    co_await PlayFinale();
}

// The line waits for its place in the payoff, then goes on by itself.
void AdventPayoff::Speak(float startedAt) {
    if (_line.HasStarted()) return _line.SendDueCue();
    const bool isAlive = _sequence.IsAlive(), isOverdue = IsOverdue();
    const float elapsed = _sequence.Elapsed(), lineAt = _room->SuccessLineAtSeconds();
    // A sequence that stands still would never reach the line's place. With the line at 2 s and
    // the sequence stuck at 1.2 s, the line goes once 2 s have passed on the clock.
    const bool isStalled = SequenceStalled(isAlive, elapsed, _previousElapsed);
    _previousElapsed = isAlive ? elapsed : -1;
    if (_line.IsEmpty()) return;
    if (!WaitingSuccessLineIsDue(lineAt, isAlive, elapsed, isStalled, Now() - startedAt, isOverdue)) return;
    if (isAlive && elapsed < lineAt) {
        Log::Warning(_room.Get(),
                     isOverdue ? "[Advent] Day {0}: the payoff is overdue and its Sequence is only at {1:F2} s, before "
                                 "the success line's {2:F2} s start; the line goes now"
                               : "[Advent] Day {0}: the payoff's Sequence stalled at {1:F2} s, before the success "
                                 "line's {2:F2} s start; the line goes on the clock",
                     _day, elapsed, lineAt);
    }
    _line.Start();
}

float AdventPayoff::SuccessLineEndSeconds() const {
    if (!_line.HasStarted()) return 0;
    // Reckons with the authored place of the line, not with the moment it really began.
    return AdventReactionPlan::SuccessLineEndSeconds(_room->AuthoredSuccessLineAtSeconds(), _line.PlayedSeconds());
}

// The finale's limit counts from its own start: one of 1.5 s is waited for until 2.5 s have
// passed, then left running.
Task<> AdventPayoff::PlayFinale() {
    const Tween finale = _room->PlayFinale();
    const float startedAt = Now(), length = _room->FinaleSeconds();
    while (finale.IsAlive() && !CompletedIsOverdue(Now() - startedAt, length)) co_await NextFrame();
    if (!finale.IsAlive()) co_return;
    Log::Warning(_room.Get(),
                 "[Advent] Day {0}: the lineup's {1:F2} s finale was still running {2:F2} s after it started; Reward "
                 "anyway",
                 _day, length, Now() - startedAt);
}

}  // namespace TC::World::Game::AdventCalendar
