/*
 * Decides whether a bauble is revealed after the house and which lines go with it, and words that
 * for the log.
 */
#include "advent/calendar/rules/return_plan.h"

#include "engine/text/enum_name.h"
#include "engine/text/format.h"
#include "engine/text/joined.h"

namespace TC::World::Game::AdventCalendar {

AdventReturnPlan AdventReturnPlan::For(int lastCompletedDay, std::optional<AdventWindowState> window) {
    // An empty optional never equals Completed, so a day without a window also ends in the empty
    // plan: no reveal, no lines.
    if (!IsDay(lastCompletedDay) || window != AdventWindowState::Completed) return {};
    return {lastCompletedDay, {AdventReturnLine::DayComplete}};
}

std::string AdventReturnPlan::Describe() const {
    std::string lines;
    for (const AdventReturnLine line : Lines) {
        lines += (lines.empty() ? "" : " then ") + std::string(Engine::EnumName(line));
    }
    return (Reveals() ? Engine::Format("reveal day {0}", RevealDay) : "no reveal") +
           ", lines: " + (lines.empty() ? "none" : lines);
}

}  // namespace TC::World::Game::AdventCalendar
