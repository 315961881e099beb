#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "advent/activity/model/activity_model.h"
#include "advent/activity/model/activity_step.h"

namespace TC::World::Game::AdventCalendar {

enum class AdventTapMoveKind { None, Move, Placed, AlreadyApplied, Refused };

// Where a tapped piece goes, or why it stays.
struct AdventTapMoveResolution {
    static const AdventTapMoveResolution None;

    AdventTapMoveKind Kind = AdventTapMoveKind::None;
    int SlotIndex = -1;  // the goal index of the slot that takes or refuses it
    AdventDropRefusal Refusal = AdventDropRefusal::None;

    std::string Text() const;
    bool operator==(const AdventTapMoveResolution&) const = default;
};

inline constexpr AdventTapMoveResolution AdventTapMoveResolution::None{};

// The tool that a tapped slot fetches.
struct AdventToolCall {
    static const AdventToolCall None;

    AdventTapMoveResolution Resolution{};
    std::string ToolId{};

    AdventTapMoveKind Kind() const { return Resolution.Kind; }
    std::string Text() const;
};

inline const AdventToolCall AdventToolCall::None{};

// Rooms where pieces aren't dragged: a tap sends a piece to the slot that takes it, and a tap on a calling slot fetches
// its tool.
namespace AdventTapMoveRules {

bool Moves(const AdventActivityModel& model, std::string_view elementId);     // a tap sends it to a slot
bool Calls(const AdventActivityModel& model, std::string_view slotId);        // a tap fetches the slot's tool
bool IsCalled(const AdventActivityModel& model, std::string_view elementId);  // it comes only when its slot is tapped

AdventTapMoveResolution Resolve(const AdventActivityModel& model, const AdventActivityState& state,
                                std::string_view pieceId);
AdventToolCall ResolveCall(const AdventActivityModel& model, const AdventActivityState& state, std::string_view slotId);

// The goal index of the first slot that a tool was applied to, or -1.
int TookTool(const AdventActivityModel& model, const AdventActivityState& state, std::string_view toolId);

// A check of a room's content; `tools` is how many tools the slot takes.
std::vector<std::string> CallProblems(const AdventGoalModel& slot, bool tapMove, int tools);

}  // namespace AdventTapMoveRules
}  // namespace TC::World::Game::AdventCalendar
