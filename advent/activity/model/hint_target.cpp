/*
 * Builds the targets that hints point at, one factory for each gesture, and turns an author's hand
 * hint into the same type. A factory fills just the fields that its gesture needs; GoalId, Text
 * and comparison rely on the others staying at their defaults.
 */
#include "advent/activity/model/hint_target.h"

#include "engine/text/format.h"

using Engine::Format;

namespace TC::World::Game::AdventCalendar {

using Kinds = AdventHintKind;

AdventHintTarget AdventHintTarget::Tap(std::string elementId) {
    return {.Kind = Kinds::Tap, .ElementId = std::move(elementId)};
}
AdventHintTarget AdventHintTarget::Drag(std::string pieceId, std::string slotId) {
    return {.Kind = Kinds::Drag, .ElementId = std::move(pieceId), .TargetId = std::move(slotId)};
}
// The kind stays Tap, and the slot is kept so that GoalId names it: TapMove("star", "shelf")
// serves "shelf" but prints as Tap(star).
AdventHintTarget AdventHintTarget::TapMove(std::string pieceId, std::string slotId) {
    return {.Kind = Kinds::Tap, .ElementId = std::move(pieceId), .TargetId = std::move(slotId)};
}
AdventHintTarget AdventHintTarget::Turn(std::string dialId, int step) {
    return {.Kind = Kinds::Turn, .ElementId = std::move(dialId), .Step = step};
}
AdventHintTarget AdventHintTarget::Done(std::string areaId) {
    return {.Kind = Kinds::Done, .ElementId = std::move(areaId)};
}

// Without a target the element is itself the goal, as with a dial. The reference points into this
// hint and must not outlive it.
const std::string& AdventHintTarget::GoalId() const { return TargetId.empty() ? ElementId : TargetId; }

std::string AdventHintTarget::Text() const {
    switch (Kind) {
        case Kinds::Tap: return Format("Tap({0})", ElementId);
        case Kinds::Drag: return Format("Drag({0} to {1})", ElementId, TargetId);
        case Kinds::Turn: return Format("Turn({0} to {1})", ElementId, Step);
        case Kinds::Done: return Format("Done({0})", ElementId);
        case Kinds::None: break;
    }
    return "None";
}

// Going through the factories drops whatever the kind doesn't use: a Tap with a targetId filled in
// comes out without one.
AdventHintTarget AdventHandHint::Target() const {
    switch (kind) {
        case Kinds::Tap: return AdventHintTarget::Tap(elementId);
        case Kinds::Drag: return AdventHintTarget::Drag(elementId, targetId);
        case Kinds::Turn: return AdventHintTarget::Turn(elementId, step);
        case Kinds::Done: return AdventHintTarget::Done(elementId);
        case Kinds::None: break;
    }
    return AdventHintTarget::None;
}

}  // namespace TC::World::Game::AdventCalendar
