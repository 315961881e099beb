/*
 * Turns one input and the present state into an answer that carries the next state, leaving the
 * state passed in as it was. Apply builds an Answering, which picks a branch by the kind of input.
 * The branches find the goal by id, ask the tap, slot, share or tap-move rules where those apply,
 * and end in a few helpers that all pass through Step. Start has to come first: it gives the state
 * one entry for each goal, at the model's own index, and the branches use that one index for both
 * lists.
 */
#include "advent/activity/rules/activity_rules.h"

#include <algorithm>
#include <stdexcept>

#include "advent/activity/lists.h"
#include "advent/activity/rules/activity_feedback.h"
#include "advent/activity/rules/share_rules.h"
#include "advent/activity/rules/slot_rules.h"
#include "advent/activity/rules/tap_move_rules.h"
#include "advent/activity/rules/tap_rules.h"
#include "engine/text/format.h"
#include "engine/text/joined.h"

using Engine::Format;
using Engine::Joined;

namespace TC::World::Game::AdventCalendar::AdventActivityRules {
namespace {

using Verdict = AdventActivityVerdict;

// The same place on the dial, counted from 0 to steps - 1.
int Wrap(int step, int steps) {
    // The remainder takes the sign of step, so a negative one is lifted by a full turn: with 8
    // steps, -1 gives -1 and then 7, while 8 gives 0. steps must not be 0.
    const int rest = step % steps;
    return rest < 0 ? rest + steps : rest;
}

// A room in its present state, as it answers one input. It reads from the top: what a function calls stands below it.
struct Answering {
    // The model and state are borrowed, so an Answering must not outlive the call that it answers.
    const AdventActivityModel& model;
    const AdventActivityState& state;
    const float tapCooldown;

    AdventActivityStep Apply(const AdventActivityInput& input) const {
        // A solved puzzle takes nothing more, not even a miss.
        if (state.Solved) return Answer(Verdict::Ignored);
        switch (input.Kind) {
            case AdventActivityInputKind::Tap: return ApplyTap(input.ElementId, input.Time);
            case AdventActivityInputKind::Drop: return ApplyDrop(input.ElementId, input.TargetId);
            case AdventActivityInputKind::Turn: return ApplyTurn(input.ElementId, input.Step);
            case AdventActivityInputKind::Done: return ApplyDone(input.ElementId);
            case AdventActivityInputKind::Away: return Answer(Verdict::Away);
            case AdventActivityInputKind::Background: return Answer(Verdict::Background);
        }
        return Answer(Verdict::Ignored);
    }

    // Taps

    AdventActivityStep ApplyTap(const std::string& id, float now) const {
        // The order decides what a tap means: a tap goal comes before a piece that moves, and that
        // before a slot that calls its tool. Only what is left can be a wrong choice.
        if (const int goal = model.GoalIndex(id, AdventGoalKind::Tap); goal >= 0) {
            const bool isPie = model.Share() && model.Share()->CutGoalId == id;
            return isPie ? ApplyCut(goal, now) : ApplyTapGoal(goal, now);
        }
        if (AdventTapMoveRules::Moves(model, id)) return ApplyTapMove(id);
        if (AdventTapMoveRules::Calls(model, id)) return ApplyCall(id);

        const AdventElementModel* element = model.TryElement(id);
        const bool isWrongChoice = element && element->Role == AdventElementRole::Distractor;
        return Answer(isWrongChoice ? Verdict::Wrong : Verdict::Ignored);
    }

    // The new tap progress is stored only when the tap counted. A tap during the cooldown leaves
    // the old progress in place, so it doesn't make the wait longer.
    AdventActivityStep ApplyTapGoal(int goal, float now) const {
        const AdventGoalState& before = state.Goals[goal];
        const auto [tap, result] = AdventTapRules::Tap(before.Tap, model.Goals()[goal].RequiredTaps, now, tapCooldown);
        switch (result) {
            case AdventTapResult::Advanced: return MoveOn(Verdict::Progress, goal, before.WithTap(tap), tap.Count);
            case AdventTapResult::Completed: return Complete(goal, before.WithTap(tap), tap.Count);
            case AdventTapResult::CoolingDown: return Answer(Verdict::CoolingDown, goal, tap.Count);
            case AdventTapResult::AlreadyComplete: break;
        }
        return Answer(Verdict::AlreadyDone, goal, tap.Count);
    }

    // A tap on the pie cuts it once more, until there is a piece for every plate.
    AdventActivityStep ApplyCut(int pie, float now) const {
        const auto progress = AdventShareRules::Counts(model, state);
        const AdventPressCooldown& cooldown = state.Goals[pie].Tap.Cooldown;
        switch (AdventShareRules::Cut(progress, model.Share()->Plates())) {
            case AdventShareCut::Cut: return ApplyTapGoal(pie, now);
            // The pie can't be cut now. This is answered before the cooldown is looked at, so
            // quick taps get the same verdict.
            case AdventShareCut::Locked: return Answer(Verdict::AlreadyDone, pie, progress.Cuts);
            case AdventShareCut::TooMany: break;
        }
        // A cut too many doesn't go through ApplyTapGoal, so the cooldown is checked here. Without
        // this a quick double tap could throw the share away.
        if (!cooldown.CanPress(now, tapCooldown)) return Answer(Verdict::CoolingDown, pie, progress.Cuts);
        // The restart is given a cooldown that begins with this tap, and the stage goes back to 0.
        return BeginAnew(AdventShareReset::TooMany, AdventShareRules::Restart(model, state, cooldown.Pressed(now)), pie,
                         0);
    }

    // A move is played as a drop, so a tapped piece meets the same checks as a dragged one.
    // Refused becomes Wrong and counts as a miss; AlreadyApplied doesn't.
    AdventActivityStep ApplyTapMove(const std::string& pieceId) const {
        const auto way = AdventTapMoveRules::Resolve(model, state, pieceId);
        switch (way.Kind) {
            case AdventTapMoveKind::Move: return ApplyDrop(pieceId, model.Goals()[way.SlotIndex].Id);
            case AdventTapMoveKind::Refused: return Refuse(Verdict::Wrong, way.SlotIndex, way.Refusal);
            case AdventTapMoveKind::AlreadyApplied: return Refuse(Verdict::AlreadyDone, way.SlotIndex, way.Refusal);
            case AdventTapMoveKind::Placed:
            case AdventTapMoveKind::None: break;
        }
        return Answer(Verdict::Ignored);
    }

    // The tool goes to the tapped slot by way of ApplyDrop. When there is nothing to fetch, the
    // tap is ignored and costs no miss.
    AdventActivityStep ApplyCall(const std::string& slotId) const {
        const AdventToolCall call = AdventTapMoveRules::ResolveCall(model, state, slotId);
        return call.Kind() == AdventTapMoveKind::Move ? ApplyDrop(call.ToolId, slotId) : Answer(Verdict::Ignored);
    }

    // Drops

    AdventActivityStep ApplyDrop(const std::string& pieceId, const std::string& slotId) const {
        const int slot = model.GoalIndex(slotId, AdventGoalKind::Slot);
        if (slot < 0) return Answer(Verdict::Ignored);

        const AdventElementModel* piece = model.TryElement(pieceId);
        const bool isShared = model.Share() && model.Share()->TryPiece(pieceId);
        // A piece that a slot keeps can't be dropped again, and a piece of the pie must also be
        // available in the present share.
        const bool isThere =
            piece && !state.IsPlaced(pieceId) && (!isShared || AdventShareRules::IsAvailable(model, state, pieceId));
        if (!isThere) return Answer(Verdict::Ignored, slot, ReceivedBy(slot));

        // The piece is received first, because the check of the hand-out has to count it too.
        const AdventActivityStep step = ApplyPiece(*piece, slot);
        return isShared ? CheckHandOut(step) : step;
    }

    AdventActivityStep ApplyPiece(const AdventElementModel& piece, int slot) const {
        const AdventGoalModel& goal = model.Goals()[slot];
        const AdventGoalState& before = state.Goals[slot];
        const AdventDropRefusal refusal = AdventSlotRules::Refusal(goal, before.Received, piece);
        // A piece applied before is told apart from a wrong one so that it doesn't count as a
        // miss.
        if (refusal == AdventDropRefusal::AlreadyApplied) return Refuse(Verdict::AlreadyDone, slot, refusal);
        if (refusal != AdventDropRefusal::None) return Refuse(Verdict::Wrong, slot, refusal);

        const AdventGoalState after = before.WithReceived(AdventSlotRules::Receive(before.Received, piece.Id));
        const int received = int(after.Received.size());
        // The count includes the new piece: if two are required and one was there, received is 2
        // and the goal is complete.
        const bool isFilled = AdventSlotRules::IsFilled(received, AdventSlotRules::Required(goal.Capacity));
        AdventActivityStep step =
            isFilled ? Complete(slot, after, received) : MoveOn(Verdict::Progress, slot, after, received);
        // Only a Keep slot adds the piece to Placed. With another mode the piece stays free for a
        // further drop. Placed can be taken from the old state because neither MoveOn nor Complete
        // changes it.
        if (goal.Mode == AdventSlotMode::Keep) {
            step.State = step.State.WithPlaced(AdventSlotRules::Receive(state.Placed, piece.Id));
        }
        return step;
    }

    // When the pie is all handed out and a plate is still empty, it was cut into too few pieces.
    AdventActivityStep CheckHandOut(const AdventActivityStep& step) const {
        // Solved passes through, since nothing is left to share, and so do answers where no piece
        // was taken. Neither verdict that goes on is a miss, so the second pass through Step
        // counts nothing twice.
        if (step.Verdict != Verdict::Progress && step.Verdict != Verdict::GoalComplete) return step;
        const auto progress = AdventShareRules::Counts(model, step.State);
        const auto share = AdventShareRules::AfterHandOut(progress, model.Share()->Plates());
        if (share != AdventShareHandOut::TooFew) return step;
        const AdventActivityState start = AdventShareRules::Restart(model, step.State);
        // The answer still names the plate and the stage that the last piece reached, though the
        // state with it has begun anew.
        return BeginAnew(AdventShareReset::TooFew, start, step.GoalIndex, step.Stage);
    }

    // Dials and free placement

    AdventActivityStep ApplyTurn(const std::string& dialId, int step) const {
        const int dial = model.GoalIndex(dialId, AdventGoalKind::Dial);
        if (dial < 0) return Answer(Verdict::Ignored);
        const AdventGoalState& before = state.Goals[dial];
        if (before.Complete) return Answer(Verdict::Ignored, dial, before.Step);

        // At least one step keeps Wrap from dividing by zero. With a single step, every turn lands
        // on 0 and is right.
        const int steps = std::max(model.Goals()[dial].Steps, 1);
        const int turned = Wrap(step, steps);
        // Both sides are wrapped, so a turn to -1 on a dial of 8 steps completes a target of 7.
        const bool isRight = turned == Wrap(model.Goals()[dial].TargetStep, steps);
        const AdventGoalState after = before.WithStep(turned);
        // A wrong turn is a miss, yet the dial stays where it was turned to; the goal is still
        // open for the next try.
        return isRight ? Complete(dial, after, turned) : MoveOn(Verdict::Wrong, dial, after, turned);
    }

    // An area has no count of its own, so its stage is simply 1 for done, and a second Done is
    // ignored.
    AdventActivityStep ApplyDone(const std::string& areaId) const {
        const int area = model.GoalIndex(areaId, AdventGoalKind::Done);
        if (area < 0) return Answer(Verdict::Ignored);
        const AdventGoalState& before = state.Goals[area];
        return before.Complete ? Answer(Verdict::Ignored, area, 1) : Complete(area, before, 1);
    }

    // How every answer ends

    AdventActivityStep Answer(Verdict verdict, int goal = -1, int stage = 0) const {
        // The state goes back as it was, apart from the miss that Step may add. A goal of -1 means
        // that the input concerned none.
        return Step({.State = state, .Verdict = verdict, .GoalIndex = goal, .Stage = stage});
    }

    AdventActivityStep Refuse(Verdict verdict, int slot, AdventDropRefusal refusal) const {
        return Step(
            {.State = state, .Verdict = verdict, .GoalIndex = slot, .Stage = ReceivedBy(slot), .Refusal = refusal});
    }

    AdventActivityStep MoveOn(Verdict verdict, int goal, const AdventGoalState& after, int stage) const {
        return Step({.State = state.WithGoal(goal, after), .Verdict = verdict, .GoalIndex = goal, .Stage = stage});
    }

    AdventActivityStep Complete(int goal, const AdventGoalState& after, int stage) const {
        // The goal is marked complete before IsSolved looks, or the last goal could never solve
        // the puzzle. With two goals, the first to be done gives GoalComplete and the second gives
        // Solved.
        const AdventActivityState next = state.WithGoal(goal, after.WithComplete(true));
        const bool isSolved = IsSolved(model, next);
        return Step({.State = next.WithSolved(isSolved),
                     .Verdict = isSolved ? Verdict::Solved : Verdict::GoalComplete,
                     .GoalIndex = goal,
                     .Stage = stage});
    }

    AdventActivityStep BeginAnew(AdventShareReset reason, const AdventActivityState& start, int goal, int stage) const {
        return Step({.State = start, .Verdict = Verdict::Reset, .GoalIndex = goal, .Stage = stage, .Reset = reason});
    }

    // Misses are counted here and nowhere else.
    AdventActivityStep Step(AdventActivityStep step) const {
        // This follows from the verdict and the room's family, so a new kind of answer has to come
        // through here as well. A tap on the background, for example, raises Misses from 2 to 3 in
        // a Tap room and leaves it at 2 elsewhere.
        step.CountsAsMiss = AdventActivityFeedback::CountsAsMiss(step.Verdict, model.Family());
        if (step.CountsAsMiss) step.State = step.State.WithMisses(step.State.Misses + 1);
        return step;
    }

    int ReceivedBy(int slot) const { return slot < 0 ? 0 : int(state.Goals[slot].Received.size()); }
};

}  // namespace

AdventActivityState Start(const AdventActivityModel& model) {
    AdventActivityState state;
    // Each goal begins incomplete, even a dial whose start step is its target; it takes an input
    // to complete it.
    for (const AdventGoalModel& goal : model.Goals()) state.Goals.push_back({.Step = goal.StartStep});
    return state;
}

AdventActivityStep Apply(const AdventActivityModel& model, const AdventActivityState& state,
                         const AdventActivityInput& input, float tapCooldownSeconds) {
    // Equal sizes are what make an index from the model valid in the state, so this has to come
    // before Answering.
    if (state.Goals.size() != model.Goals().size()) {
        throw std::invalid_argument(
            Format("The state has {0} goals; the model has {1}.", state.Goals.size(), model.Goals().size()));
    }
    AdventActivityStep step = Answering{model, state, tapCooldownSeconds}.Apply(input);
    // The id is that of the input, not of what moved: when a tapped slot fetches its tool, the
    // answer names the slot.
    step.ElementId = input.ElementId;
    return step;
}

bool IsPlaying(const AdventActivityModel& model, const AdventActivityState& state) {
    return !state.Solved && state.Goals.size() == model.Goals().size();
}

bool IsActive(const AdventActivityModel& model, const AdventActivityState& state, int goalIndex) {
    // IsPlaying comes first and makes the sizes equal, so an index within the state's goals fits
    // the model too.
    return IsPlaying(model, state) && goalIndex >= 0 && goalIndex < std::ssize(state.Goals) &&
           !state.Goals[goalIndex].Complete;
}

bool IsSolved(const AdventActivityModel& model, const AdventActivityState& state) {
    // The test for empty is needed because all_of is true for an empty list; a state without goals
    // would otherwise be solved at once.
    return !state.Goals.empty() && state.Goals.size() == model.Goals().size() &&
           std::ranges::all_of(state.Goals, &AdventGoalState::Complete);
}

std::string Describe(const AdventActivityModel& model) {
    std::vector<std::string> goals;
    for (const AdventGoalModel& goal : model.Goals()) goals.push_back(goal.Text());
    return Format("{0}: {1}; {2} elements", model.Family(), Joined(goals, " | "), model.Elements().size());
}

}  // namespace TC::World::Game::AdventCalendar::AdventActivityRules
