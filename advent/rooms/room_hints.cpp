#include "advent/activity/rules/activity_hints.h"
#include "advent/rooms/activity_room.h"
#include "advent/rooms/goals/dial.h"
#include "advent/rooms/goals/dial_hand.h"
#include "advent/rooms/goals/drop_slot.h"
#include "advent/rooms/goals/tree_area.h"
#include "advent/rooms/items/house_item.h"
#include "advent/rooms/items/house_item_shape.h"
#include "engine/input/collider.h"

// Where things are in a room, for hints and for whoever looks at the room from outside.

using namespace Engine;

namespace TC::World::Game::AdventCalendar {
namespace {

Box DrawnWorldRect(const Drawable& drawable) {
    return AdventHouseItemShape::ToWorld(AdventHouseItemShape::DrawnRect(drawable, 0),
                                         Vec2(drawable.Object().Position()), Vec2(drawable.Object().Scale()));
}

// In the collider's own space. Only boxes and circles have a size here.
Box LocalRectOf(const Engine::Collider& collider) {
    if (const auto* box = dynamic_cast<const BoxCollider*>(&collider)) return box->Area();
    if (const auto* circle = dynamic_cast<const CircleCollider*>(&collider)) {
        return Box::Around(circle->offset, {2 * circle->radius, 2 * circle->radius});
    }
    const Vec2 corner(collider.Object().ToLocal(collider.Bounds().min));
    return {corner, corner};
}

}  // namespace

AdventHintTarget AdventActivityRoom::Hint() const {
    return _model ? AdventActivityHints::Next(*_model, _state) : AdventHintTarget::None;
}

std::optional<AdventHintPoints> AdventActivityRoom::TryHintPoints(const AdventHintTarget& hint) const {
    const AdventHouseItem* body = BodyOf(hint.ElementId);
    switch (hint.Kind) {
        case AdventHintKind::Tap:
            if (body) return AdventHintPoints{body->HintPosition(), body->HintPosition()};
            if (const AdventDropSlot* slot = SlotOf(hint.ElementId)) {
                return AdventHintPoints{Vec2(slot->Centre()), Vec2(slot->Centre())};
            }
            return {};
        case AdventHintKind::Drag: {
            const AdventDropSlot* slot = SlotOf(hint.TargetId);
            if (!body || !slot) return {};
            return AdventHintPoints{body->HintPosition(), Vec2(slot->Centre())};
        }
        case AdventHintKind::Turn: {
            const AdventDial* dial = DialOf(hint.ElementId);
            return dial ? dial->HintPoints() : std::nullopt;
        }
        case AdventHintKind::Done: {
            const AdventTreeArea* tree = TreeOf(hint.ElementId);
            return tree ? tree->HintPoints() : std::nullopt;
        }
        case AdventHintKind::None: break;
    }
    return {};
}

bool AdventActivityRoom::PlayHintSparkle(const std::string& elementId, float seconds) {
    if (AdventTreeArea* tree = TreeOf(elementId)) return tree->PlayHintSparkle(seconds);
    if (AdventDialHand* hand = HandOf(elementId)) return hand->PlayHintSparkle(seconds);
    const AdventDropSlot* slot = SlotOf(elementId);
    if (slot && slot->Ghost() && _model && AdventTapMoveRules::Calls(*_model, elementId)) {
        AdventHouseItem* tool = BodyOf(AdventTapMoveRules::ResolveCall(*_model, _state, elementId).ToolId);
        if (tool) return tool->PlayHintSparkle(seconds, DrawnWorldRect(*slot->Ghost()));
    }
    AdventHouseItem* body = BodyOf(elementId);
    return body && body->PlayHintSparkle(seconds);
}

void AdventActivityRoom::StopHintSparkles() {
    for (const Ref<AdventActivityElement>& element : _elements) {
        if (element && element->Body()) element->Body()->StopHintSparkle();
    }
    for (const Ref<AdventRoomGoal>& goal : _goals) {
        if (AdventTreeArea* tree = dynamic_cast<AdventTreeArea*>(goal.Get())) tree->StopHintSparkle();
        const AdventDial* dial = dynamic_cast<AdventDial*>(goal.Get());
        if (dial && dial->Hand()) dial->Hand()->StopHintSparkle();
    }
}

std::optional<Vec2> AdventActivityRoom::TryGoalPoint(const std::string& goalId) const {
    if (const AdventTreeArea* tree = TreeOf(goalId)) return tree->Centre();
    const AdventDial* dial = DialOf(goalId);
    const auto points = dial ? dial->HintPoints() : std::nullopt;
    return points ? std::optional(points->From) : std::nullopt;
}

std::vector<AdventHouseItem*> AdventActivityRoom::TapSizedBodies() const {
    std::vector<AdventHouseItem*> bodies;
    for (const Ref<AdventActivityElement>& element : _elements) {
        AdventHouseItem* body = element ? element->Body() : nullptr;
        if (body && !body->KeepsAuthoredCollider() && body->IsInteractive()) bodies.push_back(body);
    }
    return bodies;
}

std::vector<Box> AdventActivityRoom::TapAreaWalls() const {
    std::vector<Box> walls;
    for (const Ref<AdventRoomGoal>& goal : _goals) {
        const AdventDropSlot* slot = dynamic_cast<AdventDropSlot*>(goal.Get());
        if (slot && slot->Collider()) walls.push_back(WorldRectOf(*slot->Collider()));
    }
    for (const Ref<AdventActivityElement>& element : _elements) {
        const AdventHouseItem* body = element ? element->Body() : nullptr;
        if (!body || !body->KeepsAuthoredCollider() || element->Role() == AdventElementRole::Dial) continue;
        for (const auto* collider : body->Object().GetAllInChildren<Engine::Collider>(true)) {
            walls.push_back(WorldRectOf(*collider));
        }
    }
    for (const Ref<AdventRoomGoal>& goal : _goals) {
        const AdventDial* dial = dynamic_cast<AdventDial*>(goal.Get());
        if (dial && dial->FaceCollider()) walls.push_back(WorldRectOf(*dial->FaceCollider()));
    }
    return walls;
}

Box AdventActivityRoom::WorldRectOf(const Engine::Collider& collider) {
    const Box local = LocalRectOf(collider);
    Box world;
    for (const Vec2 corner : {local.min, Vec2(local.min.x, local.max.y), local.max, Vec2(local.max.x, local.min.y)}) {
        world = world.Grown(Vec2(collider.Object().ToWorld(corner)));
    }
    return world;
}

Box AdventActivityRoom::RewardOriginWorldRect() const {
    if (_rewardOrigin) return DrawnWorldRect(*_rewardOrigin);
    const Vec2 place(Object().Position());
    return {place, place};
}

bool AdventActivityRoom::LeavesWholeHouse() const { return _hidesInWholeHouse && Object().IsSwitchedOn(); }

Tween AdventActivityRoom::FadeOutOfWholeHouse(float seconds) {
    if (!LeavesWholeHouse()) return {};
    if (seconds <= 0) {
        Object().SetActive(false);
        return {};
    }
    Sequence fade(&Object());
    for (Drawable* drawable : Object().GetAllInChildren<Drawable>()) {
        if (drawable->IsEnabled() && drawable->color.a > 0) fade.Insert(0, Tween::Alpha(drawable, 0, seconds));
    }
    fade.AppendCall(Callback<>(&Object(), [this] { Object().SetActive(false); }));
    return fade;
}

}  // namespace TC::World::Game::AdventCalendar
