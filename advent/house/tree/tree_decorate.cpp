#include "advent/house/tree/tree_decorate.h"

#include <algorithm>

#include "advent/activity/tree/decoration_plan.h"
#include "advent/activity/tree/tree_rules.h"
#include "advent/house/house_logic.h"
#include "advent/house/tree/decorate_button.h"
#include "advent/house/tree/decorate_tray.h"
#include "advent/presentation/camera/camera_control.h"
#include "advent/presentation/touch/drag_handler.h"
#include "advent/presentation/touch/draggable.h"
#include "advent/presentation/touch/tap_targets.h"
#include "advent/rooms/activity_room.h"
#include "advent/rooms/goals/tree_area.h"
#include "advent/rooms/items/decoration.h"
#include "advent/rooms/items/house_item_shape.h"
#include "advent/season/game_data.h"
#include "engine/draw/sprite.h"
#include "engine/input/view_plane.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

static const Registered<AdventHouseTreeDecorate> registered;

void AdventHouseTreeDecorate::Begin(AdventHouse_Logic& logic) {
    End();
    _logic = logic;
    _finished.reset();
    _tree = logic.CurrentActivity() ? logic.CurrentActivity()->Tree() : nullptr;
    if (!_tree) return;

    const AdventGameData& data = logic.GameData();
    std::vector<AdventTreeRules::DayReward> rewards;
    for (const AdventDayEntry& day : data.Config()->Days()) rewards.push_back({day.dayNumber, day.Reward()});
    const auto isCollected = [&data](const std::string& id) { return data.Profile()->HasCollectedItem(id); };
    _items = AdventTreeRules::TrayItems(std::move(rewards), data.Config()->AllItems(), isCollected);

    Bind(true);
    if (!_items.empty()) logic.Overlay().DecorateTray->Show(_items);
    _tree->SetAccepting(true);
    Refresh();
}

void AdventHouseTreeDecorate::Bind(bool isOn) {
    if (std::exchange(_isBound, isOn) == isOn) return;
    AdventDragHandler& drags = *_logic->Stage().dragHandler;
    AdventDecorateTray& tray = *_logic->Overlay().DecorateTray;
    const auto bind = [&](auto& event, auto method) {
        if (isOn) event.Add(this, method);
        else event.Remove(this, method);
    };
    bind(drags.DroppedOnTray, &AdventHouseTreeDecorate::HandleReleasedAway);
    bind(drags.Missed, &AdventHouseTreeDecorate::HandleReleasedAway);
    bind(drags.Refused, &AdventHouseTreeDecorate::HandleRefused);
    bind(drags.TappedWithoutDrag, &AdventHouseTreeDecorate::HandleReleasedInPlace);
    bind(drags.Cancelled, &AdventHouseTreeDecorate::HandleReleasedInPlace);
    bind(_tree->Placed, &AdventHouseTreeDecorate::HandlePlaced);
    bind(_logic->Overlay().DoneButton->Pressed, &AdventHouseTreeDecorate::HandleDone);
    drags.TrayRect = isOn && !_items.empty() ? tray.DropRect() : nullptr;
    if (!isOn) {
        tray.Lift = nullptr;
        tray.IsItemHeld = nullptr;
        _tree->TrayHintPoint = nullptr;
        _tree->DoneHint = nullptr;
        return;
    }
    tray.IsItemHeld = [&drags] { return drags.IsDragging(); };
    tray.Lift = [this](AdventDecorateTrayCell& cell, const PointerEvent& event) { return Lift(cell, event); };
    tray.Dragged = [this, &drags](AdventDecorateTrayCell&, const PointerEvent& event) {
        if (drags.ActiveItem()) drags.Drag(*drags.ActiveItem(), event);
    };
    tray.DragEnded = [this](AdventDecorateTrayCell& cell, const PointerEvent& event) { DragEnded(cell, event); };
    _tree->TrayHintPoint = [this] { return TrayHintPoint(); };
    _tree->DoneHint = [this] { _logic->Overlay().DoneButton->PlayGlow(); };
}

void AdventHouseTreeDecorate::Finish() {
    if (!_isBound) return;
    Stop(false);
    std::vector<std::pair<std::string, Vec2>> baubles;
    for (const auto& bauble : _stack) baubles.emplace_back(bauble->ItemId(), bauble->RestWorldRect().Center());
    _finished = AdventTreeSave::Entries(baubles, _tree->DrawnWorldRect());
}

void AdventHouseTreeDecorate::End() {
    if (_isBound) Stop(true);
    _tree = nullptr;
    _items.clear();
}

void AdventHouseTreeDecorate::Stop(bool instant) {
    AdventDragHandler& drags = *_logic->Stage().dragHandler;
    if (drags.IsDragging()) drags.Cancel(*drags.ActiveItem());
    Bind(false);
    _logic->Overlay().DecorateTray->Hide(instant);
    _logic->Overlay().DoneButton->SetShown(false);
    _tree->SetAccepting(false);
    for (const auto& bauble : _stack) bauble->SetInteractive(false);
}

// Out of the tray

Vec2 AdventHouseTreeDecorate::OnTree(Vec2 screen) const {
    const Camera& camera = _logic->Stage().cameraControl->GameCamera();
    return Vec2(WorldAt(&camera, screen, _tree->Baubles()->Position().z));
}

bool AdventHouseTreeDecorate::Lift(AdventDecorateTrayCell& cell, const PointerEvent& event) {
    AdventDragHandler& drags = *_logic->Stage().dragHandler;
    if (!cell.IsShown() || drags.IsDragging()) return false;
    SceneObject& made = SceneObject::Create(*_prefab, _tree->Baubles());
    AdventDecoration& bauble = *made.Get<AdventDecoration>();
    made.SetPosition(Vec3(OnTree(event.screen), _tree->Baubles()->Position().z));
    const float height = AdventHouseItemShape::DrawnRect(cell.Item()->Bauble()).Size().y;
    made.SetLocalScale(AdventTreeRules::BaubleScale(height * std::abs(made.Scale().y), _tree->BaubleHeightWorld()));
    bauble.Setup(cell.Item());
    _stack.emplace_back(bauble);
    cell.SetShown(false);
    drags.Press(*bauble.Draggable(), event, true);
    return true;
}

void AdventHouseTreeDecorate::DragEnded(AdventDecorateTrayCell&, const PointerEvent& event) {
    AdventDragHandler& drags = *_logic->Stage().dragHandler;
    if (drags.ActiveItem()) drags.Release(*drags.ActiveItem(), event);
}

// Onto the tree, or back

AdventDecoration* AdventHouseTreeDecorate::BaubleOf(const AdventDraggable& item) const {
    AdventDecoration* bauble = item.Get<AdventDecoration>();
    return bauble && std::ranges::find(_stack, bauble, &Ref<AdventDecoration>::Get) != _stack.end() ? bauble : nullptr;
}

// Its cell leaves no gap.
void AdventHouseTreeDecorate::HandlePlaced(AdventDecoration& bauble, Vec2) {
    _stack = AdventDecorationPlan::BringToTop(std::move(_stack), Ref(bauble));
    if (auto* cell = _logic->Overlay().DecorateTray->CellFor(bauble.ItemId())) cell->Object().SetActive(false);
    Refresh();
    Placed.Raise(bauble);
}

void AdventHouseTreeDecorate::HandleReleased(AdventDraggable& item, bool isAway) {
    AdventDecoration* bauble = BaubleOf(item);
    if (bauble && AdventTreeRules::SendsToTray(bauble->IsPlaced(), isAway)) ToTray(*bauble);
}

void AdventHouseTreeDecorate::ToTray(AdventDecoration& bauble) {
    if (auto* cell = _logic->Overlay().DecorateTray->CellFor(bauble.ItemId())) {
        cell->Object().SetActive(true);
        cell->SetShown(true);
    }
    std::erase(_stack, &bauble);
    Destroy(&bauble.Object());
    Refresh();
}

int AdventHouseTreeDecorate::PlacedCount() const {
    return int(std::ranges::count_if(_stack, [](const auto& bauble) { return bauble->IsPlaced(); }));
}

void AdventHouseTreeDecorate::Refresh() {
    Baubles placed;
    std::vector<Box> drawn;
    for (std::size_t i = 0; i < _stack.size(); ++i) {
        _stack[i]->SetSortingOrder(AdventDecorationPlan::StackSortingOrder(int(i)));
        if (!_stack[i]->IsPlaced()) continue;
        placed.push_back(_stack[i]);
        drawn.push_back(_stack[i]->RestWorldRect());
    }
    const std::vector<Vec2> sizes =
        AdventTapTargets::Sizes(drawn, AdventTapTargets::MIN_SIDE_ON_SCREEN * _logic->ContentScale());
    for (std::size_t i = 0; i < placed.size(); ++i) placed[i]->SetTapSize(sizes[i]);
    _logic->Overlay().DoneButton->SetShown(_isBound && AdventTreeRules::DoneShows(PlacedCount(), int(_items.size())));
}

void AdventHouseTreeDecorate::HandleDone() { DonePressed.Raise(); }

std::optional<Vec2> AdventHouseTreeDecorate::TrayHintPoint() const {
    const AdventDecorateTray& tray = *_logic->Overlay().DecorateTray;
    if (!tray.IsShown()) return {};
    for (const auto& cell : tray.Cells()) {
        if (!cell || !cell->Object().IsActive() || !cell->IsShown()) continue;
        return Vec2(cell->Object().Position());
    }
    return {};
}

}  // namespace TC::World::Game::AdventCalendar
