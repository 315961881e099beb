/*
 * Works out what a tap does in a TapMove room without changing the state. Resolve starts from a
 * tapped piece and looks for a slot; ResolveCall starts from a tapped slot and looks for a tool.
 * Moves and IsCalled keep the two ways apart, so a tool that a calling slot accepts isn't sent off
 * by a tap on itself. Both ways leave the verdict on one slot and one piece to
 * AdventSlotRules::Refusal, and answer with a goal index that the caller acts on.
 */
#include "advent/activity/rules/tap_move_rules.h"

#include <algorithm>

#include "advent/activity/lists.h"
#include "advent/activity/rules/activity_rules.h"
#include "advent/activity/rules/slot_rules.h"
#include "engine/text/format.h"

using Engine::Format;

namespace TC::World::Game::AdventCalendar {

std::string AdventTapMoveResolution::Text() const {
    if (Kind == AdventTapMoveKind::Move) return Format("Move to goal {0}", SlotIndex);
    if (Kind != AdventTapMoveKind::Refused) return Engine::EnumName(Kind);
    // A refusal can come without a slot; the index is then -1 and the text leaves the goal out.
    return Format("Refused ({0})", Refusal) + (SlotIndex >= 0 ? Format(" by goal {0}", SlotIndex) : "");
}

std::string AdventToolCall::Text() const {
    return ToolId.empty() ? Resolution.Text() : Format("{0}: {1}", Resolution.Text(), ToolId);
}

namespace AdventTapMoveRules {

// An element with a tap goal keeps its taps for that goal, and a called tool waits for its slot.
// Of the others, those with a carried role move. True also means that the element exists, and
// Resolve relies on that.
bool Moves(const AdventActivityModel& model, std::string_view elementId) {
    if (model.Family() != AdventActivityFamily::TapMove) return false;
    if (model.GoalIndex(elementId, AdventGoalKind::Tap) >= 0 || IsCalled(model, elementId)) return false;
    const AdventElementModel* element = model.TryElement(elementId);
    return element && IsCarried(element->Role);
}

bool Calls(const AdventActivityModel& model, std::string_view slotId) {
    const int slot = model.GoalIndex(slotId, AdventGoalKind::Slot);
    if (model.Family() != AdventActivityFamily::TapMove || slot < 0) return false;
    // CallsTool has no effect on a slot of another mode; CallProblems reports that combination.
    return model.Goals()[slot].CallsTool && model.Goals()[slot].Mode == AdventSlotMode::Tool;
}

// One calling slot that accepts the tool is enough, even if other slots would take it too. The
// state isn't looked at, so the tool stays a called one after that slot is filled.
bool IsCalled(const AdventActivityModel& model, std::string_view elementId) {
    const AdventElementModel* element = model.TryElement(elementId);
    if (!element || element->Role != AdventElementRole::Tool) return false;
    return std::ranges::any_of(model.Goals(), [&](const AdventGoalModel& goal) {
        return Calls(model, goal.Id) && AdventSlotRules::Accepts(goal.Accept, *element);
    });
}

AdventTapMoveResolution Resolve(const AdventActivityModel& model, const AdventActivityState& state,
                                std::string_view pieceId) {
    using Kind = AdventTapMoveKind;
    if (!AdventActivityRules::IsPlaying(model, state) || !Moves(model, pieceId)) return AdventTapMoveResolution::None;
    // A placed piece is answered before any slot is asked, so tapping it again is no refusal.
    if (state.IsPlaced(pieceId)) return {Kind::Placed};

    // The first slot that still takes something and says this to the piece. The best answer of any slot counts.
    const auto slotThatSays = [&, &piece = *model.TryElement(pieceId)](AdventDropRefusal answer) {
        for (int i = 0; i < std::ssize(model.Goals()); ++i) {
            const AdventGoalModel& goal = model.Goals()[i];
            const bool isOpen = goal.Kind == AdventGoalKind::Slot && AdventActivityRules::IsActive(model, state, i);
            if (isOpen && AdventSlotRules::Refusal(goal, state.Goals[i].Received, piece) == answer) return i;
        }
        return -1;
    };
    // The goals are searched once for each answer, from best to worst. If goal 0 is full and goal
    // 2 still takes the piece, the first search passes goal 0 and the piece moves to goal 2.
    if (const int slot = slotThatSays(AdventDropRefusal::None); slot >= 0) return {Kind::Move, slot};

    const int appliedTo = slotThatSays(AdventDropRefusal::AlreadyApplied);
    // The search above sees active slots only. TookTool also looks at the others, so a tool whose
    // slot is already done is still AlreadyApplied and not Refused.
    const int tookTool = appliedTo >= 0 ? appliedTo : TookTool(model, state, pieceId);
    if (tookTool >= 0) return {Kind::AlreadyApplied, tookTool, AdventDropRefusal::AlreadyApplied};

    if (const int slot = slotThatSays(AdventDropRefusal::Full); slot >= 0) {
        return {Kind::Refused, slot, AdventDropRefusal::Full};
    }
    // When no active slot gives any of these answers, for example because none is active, the
    // index is -1 and the refusal is still WrongItem.
    return {Kind::Refused, slotThatSays(AdventDropRefusal::WrongItem), AdventDropRefusal::WrongItem};
}

AdventToolCall ResolveCall(const AdventActivityModel& model, const AdventActivityState& state,
                           std::string_view slotId) {
    const int slot = model.GoalIndex(slotId, AdventGoalKind::Slot);
    // Calls is false for an id that names no slot, so the index is valid from here on.
    if (!Calls(model, slotId) || !AdventActivityRules::IsActive(model, state, slot)) return AdventToolCall::None;

    // Takes the first tool in element order that the slot would accept right now. A full slot
    // refuses them all, and the call is then None.
    const auto tool = std::ranges::find_if(model.Elements(), [&](const AdventElementModel& element) {
        return element.Role == AdventElementRole::Tool && !state.IsPlaced(element.Id) &&
               AdventSlotRules::Refusal(model.Goals()[slot], state.Goals[slot].Received, element) ==
                   AdventDropRefusal::None;
    });
    if (tool == model.Elements().end()) return AdventToolCall::None;
    return {{AdventTapMoveKind::Move, slot}, tool->Id};
}

int TookTool(const AdventActivityModel& model, const AdventActivityState& state, std::string_view toolId) {
    // Goals and their states are matched by index, so lists of different lengths can't be compared
    // and give -1.
    if (toolId.empty() || model.Goals().size() != state.Goals.size()) return -1;
    for (int i = 0; i < std::ssize(model.Goals()); ++i) {
        const AdventGoalModel& goal = model.Goals()[i];
        if (goal.Kind == AdventGoalKind::Slot && goal.Mode == AdventSlotMode::Tool &&
            Contains(state.Goals[i].Received, toolId)) {
            return i;
        }
    }
    return -1;
}

// The conditions are tested independently, so one slot can yield up to three messages. A slot that
// doesn't call a tool has nothing to check.
std::vector<std::string> CallProblems(const AdventGoalModel& slot, bool tapMove, int tools) {
    if (!slot.CallsTool) return {};

    std::vector<std::string> problems;
    if (!tapMove) problems.push_back(slot.Id + ": Calls Tool needs the room's Tap To Move on");
    if (slot.Mode != AdventSlotMode::Tool) {
        problems.push_back(
            Format("{0}: Calls Tool is on a {1} slot; only a Tool slot calls its tool", slot.Id, slot.Mode));
    }
    if (tools == 0) problems.push_back(slot.Id + ": Calls Tool, but no Tool element matches its accept rule");
    return problems;
}

}  // namespace AdventTapMoveRules
}  // namespace TC::World::Game::AdventCalendar
