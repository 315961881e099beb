/*
 * Picks the next hint from the model and the current state, and turns hints and ids into places,
 * sparkles and boxes in the world. A caller takes the target from Hint(), passes it to
 * TryHintPoints() for the positions, and starts or stops sparkles by id. The lookups by id decide
 * whether a goal, a dial's hand or a body answers. The same element and goal lists also give the
 * tap areas and their walls, while the fade at the end goes through the room's drawables.
 */
#include "advent/activity/rules/activity_hints.h"
#include "advent/rooms/activity_room.h"
#include "advent/rooms/goals/dial_hand.h"
#include "advent/rooms/items/house_item.h"
#include "advent/rooms/items/house_item_shape.h"
#include "engine/input/collider.h"

// Where things are in a room, for hints and for whoever looks at the room from outside.

using namespace Engine;

namespace TC::World::Game::AdventCalendar {

// Worked out anew at each call, so it follows the state. Before there is a model, the answer is
// None, not an error.
AdventHintTarget AdventActivityRoom::Hint() const {
    return _model ? AdventActivityHints::Next(*_model, _state) : AdventHintTarget::None;
}

std::optional<AdventHintPoints> AdventActivityRoom::TryHintPoints(const AdventHintTarget& hint) const {
    const AdventHouseItem* body = BodyOf(hint.ElementId);
    const bool isDrag = hint.Kind == AdventHintKind::Drag;
    if (hint.Kind == AdventHintKind::Tap && body) return AdventHintPoints{body->HintPosition(), body->HintPosition()};
    // The id to look up depends on the kind: a drag names its goal in TargetId, while other kinds
    // that get here use ElementId.
    const AdventRoomGoal* goal = GoalOf(isDrag ? hint.TargetId : hint.ElementId);
    const auto points = goal ? goal->HintPoints() : std::nullopt;
    if (!isDrag || !points) return points;
    // The goal's first point is dropped for a drag, since the way starts wherever the body is now.
    return body ? std::optional(AdventHintPoints{body->HintPosition(), points->To}) : std::nullopt;
}

bool AdventActivityRoom::PlayHintSparkle(const std::string& elementId, float seconds) {
    AdventRoomGoal* goal = GoalOf(elementId);
    if (goal && goal->PlayHintSparkle(seconds)) return true;
    // Asked before the body, because a hand can be found through that very body and then sparkles
    // in its place.
    if (AdventDialHand* hand = HandOf(elementId)) return hand->PlayHintSparkle(seconds);
    AdventHouseItem* body = BodyOf(elementId);
    return body && body->PlayHintSparkle(seconds);
}

void AdventActivityRoom::StopHintSparkles() {
    for (const Ref<AdventActivityElement>& element : _elements) {
        // Elements may have no body, so both are checked before the call.
        if (element && element->Body()) element->Body()->StopHintSparkle();
    }
    for (const Ref<AdventRoomGoal>& goal : _goals) {
        if (goal) goal->StopHintSparkle();
    }
}

std::optional<Vec2> AdventActivityRoom::TryGoalPoint(const std::string& goalId) const {
    const AdventRoomGoal* goal = GoalOf(goalId);
    return goal ? goal->Point() : std::nullopt;
}

std::vector<AdventHouseItem*> AdventActivityRoom::TapSizedBodies() const {
    std::vector<AdventHouseItem*> bodies;
    for (const Ref<AdventActivityElement>& element : _elements) {
        AdventHouseItem* body = element ? element->Body() : nullptr;
        // Bodies that can't be used at the moment are left out, so the list can change while the
        // room is played; ask again rather than keep it.
        if (body && !body->KeepsAuthoredCollider() && body->IsInteractive()) bodies.push_back(body);
    }
    return bodies;
}

std::vector<Box> AdventActivityRoom::TapAreaWalls() const {
    std::vector<Box> walls;
    for (const Ref<AdventRoomGoal>& goal : _goals) {
        if (const auto wall = goal ? goal->Wall() : std::nullopt) walls.push_back(*wall);
    }
    for (const Ref<AdventActivityElement>& element : _elements) {
        const AdventHouseItem* body = element ? element->Body() : nullptr;
        if (!body || !body->KeepsAuthoredCollider() || element->Role() == AdventElementRole::Dial) continue;
        for (const auto* collider : body->Object().GetAllInChildren<Engine::Collider>(true)) {
            // One box per collider: a body with three of them adds three walls, and the gaps
            // between them stay free.
            walls.push_back(AdventHouseItemShape::WorldRectOf(*collider));
        }
    }
    return walls;
}

Box AdventActivityRoom::RewardOriginWorldRect() const {
    // The drawn rectangle is used if there is a drawable; otherwise a box of zero width and height
    // marks the spot.
    if (_rewardOrigin) return AdventHouseItemShape::DrawnWorldRect(*_rewardOrigin);
    const Vec2 place(Object().Position());
    return {place, place};
}

bool AdventActivityRoom::LeavesWholeHouse() const { return _hidesInWholeHouse && Object().IsSwitchedOn(); }

Tween AdventActivityRoom::FadeOutOfWholeHouse(float seconds) {
    // Covers both a room that stays in the picture and one that is already off. Neither is
    // touched.
    if (!LeavesWholeHouse()) return {};
    if (seconds <= 0) {
        Object().SetActive(false);
        return {};
    }
    Sequence fade(&Object());
    for (Drawable* drawable : Object().GetAllInChildren<Drawable>()) {
        // Visibility is judged when the sequence is built; a drawable enabled during the fade
        // isn't part of it.
        if (drawable->IsEnabled() && drawable->color.a > 0) fade.Insert(0, Tween::Alpha(drawable, 0, seconds));
    }
    // With nothing visible to fade, this call is all the sequence holds, so the room is still
    // switched off.
    fade.AppendCall(Callback<>(&Object(), [this] { Object().SetActive(false); }));
    return fade;
}

}  // namespace TC::World::Game::AdventCalendar
