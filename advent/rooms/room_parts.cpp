// What stands in a room, by its id.
#include <algorithm>

#include "advent/activity/rules/activity_rules.h"
#include "advent/presentation/camera/camera_control.h"
#include "advent/presentation/stage.h"
#include "advent/rooms/activity_room.h"
#include "advent/rooms/goals/dial.h"
#include "advent/rooms/goals/dial_hand.h"
#include "advent/rooms/goals/drop_slot.h"
#include "advent/rooms/goals/share.h"
#include "advent/rooms/goals/tree_area.h"
#include "advent/rooms/items/house_item.h"
#include "advent/rooms/lineup/lineup_poses.h"
#include "engine/time/clock.h"

using namespace Engine;

namespace TC::World::Game::AdventCalendar {

const AdventInteractionSettings& AdventActivityRoom::Settings() const { return AdventStage::Of(*this).Settings(); }
float AdventActivityRoom::Now() { return float(Clock::Unscaled()); }
// The room's own root comes before the one from the context, which may be null as well.
SceneObject* AdventActivityRoom::EffectsRoot() const {
    return _effectsRoot ? _effectsRoot.Get() : _context.EffectsRoot.Get();
}

float AdventActivityRoom::ContentScale() const {
    const Ref<AdventCameraControl>& camera = AdventStage::Of(*this).cameraControl;
    // Both factors multiply: a camera scale of 2 in a room of scale 0.5 gives 1.
    return (camera ? camera->WorldScale() : 1) * RoomScale();
}

bool AdventActivityRoom::IsActive(const std::string& goalId) const {
    // An id without a goal reaches the rules as index -1. Without a model, no goal is active.
    return _model && AdventActivityRules::IsActive(*_model, _state, GoalIndexOf(goalId));
}

// The index counts in the model's goals, not in _goals, whose order comes from the scene. With the
// model's ids "a", "b", "c", the id "c" gives 2; an unknown or empty one, or a missing model,
// gives -1.
int AdventActivityRoom::GoalIndexOf(const std::string& goalId) const {
    if (!_model || goalId.empty()) return -1;
    const auto& goals = _model->Goals();
    const auto found = std::ranges::find(goals, goalId, &AdventGoalModel::Id);
    return found == goals.end() ? -1 : int(found - goals.begin());
}

AdventActivityElement* AdventActivityRoom::ElementNamed(const std::string& id) const {
    for (const Ref<AdventActivityElement>& element : _elements) {
        // The empty id is ruled out here, so an element that was left without one can't be picked
        // by accident.
        if (element && !id.empty() && element->Id() == id) return element.Get();
    }
    return nullptr;
}

AdventActivityElement* AdventActivityRoom::ElementOf(const AdventDraggable& item) const {
    for (const Ref<AdventActivityElement>& element : _elements) {
        // Identity of the draggable decides. An item from another room matches no entry and gives
        // null.
        if (element && element->Draggable() == &item) return element.Get();
    }
    return nullptr;
}

AdventHouseItem* AdventActivityRoom::BodyOf(const std::string& id) const {
    const AdventActivityElement* element = ElementNamed(id);
    return element ? element->Body() : nullptr;
}

std::string AdventActivityRoom::PieceIdOf(const AdventDraggable& item) const {
    const AdventActivityElement* element = ElementOf(item);
    // Empty means either that no element owns the item or that its role isn't carried. Such a
    // result can go straight into the lookups, which find nothing for it.
    return element && IsCarried(element->Role()) ? element->Id() : "";
}

AdventActivityRoom::VoiceLine AdventActivityRoom::ContentLineOf(const std::string& id) const {
    const AdventActivityElement* element = ElementNamed(id);
    // An unknown id gives a default line, so callers get a value and not a pointer to check.
    return element ? element->ContentLine() : VoiceLine();
}

AdventActivityRoom::VoiceLine AdventActivityRoom::SupportLineFor(const AdventActivityStep& step) const {
    // Needs both a share goal and a step that resets; other verdicts get an empty line. Which line
    // it is depends on the step's Reset.
    return _share && step.Verdict == AdventActivityVerdict::Reset ? _share->LineFor(step.Reset) : VoiceLine();
}

AdventRoomGoal* AdventActivityRoom::GoalOf(const std::string& id) const {
    for (const Ref<AdventRoomGoal>& goal : _goals) {
        if (goal && !id.empty() && goal->Id() == id) return goal.Get();
    }
    return nullptr;
}

// Goes from the model to the scene by id, because the two lists needn't have the same order. An
// index out of range, such as the -1 from GoalIndexOf, gives null, as does a model goal that
// nothing in the scene stands for.
AdventRoomGoal* AdventActivityRoom::GoalAt(int index) const {
    const bool isThere = _model && index >= 0 && index < int(_model->Goals().size());
    return isThere ? GoalOf(_model->Goals()[std::size_t(index)].Id) : nullptr;
}

AdventDropSlot* AdventActivityRoom::SlotOf(const std::string& id) const {
    // Null also when the goal exists but isn't a slot.
    return dynamic_cast<AdventDropSlot*>(GoalOf(id));
}

AdventDialHand* AdventActivityRoom::HandOf(const std::string& id) const {
    // Returns at once for a dial, even with a null hand, so a body of the same id can't stand in
    // for it.
    if (const auto* dial = dynamic_cast<const AdventDial*>(GoalOf(id))) return dial->Hand();
    const AdventHouseItem* body = BodyOf(id);
    return body ? body->Get<AdventDialHand>() : nullptr;
}

AdventTreeArea* AdventActivityRoom::Tree() const {
    for (const Ref<AdventRoomGoal>& goal : _goals) {
        // The first tree area in the list is taken; further ones would go unnoticed.
        if (AdventTreeArea* tree = dynamic_cast<AdventTreeArea*>(goal.Get())) return tree;
    }
    return nullptr;
}

AdventLineupPoses* AdventActivityRoom::LineupPosesOf(const AdventDraggable& item) const {
    const AdventActivityElement* element = ElementOf(item);
    return element ? element->Get<AdventLineupPoses>() : nullptr;
}

}  // namespace TC::World::Game::AdventCalendar
