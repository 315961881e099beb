/*
 * Finds the next helpful act in a room and lets an author's hint replace where the hand points.
 * Next takes the first incomplete goal and picks a gesture by its kind, while a room with a share
 * leaves that to the share rules. HandTarget then looks for an authored hint for the same goal,
 * and ToInput turns a hint into the input that the rules would get from the child.
 * HandHintProblems checks the authored hints against the model, without any state.
 */
#include "advent/activity/rules/activity_hints.h"

#include <algorithm>

#include "advent/activity/lists.h"
#include "advent/activity/rules/activity_rules.h"
#include "advent/activity/rules/share_rules.h"
#include "advent/activity/rules/slot_rules.h"
#include "advent/activity/rules/tap_move_rules.h"
#include "engine/text/format.h"

using Engine::Format;

namespace TC::World::Game::AdventCalendar::AdventActivityHints {
namespace {

// The first piece or tool that a slot takes now and that gets there by the room's own gesture.
const AdventElementModel* FreePieceFor(const AdventActivityModel& model, const AdventActivityState& state, int slot) {
    const AdventGoalModel& goal = model.Goals()[slot];
    const auto isFree = [&](const AdventElementModel& element) {
        // In a TapMove room a piece that a tap doesn't move is passed over, since a hint to tap it
        // would lead nowhere.
        const bool canGo =
            model.Family() != AdventActivityFamily::TapMove || AdventTapMoveRules::Moves(model, element.Id);
        // This is the refusal test that a drop goes through as well, so the hint doesn't offer a
        // piece that the slot would turn down.
        return IsCarried(element.Role) && canGo && !state.IsPlaced(element.Id) &&
               AdventSlotRules::Refusal(goal, state.Goals[slot].Received, element) == AdventDropRefusal::None;
    };
    const int index = IndexOf(model.Elements(), isFree);
    return index < 0 ? nullptr : &model.Elements()[index];
}

AdventHintTarget SlotHint(const AdventActivityModel& model, const AdventActivityState& state, int slot) {
    const std::string& slotId = model.Goals()[slot].Id;
    // A slot that can fetch its own tool comes first: the child then taps the slot, and no piece
    // has to be found.
    const bool fetches = AdventTapMoveRules::ResolveCall(model, state, slotId).Kind() == AdventTapMoveKind::Move;
    if (fetches) return AdventHintTarget::Tap(slotId);

    const AdventElementModel* piece = FreePieceFor(model, state, slot);
    // The slot may have nothing free to take at the moment. The hint is then none, and later goals
    // aren't tried.
    if (!piece) return AdventHintTarget::None;
    return model.Family() == AdventActivityFamily::TapMove ? AdventHintTarget::TapMove(piece->Id, slotId)
                                                           : AdventHintTarget::Drag(piece->Id, slotId);
}

bool HasGoal(const AdventActivityModel& model, const std::string& id) {
    return !id.empty() && std::ranges::find(model.Goals(), id, &AdventGoalModel::Id) != model.Goals().end();
}

// A Tap may name an element or a goal of whatever kind. The other gestures need a goal of their
// own kind, because the rules look it up by id and kind together.
bool HasTarget(const AdventActivityModel& model, const AdventHintTarget& target) {
    const auto isGoal = [&](const std::string& id, AdventGoalKind kind) { return model.GoalIndex(id, kind) >= 0; };
    const bool isElement = model.TryElement(target.ElementId);
    switch (target.Kind) {
        case AdventHintKind::Tap: return isElement || HasGoal(model, target.ElementId);
        case AdventHintKind::Drag: return isElement && isGoal(target.TargetId, AdventGoalKind::Slot);
        case AdventHintKind::Turn: return isGoal(target.ElementId, AdventGoalKind::Dial);
        case AdventHintKind::Done: return isGoal(target.ElementId, AdventGoalKind::Done);
        case AdventHintKind::None: break;
    }
    return false;
}

}  // namespace

AdventHintTarget Next(const AdventActivityModel& model, const AdventActivityState& state) {
    if (!AdventActivityRules::IsPlaying(model, state)) return AdventHintTarget::None;
    // This has to come before the search below, which would treat the pie and its plates as
    // separate goals.
    if (model.Share()) return AdventShareRules::Hint(model, state);

    // Goals are taken in the model's order: with the first complete and the second and third open,
    // the hint serves the second.
    const int next = IndexOf(state.Goals, [](const AdventGoalState& goal) { return !goal.Complete; });
    if (next < 0) return AdventHintTarget::None;
    const AdventGoalModel& goal = model.Goals()[next];
    switch (goal.Kind) {
        case AdventGoalKind::Tap: return AdventHintTarget::Tap(goal.Id);
        case AdventGoalKind::Slot: return SlotHint(model, state, next);
        case AdventGoalKind::Dial: return AdventHintTarget::Turn(goal.Id, goal.TargetStep);
        case AdventGoalKind::Done: return AdventHintTarget::Done(goal.Id);
    }
    return AdventHintTarget::None;
}

// The match is by the goal served, so for a drag the slot's id counts, not the piece's. No
// authored hint shows when there is no next step, and one of kind None is skipped. If several fit,
// the first is used.
AdventHintTarget HandTarget(const AdventHintTarget& next, const std::vector<AdventHandHint>& handHints) {
    if (next.Kind == AdventHintKind::None) return next;
    const auto authored = std::ranges::find_if(handHints, [&](const AdventHandHint& hint) {
        return hint.goalId == next.GoalId() && hint.kind != AdventHintKind::None;
    });
    return authored == handHints.end() ? next : authored->Target();
}

// Only a tap carries the time. The slot of a TapMove hint isn't passed on, because the rules work
// out the way from the tapped piece.
AdventActivityInput ToInput(const AdventHintTarget& hint, float time) {
    switch (hint.Kind) {
        case AdventHintKind::Drag: return AdventActivityInput::Drop(hint.ElementId, hint.TargetId);
        case AdventHintKind::Turn: return AdventActivityInput::Turn(hint.ElementId, hint.Step);
        case AdventHintKind::Done: return AdventActivityInput::Done(hint.ElementId);
        case AdventHintKind::Tap:
        case AdventHintKind::None: break;
    }
    return AdventActivityInput::Tap(hint.ElementId, time);  // without an element the rules ignore it
}

std::vector<std::string> HandHintProblems(const AdventActivityModel& model,
                                          const std::vector<AdventHandHint>& handHints) {
    std::vector<std::string> repeated, wrong;
    for (int i = 0; i < std::ssize(handHints); ++i) {
        const AdventHandHint& hint = handHints[i];
        const auto sameGoal = [&](const AdventHandHint& other) { return other.goalId == hint.goalId; };
        const auto count = std::ranges::count_if(handHints, sameGoal);
        // Reports a repeated goal once, at its first hint: with hints 0, 2 and 5 for one goal,
        // only i = 0 adds a line, with a count of 3.
        if (count > 1 && IndexOf(handHints, sameGoal) == i) {
            repeated.push_back(Format("hand hints: {0} for goal {1}, at most one", count, hint.goalId));
        }

        const std::string name = Format("hand hint {0} (goal {1})", i, hint.goalId);
        if (!HasGoal(model, hint.goalId)) wrong.push_back(name + ": the room has no goal " + hint.goalId);
        if (!HasTarget(model, hint.Target())) {
            wrong.push_back(
                Format("{0}: {1} is not something in the room the hand can point at", name, hint.Target().Text()));
        }
    }
    // Repeats are listed first, then wrong goals and targets in the order of the hints. One hint
    // can add two lines there; an empty list means no problems were found.
    repeated.insert(repeated.end(), wrong.begin(), wrong.end());
    return repeated;
}

}  // namespace TC::World::Game::AdventCalendar::AdventActivityHints
