/*
 * Decides whether a slot takes a piece from its accept rule, its mode, its capacity and the list
 * of pieces it has received. That list belongs to the caller: Receive returns a longer one, and
 * nothing is kept here. Refusal gives the reason, and CountsAsMiss then tells whether it counts
 * against the child. The two content checks collect a message for each problem instead of stopping
 * at the first.
 */
#include "advent/activity/rules/slot_rules.h"

#include <algorithm>

#include "advent/activity/lists.h"
#include "engine/text/format.h"

using Engine::Format;

namespace TC::World::Game::AdventCalendar::AdventSlotRules {

bool Accepts(const AdventAcceptRule& rule, const AdventElementModel& piece) {
    return std::ranges::any_of(rule.values, [&](const std::string& value) {
        // A blank entry matches nothing, so a rule with only blank entries accepts no piece, just
        // like an empty rule.
        if (value.empty()) return false;
        return rule.mode == AdventAcceptMode::Ids ? value == piece.Id : Contains(piece.Tags, value);
    });
}

AdventDropRefusal Refusal(const AdventGoalModel& slot, const std::vector<std::string>& received,
                          const AdventElementModel& piece) {
    if (!Accepts(slot.Accept, piece)) return AdventDropRefusal::WrongItem;
    // This has to come before the test for Full. A Tool slot of capacity 1 that has received a
    // tool is full as well, and Full would count as a miss when the same tool is offered again.
    if (slot.Mode == AdventSlotMode::Tool && Contains(received, piece.Id)) return AdventDropRefusal::AlreadyApplied;
    return IsFilled(int(received.size()), Required(slot.Capacity)) ? AdventDropRefusal::Full : AdventDropRefusal::None;
}

bool CountsAsMiss(AdventDropRefusal refusal) {
    return refusal == AdventDropRefusal::WrongItem || refusal == AdventDropRefusal::Full;
}

int Required(int capacity) { return std::max(capacity, 1); }

// A required count of 0 or less is never filled. Refusal sends the capacity through Required
// first, so a slot with capacity 0 still takes one piece.
bool IsFilled(int received, int required) { return required > 0 && received >= required; }

std::vector<std::string> Receive(std::vector<std::string> received, std::string pieceId) {
    received.push_back(std::move(pieceId));
    return received;
}

// The two counts differ: SnapIndex gets the pieces held before the new one, so the first piece
// asks with 0, while FillFrameIndex asks with 0 for the empty slot.
int SnapIndex(int heldBefore, int snapPoints) { return PictureFor(heldBefore, snapPoints); }
int FillFrameIndex(int kept, int fillFrames) { return PictureFor(kept, fillFrames); }

std::vector<std::string> FillFrameProblems(const AdventGoalModel& slot, int frames, int emptyFrames, bool hasRenderer) {
    // Without frames the slot doesn't use this kind of picture, so the other checks don't apply.
    if (frames <= 0) return {};

    std::vector<std::string> problems;
    if (slot.Mode != AdventSlotMode::Keep) {
        problems.push_back(
            Format("{0}: has fill frames but is a {1} slot; only a Keep slot keeps the pieces its frames draw", slot.Id,
                   slot.Mode));
    }
    const int capacity = Required(slot.Capacity);
    // Capacity 3 needs 4 frames, for 0, 1, 2 and 3 pieces. Extra frames aren't reported.
    if (frames < capacity + 1) {
        problems.push_back(
            Format("{0}: has {1} fill frame(s); it needs {2}, one empty and one per piece up to its "
                   "capacity {3}",
                   slot.Id, frames, capacity + 1, capacity));
    }
    if (emptyFrames > 0) problems.push_back(Format("{0}: {1} of its fill frames are empty", slot.Id, emptyFrames));
    if (!hasRenderer) {
        problems.push_back(slot.Id + ": has fill frames but no renderer to draw them (its fill renderer or its ghost)");
    }
    return problems;
}

std::vector<std::string> ReceivedVisualOrderProblems(std::string_view slotId, int ghostOrder,
                                                     const std::vector<DrawnVisual>& received) {
    std::vector<std::string> problems;
    for (const auto& [id, order] : received) {
        // Equal orders are reported too: with the ghost at 5, a visual at 5 gets a message and one
        // at 6 passes.
        if (order > ghostOrder) continue;
        problems.push_back(
            Format("{0}: {1}'s received visual draws at order {2}, not above its ghost's {3}, so it may "
                   "stay hidden under the ghost (the 2D renderer sorts equal orders by y, not z)",
                   slotId, id, order, ghostOrder));
    }
    return problems;
}

}  // namespace TC::World::Game::AdventCalendar::AdventSlotRules
