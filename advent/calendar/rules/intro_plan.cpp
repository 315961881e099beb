/*
 * Turns the facts of a visit into a plan: which greeting fits, whether a new window is announced
 * and which day is shown from close by. The choices themselves are made by the functions of
 * AdventIntroBranch and AdventIdleSchedule; the code here feeds them in the order in which they
 * depend on each other. The plan keeps its facts, so that it can later explain itself in the log.
 */
#include "advent/calendar/rules/intro_plan.h"

#include <algorithm>

#include "advent/calendar/rules/idle_schedule.h"
#include "engine/text/format.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

// Points into the doors of the given facts, so the result holds only while these live unchanged.
// It is null if no door has the unlocked day.
static const AdventDoor* Today(const AdventIntroFacts& facts) {
    const auto found = std::ranges::find(facts.Doors, facts.UnlockedDay, &AdventDoor::Day);
    return found == facts.Doors.end() ? nullptr : &*found;
}

AdventIntroPlan AdventIntroPlan::For(AdventIntroFacts facts) {
    const AdventDoor* today = Today(facts);
    // No door, a Locked one and a Completed one all count as opened: only an Unlocked door that
    // was never opened makes a new day.
    const bool isTodayOpened = !today || today->State != AdventWindowState::Unlocked || today->WasOpened;
    AdventIntroPlan plan;
    plan.UnlockedDay = facts.UnlockedDay;
    plan.Situation =
        AdventIntroBranch::Situation(facts.UnlockedDay, facts.OpenedCount + facts.CompletedCount > 0, isTodayOpened);
    // Kind otherwise stays Normal, while Situation keeps the real answer for the help button.
    if (facts.HasResolvedUnlock && !facts.HasPlayed) plan.Kind = plan.Situation;
    plan.AnnouncesNewWindow =
        AdventIntroBranch::AnnouncesNewWindow(plan.Kind, facts.NewWindowRoll, facts.NewWindowChance);
    // Can still be 0 on a first session, when no door is Unlocked.
    if (AdventIntroBranch::HasAttract(plan.Kind)) plan.AttractDay = AdventIdleSchedule::TargetDay(facts.Doors);
    // With 1920 x 1080 px at 400 dpi the diagonal is about 5.5 inches, under the limit of 7, so a
    // phone. A dpi of 0 gives an infinite diagonal and so a tablet.
    plan.Phone = AdventIntroBranch::IsPhone(facts.Screen.x, facts.Screen.y, facts.Dpi);
    plan.Skip = facts.SkipsTransitions;
    // Has to come last, since the lines above read the facts and moving empties them.
    plan._facts = std::move(facts);
    return plan;
}

std::string AdventIntroPlan::Describe() const {
    const std::string situation = Kind == Situation ? "" : Format(" (situation {0})", Situation);
    std::string attract = Kind == AdventIntroKind::FirstSession ? ", no door to show (none is Unlocked)" : "";
    if (AttractDay) {
        attract = Format(", attract on day {0} ending {1}{2}", AttractDay,
                         Phone ? "zoomed in on it (phone)" : "at the full fit (tablet)",
                         Skip ? ", skipped (Skip Transitions)" : "");
    }
    const AdventIntroFacts& facts = _facts;
    const AdventDoor* today = Today(facts);
    const std::string found =
        Format("unlocked day {0} ({1}{2}), {3} opened and {4} completed this season, ", facts.UnlockedDay,
               facts.UnlockSource, facts.HasResolvedUnlock ? "" : ", not resolved", facts.OpenedCount,
               facts.CompletedCount) +
        Format("today {0}, intro already played for this day: {1}; ",
               today ? std::string(EnumName(today->State)) : "none", facts.HasPlayed ? "yes" : "no") +
        Format("screen {0}x{1} px at {2:F0} dpi = {3:F1} in diagonal", int(facts.Screen.x), int(facts.Screen.y),
               facts.Dpi, AdventIntroBranch::DiagonalInches(facts.Screen.x, facts.Screen.y, facts.Dpi));
    return Format("{0}{1}, opens with {2}, prompt {3}{4} | {5}", Kind, situation,
                  AnnouncesNewWindow ? "the new-window line" : "the welcome", AdventIntroBranch::Prompt(Situation),
                  attract, found);
}

}  // namespace TC::World::Game::AdventCalendar
