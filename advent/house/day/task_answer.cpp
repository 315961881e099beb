/*
 * Turns one judged step of play into what the child hears, sees and is told. The verdict picks the
 * branch; the goal the step belongs to and the element it touched refine the choice. A verdict
 * whose branch finds nothing to say falls through to the empty answer at the end: silence, no
 * sparkle, no line.
 */
#include "advent/house/day/task_answer.h"

#include "advent/activity/rules/tap_move_rules.h"

namespace TC::World::Game::AdventCalendar {

AdventTaskAnswer AdventTaskAnswer::To(const AdventActivityStep& step, const AdventActivityModel& model) {
    using Verdict = AdventActivityVerdict;
    const AdventElementModel* element = model.TryElement(step.ElementId);
    const auto hasRole = [element](AdventElementRole role) { return element && element->Role == role; };
    // An index outside the list, such as -1, or 2 with two goals, matches no kind; progress then
    // sounds as Piece, not Ding.
    const auto concerns = [&](AdventGoalKind kind) {
        const auto& goals = model.Goals();
        return step.GoalIndex >= 0 && step.GoalIndex < int(goals.size()) &&
               goals[std::size_t(step.GoalIndex)].Kind == kind;
    };

    switch (step.Verdict) {
        case Verdict::Progress:
        case Verdict::GoalComplete:
        case Verdict::Solved: {
            const bool rings = concerns(AdventGoalKind::Tap) || concerns(AdventGoalKind::Done);
            return {rings ? Sound::Ding : Sound::Piece, Sparkle::OnElement};
        }
        case Verdict::Wrong: return {Sound::TapSoft, Sparkle::Nowhere, Line::ContentOnce};
        case Verdict::Away: return {Sound::TapSoft};
        case Verdict::Background:
            return {model.Family() == AdventActivityFamily::Tap ? Sound::TapSoft : Sound::Silence, Sparkle::AtFinger};
        case Verdict::Reset:
            if (concerns(AdventGoalKind::Slot)) return {Sound::Piece, Sparkle::OnElement};
            break;
        case Verdict::AlreadyDone:
            if (element && IsCarried(element->Role)) return {.Says = Line::ContentOnce};
            break;
        case Verdict::Ignored:
            // hasRole is false for an element the model doesn't know, while IsCalled goes by the
            // id and needs no element.
            if (hasRole(AdventElementRole::Fixed) || AdventTapMoveRules::IsCalled(model, step.ElementId)) {
                return {.Says = Line::Content};
            }
            break;
        case Verdict::CoolingDown: break;
    }
    return {};
}

}  // namespace TC::World::Game::AdventCalendar
