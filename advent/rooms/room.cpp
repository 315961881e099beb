/*
 * Gathers the elements and goals among the room's children into two lists and answers by walking
 * them. CollectThings has to run first: until then the lists are empty, and lookups come back with
 * null, an empty value or nullopt. An id leads to an element and on to its body, or to a goal;
 * hints and sparkles follow the same two paths. For tap areas, the bodies are sorted into those
 * that may grow and those that stand in the way. Leaving the whole house works on the drawables
 * below the room and needs neither list.
 */
#include "advent/rooms/room.h"

#include "advent/presentation/camera/camera_control.h"
#include "advent/presentation/stage.h"
#include "advent/rooms/goals/dial.h"
#include "advent/rooms/goals/dial_hand.h"
#include "advent/rooms/goals/drop_slot.h"
#include "advent/rooms/goals/tree_area.h"
#include "advent/rooms/items/house_item.h"
#include "advent/rooms/items/house_item_shape.h"
#include "advent/rooms/lineup/lineup_poses.h"
#include "engine/base/log.h"
#include "engine/physics/collider.h"

using namespace Engine;

namespace TC::World::Game::AdventCalendar {

void AdventRoom::Describe(Fields& field) {
    FIELDS(field, _rewardOrigin, _finalArtLayout, _tapToMove, _tapOrDrag, _hidesInWholeHouse);
}

// Can run again, as both lists are emptied first. Old entries would otherwise make the ids look
// repeated. A scale of zero or less is stored as it is, and RoomScale() reads it as 1.
void AdventRoom::CollectThings(float scale) {
    _scale = scale;
    _elements.clear();
    for (AdventActivityElement* element : Object().GetAllInChildren<AdventActivityElement>(true)) {
        // Asked before the element joins the list, or it would find itself. With the ids "star",
        // "bell", "star", the third is reported.
        if (element->Id().empty() || ElementNamed(element->Id())) {
            Log::Warning(element,
                         "[Advent] Activity {0}: element {1} has an empty or repeated id \"{2}\" (Validate Room)",
                         Name(), element->Name(), element->Id());
        }
        // A reported element is kept all the same: ElementNamed stops at the first of its name,
        // but ElementOf, StopHintSparkles and the tap areas still reach it.
        _elements.emplace_back(element);
    }
    _goals.clear();
    for (AdventRoomGoal* goal : Object().GetAllInChildren<AdventRoomGoal>(true)) _goals.emplace_back(goal);
}

// Its things

AdventActivityElement* AdventRoom::ElementNamed(const std::string& id) const {
    // The first match in the order of collection wins. An empty id finds nothing, even if an
    // element has an empty id too.
    for (const Ref<AdventActivityElement>& element : _elements) {
        if (element && !id.empty() && element->Id() == id) return element.Get();
    }
    return nullptr;
}

// Compares addresses, not ids, so an item is found even when its element's id is empty or
// repeated.
AdventActivityElement* AdventRoom::ElementOf(const AdventDraggable& item) const {
    for (const Ref<AdventActivityElement>& element : _elements) {
        if (element && element->Draggable() == &item) return element.Get();
    }
    return nullptr;
}

// Null stands for an unknown id as well as for an element without a body, so callers need one
// check for both.
AdventHouseItem* AdventRoom::BodyOf(const std::string& id) const {
    const AdventActivityElement* element = ElementNamed(id);
    return element ? element->Body() : nullptr;
}

std::string AdventRoom::PieceIdOf(const AdventDraggable& item) const {
    const AdventActivityElement* element = ElementOf(item);
    return element && IsCarried(element->Role()) ? element->Id() : "";
}

AdventRoom::VoiceLine AdventRoom::ContentLineOf(const std::string& id) const {
    const AdventActivityElement* element = ElementNamed(id);
    return element ? element->ContentLine() : VoiceLine();
}

AdventRoomGoal* AdventRoom::GoalOf(const std::string& id) const {
    for (const Ref<AdventRoomGoal>& goal : _goals) {
        if (goal && !id.empty() && goal->Id() == id) return goal.Get();
    }
    return nullptr;
}

// The cast turns a goal of another type into null, just like an id without a goal.
AdventDropSlot* AdventRoom::SlotOf(const std::string& id) const { return dynamic_cast<AdventDropSlot*>(GoalOf(id)); }

// A dial goal has the last word: if it has no hand, the result is null and the body of that id
// isn't asked. Other ids get the hand found through their body.
AdventDialHand* AdventRoom::HandOf(const std::string& id) const {
    if (const auto* dial = dynamic_cast<const AdventDial*>(GoalOf(id))) return dial->Hand();
    const AdventHouseItem* body = BodyOf(id);
    return body ? body->Get<AdventDialHand>() : nullptr;
}

AdventTreeArea* AdventRoom::Tree() const {
    for (const Ref<AdventRoomGoal>& goal : _goals) {
        if (AdventTreeArea* tree = dynamic_cast<AdventTreeArea*>(goal.Get())) return tree;
    }
    return nullptr;
}

AdventLineupPoses* AdventRoom::LineupPosesOf(const AdventDraggable& item) const {
    const AdventActivityElement* element = ElementOf(item);
    return element ? element->Get<AdventLineupPoses>() : nullptr;
}

// Hints

std::optional<AdventHintPoints> AdventRoom::TryHintPoints(const AdventHintTarget& hint) const {
    const AdventHouseItem* body = BodyOf(hint.ElementId);
    const bool isDrag = hint.Kind == AdventHintKind::Drag;
    // A tap has one place, so both points are the same. If the id has no body, the search goes on
    // with a goal of that id.
    if (hint.Kind == AdventHintKind::Tap && body) return AdventHintPoints{body->HintPosition(), body->HintPosition()};
    const AdventRoomGoal* goal = GoalOf(isDrag ? hint.TargetId : hint.ElementId);
    const auto points = goal ? goal->HintPoints() : std::nullopt;
    // For a drag, the goal gives just the end of the way. With a body at (1, 2) and goal points
    // (5, 0) and (6, 3), the hint leads from (1, 2) to (6, 3). A drag that lacks its body or its
    // goal's points has no hint.
    if (!isDrag || !points) return points;
    return body ? std::optional(AdventHintPoints{body->HintPosition(), points->To}) : std::nullopt;
}

bool AdventRoom::PlayHintSparkle(const std::string& elementId, float seconds) {
    AdventRoomGoal* goal = GoalOf(elementId);
    // A goal that returns false passes the sparkle on. A hand doesn't: whatever it returns is the
    // result, and the body is left alone.
    if (goal && goal->PlayHintSparkle(seconds)) return true;
    if (AdventDialHand* hand = HandOf(elementId)) return hand->PlayHintSparkle(seconds);
    AdventHouseItem* body = BodyOf(elementId);
    return body && body->PlayHintSparkle(seconds);
}

// Nothing records who was asked to sparkle, so the bodies and goals in both lists are told to
// stop.
void AdventRoom::StopHintSparkles() {
    for (const Ref<AdventActivityElement>& element : _elements) {
        if (element && element->Body()) element->Body()->StopHintSparkle();
    }
    for (const Ref<AdventRoomGoal>& goal : _goals) {
        if (goal) goal->StopHintSparkle();
    }
}

std::optional<Vec2> AdventRoom::TryGoalPoint(const std::string& goalId) const {
    const AdventRoomGoal* goal = GoalOf(goalId);
    return goal ? goal->Point() : std::nullopt;
}

// Sizes

float AdventRoom::ContentScale() const {
    // Without a camera, its factor counts as 1. A world scale of 1.5 and a room scale of 0.5 give
    // 0.75.
    const Ref<AdventCameraControl>& camera = AdventStage::Of(*this).cameraControl;
    return (camera ? camera->WorldScale() : 1) * RoomScale();
}

std::vector<AdventHouseItem*> AdventRoom::TapSizedBodies() const {
    std::vector<AdventHouseItem*> bodies;
    for (const Ref<AdventActivityElement>& element : _elements) {
        AdventHouseItem* body = element ? element->Body() : nullptr;
        // TapAreaWalls asks for the opposite of KeepsAuthoredCollider, so a body whose area may
        // grow isn't a wall to itself.
        if (body && !body->KeepsAuthoredCollider() && body->IsInteractive()) bodies.push_back(body);
    }
    return bodies;
}

std::vector<Box> AdventRoom::TapAreaWalls() const {
    std::vector<Box> walls;
    for (const Ref<AdventRoomGoal>& goal : _goals) {
        if (const auto wall = goal ? goal->Wall() : std::nullopt) walls.push_back(*wall);
    }
    for (const Ref<AdventActivityElement>& element : _elements) {
        const AdventHouseItem* body = element ? element->Body() : nullptr;
        // Dials are left out here even if they keep their collider; a goal can still add a wall
        // for one in the loop above.
        if (!body || !body->KeepsAuthoredCollider() || element->Role() == AdventElementRole::Dial) continue;
        for (const auto* collider : body->Object().GetAllInChildren<Engine::Collider>(true)) {
            walls.push_back(AdventHouseItemShape::WorldRectOf(*collider));
        }
    }
    return walls;
}

Box AdventRoom::RewardOriginWorldRect() const {
    if (_rewardOrigin) return AdventHouseItemShape::DrawnWorldRect(*_rewardOrigin);
    // Without a drawable, the box has no size: both corners are the room's position.
    const Vec2 place(Object().Position());
    return {place, place};
}

// The whole house

bool AdventRoom::LeavesWholeHouse() const { return _hidesInWholeHouse && Object().IsSwitchedOn(); }

Tween AdventRoom::FadeOutOfWholeHouse(float seconds) {
    if (!LeavesWholeHouse()) return {};
    // The empty tween tells the caller that there is nothing to wait for; the room is already off
    // by then.
    if (seconds <= 0) {
        Object().SetActive(false);
        return {};
    }
    Sequence fade(&Object());
    for (Drawable* drawable : Object().GetAllInChildren<Drawable>()) {
        // Inserted at 0, the fades run side by side: three drawables at 0.5 s take 0.5 s together.
        // What is disabled or already transparent gets no tween.
        if (drawable->IsEnabled() && drawable->color.a > 0) fade.Insert(0, Tween::Alpha(drawable, 0, seconds));
    }
    // Appended, so that the room is switched off after the fades and not at their start. The
    // alphas stay at 0; nothing here raises them again.
    fade.AppendCall(Callback<>(&Object(), [this] { Object().SetActive(false); }));
    return fade;
}

}  // namespace TC::World::Game::AdventCalendar
