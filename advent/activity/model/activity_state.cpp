/*
 * Makes changed copies of a puzzle's progress and words it as text. Each With function copies the
 * whole state, replaces one part and leaves the original alone, so an earlier state can still be
 * compared with a later one. To change a goal, make a new goal state first and then put it in with
 * WithGoal. Completion and solving are plain flags here: the caller decides when to set them.
 */
#include "advent/activity/model/activity_state.h"

#include <algorithm>
#include <iterator>

#include "advent/activity/lists.h"
#include "engine/text/format.h"

using Engine::Format;

namespace TC::World::Game::AdventCalendar {
namespace {

// A copy in which one field has another value.
template <class T, class Field>
T With(T copy, Field T::*field, Field value) {
    // The copy came in by value, so the caller's object isn't touched. Moving the value spares a
    // second copy of a list.
    copy.*field = std::move(value);
    return copy;
}

}  // namespace

std::string AdventTapProgress::Text() const { return Format("{0} tap(s)", Count); }

// Replaces the whole list. To add one id, pass the old ids together with the new one.
AdventGoalState AdventGoalState::WithReceived(std::vector<std::string> ids) const {
    return With(*this, &AdventGoalState::Received, std::move(ids));
}
AdventGoalState AdventGoalState::WithTap(AdventTapProgress progress) const {
    return With(*this, &AdventGoalState::Tap, progress);
}
AdventGoalState AdventGoalState::WithStep(int step) const { return With(*this, &AdventGoalState::Step, step); }
AdventGoalState AdventGoalState::WithComplete(bool complete) const {
    return With(*this, &AdventGoalState::Complete, complete);
}

std::string AdventGoalState::Text() const {
    return Format("{0}, received {1}, step {2}{3}", Tap.Text(), Received.size(), Step, Complete ? ", complete" : "");
}

bool AdventActivityState::IsPlaced(std::string_view pieceId) const { return Contains(Placed, pieceId); }

AdventActivityState AdventActivityState::WithGoal(int index, AdventGoalState goal) const {
    AdventActivityState next = *this;
    // An index out of range, such as the -1 of a failed search, gives back an unchanged copy.
    if (index >= 0 && index < std::ssize(Goals)) next.Goals[index] = std::move(goal);
    return next;
}
AdventActivityState AdventActivityState::WithPlaced(std::vector<std::string> ids) const {
    return With(*this, &AdventActivityState::Placed, std::move(ids));
}
// Sets the count and doesn't add to it: 1 after 2 misses leaves 1.
AdventActivityState AdventActivityState::WithMisses(int misses) const {
    return With(*this, &AdventActivityState::Misses, misses);
}
AdventActivityState AdventActivityState::WithSolved(bool solved) const {
    return With(*this, &AdventActivityState::Solved, solved);
}

// Complete goals are counted afresh, but solved is its own flag, so "3/3 goals" can stand without
// ", solved".
std::string AdventActivityState::Text() const {
    return Format("{0}/{1} goals, {2} placed, {3} misses{4}",
                  std::ranges::count(Goals, true, &AdventGoalState::Complete), Goals.size(), Placed.size(), Misses,
                  Solved ? ", solved" : "");
}

}  // namespace TC::World::Game::AdventCalendar
