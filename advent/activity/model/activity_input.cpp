/*
 * Builds the record of one thing the child did and words it as text. Each factory sets the kind
 * and the fields that go with it, and leaves the others at their defaults. Text switches on that
 * kind, so a new one needs both a factory and a case there.
 */
#include "advent/activity/model/activity_input.h"

#include "engine/text/format.h"

using Engine::Format;

namespace TC::World::Game::AdventCalendar {

using Kinds = AdventActivityInputKind;

AdventActivityInput AdventActivityInput::Tap(std::string elementId, float time) {
    return {.Kind = Kinds::Tap, .ElementId = std::move(elementId), .Time = time};
}
// Both ids are strings, so swapping them still compiles: the piece goes first and the slot second.
AdventActivityInput AdventActivityInput::Drop(std::string pieceId, std::string slotId) {
    return {.Kind = Kinds::Drop, .ElementId = std::move(pieceId), .TargetId = std::move(slotId)};
}
// Text words the step as where the dial turns to, not how far it turns.
AdventActivityInput AdventActivityInput::Turn(std::string dialId, int step) {
    return {.Kind = Kinds::Turn, .ElementId = std::move(dialId), .Step = step};
}
AdventActivityInput AdventActivityInput::Away(std::string pieceId) {
    return {.Kind = Kinds::Away, .ElementId = std::move(pieceId)};
}
AdventActivityInput AdventActivityInput::Background(float time) { return {.Kind = Kinds::Background, .Time = time}; }
AdventActivityInput AdventActivityInput::Done(std::string areaId) {
    return {.Kind = Kinds::Done, .ElementId = std::move(areaId)};
}

std::string AdventActivityInput::Text() const {
    switch (Kind) {
        case Kinds::Tap: return Format("Tap({0} at {1:0.00})", ElementId, Time);
        case Kinds::Drop: return Format("Drop({0} on {1})", ElementId, TargetId);
        case Kinds::Turn: return Format("Turn({0} to {1})", ElementId, Step);
        case Kinds::Away: return Format("Away({0})", ElementId);
        case Kinds::Background: return Format("Background(at {0:0.00})", Time);
        case Kinds::Done: return Format("Done({0})", ElementId);
    }
    // Reached only by a value outside the enum, since each kind above returns.
    return Engine::EnumName(Kind);
}

}  // namespace TC::World::Game::AdventCalendar
