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
#include "advent/rooms/goals/tap_goal.h"
#include "advent/rooms/goals/tree_area.h"
#include "advent/rooms/items/house_item.h"
#include "advent/rooms/lineup/lineup.h"
#include "advent/rooms/lineup/lineup_poses.h"
#include "engine/time/clock.h"

using namespace Engine;

namespace TC::World::Game::AdventCalendar {

// The first goal of a kind with an id.
template <class T>
static T* GoalNamed(const std::vector<Ref<AdventRoomGoal>>& goals, const std::string& id) {
    for (const Ref<AdventRoomGoal>& goal : goals) {
        T* found = dynamic_cast<T*>(goal.Get());
        if (found && !id.empty() && found->Id() == id) return found;
    }
    return nullptr;
}

const AdventInteractionSettings& AdventActivityRoom::Settings() const { return AdventStage::Of(*this).Settings(); }
float AdventActivityRoom::Now() { return float(Clock::Unscaled()); }
SceneObject* AdventActivityRoom::EffectsRoot() const {
    return _effectsRoot ? _effectsRoot.Get() : _context.EffectsRoot.Get();
}

float AdventActivityRoom::ContentScale() const {
    const Ref<AdventCameraControl>& camera = AdventStage::Of(*this).cameraControl;
    return (camera ? camera->WorldScale() : 1) * RoomScale();
}

bool AdventActivityRoom::IsActive(const std::string& goalId) const {
    return _model && AdventActivityRules::IsActive(*_model, _state, GoalIndexOf(goalId));
}

int AdventActivityRoom::GoalIndexOf(const std::string& goalId) const {
    if (!_model || goalId.empty()) return -1;
    const auto& goals = _model->Goals();
    const auto found = std::ranges::find(goals, goalId, &AdventGoalModel::Id);
    return found == goals.end() ? -1 : int(found - goals.begin());
}

AdventActivityElement* AdventActivityRoom::ElementNamed(const std::string& id) const {
    for (const Ref<AdventActivityElement>& element : _elements) {
        if (element && !id.empty() && element->Id() == id) return element.Get();
    }
    return nullptr;
}

AdventActivityElement* AdventActivityRoom::ElementOf(const AdventDraggable& item) const {
    for (const Ref<AdventActivityElement>& element : _elements) {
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
    return element && IsCarried(element->Role()) ? element->Id() : "";
}

AdventActivityRoom::VoiceLine AdventActivityRoom::ContentLineOf(const std::string& id) const {
    const AdventActivityElement* element = ElementNamed(id);
    return element ? element->ContentLine() : VoiceLine();
}

AdventActivityRoom::VoiceLine AdventActivityRoom::SupportLineFor(const AdventActivityStep& step) const {
    return _share && step.Verdict == AdventActivityVerdict::Reset ? _share->LineFor(step.Reset) : VoiceLine();
}

AdventDropSlot* AdventActivityRoom::SlotOf(const std::string& id) const {
    return GoalNamed<AdventDropSlot>(_goals, id);
}
AdventDial* AdventActivityRoom::DialOf(const std::string& id) const { return GoalNamed<AdventDial>(_goals, id); }
AdventTreeArea* AdventActivityRoom::TreeOf(const std::string& id) const {
    return GoalNamed<AdventTreeArea>(_goals, id);
}

AdventDialHand* AdventActivityRoom::HandOf(const std::string& id) const {
    if (const AdventDial* dial = DialOf(id)) return dial->Hand();
    const AdventHouseItem* body = BodyOf(id);
    return body ? body->Get<AdventDialHand>() : nullptr;
}

AdventTreeArea* AdventActivityRoom::Tree() const {
    for (const Ref<AdventRoomGoal>& goal : _goals) {
        if (AdventTreeArea* tree = dynamic_cast<AdventTreeArea*>(goal.Get())) return tree;
    }
    return nullptr;
}

AdventTapGoal* AdventActivityRoom::TapGoalOf(int goalIndex) const {
    if (!_model || goalIndex < 0 || goalIndex >= int(_model->Goals().size())) return nullptr;
    const AdventGoalModel& goal = _model->Goals()[std::size_t(goalIndex)];
    return goal.Kind == AdventGoalKind::Tap ? GoalNamed<AdventTapGoal>(_goals, goal.Id) : nullptr;
}

AdventLineup* AdventActivityRoom::Lineup() const {
    AdventLineup* lineup = Get<AdventLineup>();
    return lineup && !lineup->Members().empty() ? lineup : nullptr;
}

AdventLineupPoses* AdventActivityRoom::LineupPosesOf(const AdventDraggable& item) const {
    const AdventActivityElement* element = ElementOf(item);
    return element ? element->Get<AdventLineupPoses>() : nullptr;
}

}  // namespace TC::World::Game::AdventCalendar
