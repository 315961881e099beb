/*
 * Sorts the rules' verdicts into those that finish a goal and those that count as accepted, and
 * writes an answer out as one line of text.
 */
#include "advent/activity/model/activity_step.h"

#include "engine/text/format.h"

using Engine::Format;

namespace TC::World::Game::AdventCalendar {

bool AdventActivityStep::CompletesGoal() const {
    using enum AdventActivityVerdict;
    return Verdict == GoalComplete || Verdict == Solved;
}

// Reset belongs here because its state has begun anew. A dial turned to a wrong step doesn't,
// though its state keeps that step.
bool AdventActivityStep::IsAccepted() const {
    using enum AdventActivityVerdict;
    return Verdict == Progress || CompletesGoal() || Verdict == Reset;
}

std::string AdventActivityStep::Text() const {
    const std::string refusal = Refusal == AdventDropRefusal::None ? "" : Format(" ({0})", Refusal);
    const std::string reset = Reset == AdventShareReset::None ? "" : Format(" ({0})", Reset);
    return Format("{0} goal {1} stage {2}{3}{4}{5}", Verdict, GoalIndex, Stage, refusal, reset,
                  CountsAsMiss ? ", miss" : "");
}

}  // namespace TC::World::Game::AdventCalendar
