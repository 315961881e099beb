/*
 * Runs the decorating of a tree by drag: a bauble is spawned out of a tray cell, follows the
 * pointer through the stage's drag handler, and ends up either hung on the tree or destroyed with
 * its cell shown again. Begin gathers the items and hooks up events and callbacks; Finish and End
 * both go through Stop, but only Finish records placements. _stack holds the baubles that are out
 * of the tray, in drawing order, and _lifted the one in hand. Lifting, placing and returning a
 * bauble each call Refresh, which brings order, tap areas and the Done button up to date.
 */
#include "advent/house/tree/tree_decorate.h"

#include <algorithm>

#include "advent/activity/tree/decoration_plan.h"
#include "advent/activity/tree/tree_rules.h"
#include "advent/house/free_roam/decoration_set.h"
#include "advent/house/house_logic.h"
#include "advent/house/tree/decorate_button.h"
#include "advent/house/tree/decorate_tray.h"
#include "advent/house/tree/tray_cell.h"
#include "advent/presentation/camera/camera_control.h"
#include "advent/presentation/camera/world_scale.h"
#include "advent/presentation/touch/drag_handler.h"
#include "advent/presentation/touch/draggable.h"
#include "advent/presentation/touch/tap_targets.h"
#include "advent/rooms/activity_room.h"
#include "advent/rooms/goals/tree_area.h"
#include "advent/rooms/items/decoration.h"
#include "advent/season/game_data.h"
#include "engine/base/log.h"
#include "engine/draw/view_plane.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

static const Registered<AdventHouseTreeDecorate> registered;

void AdventHouseTreeDecorate::Begin(AdventHouse_Logic& logic) {
    // Must come before _logic changes: Stop takes the listeners, callbacks and tray down through
    // the logic they were set up with.
    End();
    // Only a new Begin clears these; End keeps them, so the placements can still be read after it.
    _finishedPlacements.reset();
    _logic = logic;
    _tree = logic.CurrentActivity() ? logic.CurrentActivity()->Tree() : nullptr;
    // Without a tree nothing is listened to, so IsActive stays false and Finish does nothing.
    if (!_tree) return;
    FindTrayItems();
    BeginListening();
    Answer(true);
    if (!_trayItems.empty()) logic.Overlay().DecorateTray->Show(_trayItems);
    // Needs the listening to have begun, because the Done button is shown only while IsActive
    // holds.
    Refresh();
}

void AdventHouseTreeDecorate::FindTrayItems() {
    const AdventGameData& data = _logic->GameData();
    if (!data.Config() || !data.Profile()) {
        Log::Warning(this, "[Advent] Tree: no {0} on the game data; the tray is empty",
                     data.Config() ? "profile" : "config");
        // The tray stays empty, so Begin does not show it and Answer gives the drag handler no
        // tray area.
        return;
    }
    std::vector<AdventTreeRules::DayReward<AdventItem>> rewards;
    // One entry per configured day goes in; which items the tray gets is left to TrayItems and the
    // isCollected check.
    for (const AdventDayEntry& day : data.Config()->Days()) rewards.push_back({day.dayNumber, day.Reward()});
    const auto isCollected = [&data](const std::string& id) { return data.Profile()->HasCollectedItem(id); };
    _trayItems = AdventTreeRules::TrayItems(std::move(rewards), data.Config()->AllItems(), isCollected);
}

// Everything is hooked up through _listening, so one End call in Stop drops it all, and its state
// doubles as IsActive.
void AdventHouseTreeDecorate::BeginListening() {
    using Self = AdventHouseTreeDecorate;
    const auto listen = [this](auto& event, auto method) { _listening.To(event, this, method); };
    AdventDecorateTray& tray = *_logic->Overlay().DecorateTray;
    listen(tray.Tapped, &Self::Wobble);
    listen(tray.Dragged, &Self::HandleTrayDragged);
    listen(tray.DragEnded, &Self::HandleTrayDragEnded);
    AdventDragHandler& drags = *_logic->Stage().dragHandler;
    listen(drags.DragStarted, &Self::HandleDragStarted);
    listen(drags.Dropped, &Self::HandleDropped);
    // Let go over the tray, beside everything or on a target that refuses counts as away. A tap or
    // a cancelled drag counts as in place, which HandleReleased passes on to SendsToTray.
    listen(drags.DroppedOnTray, &Self::HandleReleasedAway);
    listen(drags.Missed, &Self::HandleReleasedAway);
    listen(drags.Refused, &Self::HandleRefused);
    listen(drags.TappedWithoutDrag, &Self::HandleReleasedInPlace);
    listen(drags.Cancelled, &Self::HandleReleasedInPlace);
    listen(_tree->Placed, &Self::HandlePlaced);
    listen(_logic->Overlay().DoneButton->Pressed, &Self::HandleDonePressed);
}

// What the tray and the tree ask of whoever decorates.
void AdventHouseTreeDecorate::Answer(bool isOn) {
    AdventDecorateTray& tray = *_logic->Overlay().DecorateTray;
    AdventDragHandler& drags = *_logic->Stage().dragHandler;
    // An empty tray is no place to drop on, so the handler gets no rectangle then.
    drags.TrayRect = isOn && !_trayItems.empty() ? tray.DropRect() : nullptr;
    // The callbacks are cleared in both cases. With isOn false it ends there, so no lambda that
    // holds this or the drag handler stays behind.
    tray.ItemHeld = nullptr;
    tray.LiftRequested = nullptr;
    _tree->TrayHintPoint = nullptr;
    _tree->DoneHint = nullptr;
    _tree->SetAccepting(isOn);
    if (!isOn) return;
    tray.ItemHeld = [&drags] { return drags.IsDragging(); };
    tray.LiftRequested = [this](AdventDecorateTrayCell& cell, const PointerEvent& event) { return Lift(cell, event); };
    _tree->TrayHintPoint = [this] { return FirstCellPoint(); };
    _tree->DoneHint = [this] {
        if (_logic->Overlay().DoneButton->IsShown()) _logic->Overlay().DoneButton->PlayGlow();
    };
}

void AdventHouseTreeDecorate::Finish() {
    if (!IsActive()) return;
    // Stop comes first: it puts a bauble that is still in hand back and drops empty references, so
    // the loop below can dereference each entry.
    Stop(false);
    std::vector<std::pair<std::string, Vec2>> baubles;
    for (const auto& bauble : _stack) {
        if (bauble->IsPlaced()) baubles.emplace_back(bauble->ItemId(), bauble->RestWorldRect().Center());
    }
    // A bare tree gives an empty list, which is still set; no value at all means that Finish has
    // not run since Begin.
    _finishedPlacements = AdventTreeSave::Entries(baubles, _tree->DrawnWorldRect());
}

void AdventHouseTreeDecorate::End() {
    // After Finish the listening is over, so Stop is not run twice. _tree is cleared only
    // afterwards, because Answer inside Stop uses it.
    if (IsActive()) Stop(true);
    _tree = nullptr;
    _trayItems.clear();
}

void AdventHouseTreeDecorate::Stop(bool instant) {
    // Cancelled while the listeners are still there, so the handlers can settle the bauble
    // themselves. The next line catches one that is still in hand and not placed.
    _logic->Stage().dragHandler->CancelAll();
    if (_lifted && !_lifted->IsPlaced()) ReturnToTray(*_lifted);
    _lifted = nullptr;
    _listening.End();
    Answer(false);
    _logic->Overlay().DecorateTray->Hide(instant);
    // Hidden after ReturnToTray, whose Refresh runs while still active and may show the button
    // again.
    _logic->Overlay().DoneButton->SetShown(false);
    std::erase(_stack, nullptr);
    // The baubles stay where they hang but take no more presses.
    for (const auto& bauble : _stack) bauble->SetInteractive(false);
}

// Out of the tray

Vec2 AdventHouseTreeDecorate::OnTree(Vec2 screen) const {
    const Camera& camera = _logic->Stage().cameraControl->GameCamera();
    // Projects the pointer to the depth of the baubles' parent, then drops z.
    return Vec2(WorldAt(&camera, screen, _tree->Baubles()->Position().z));
}

// Returns true only if the drag handler really took the new bauble. While one is in hand, a second
// is refused, and a failed spawn leaves the cell as it was.
bool AdventHouseTreeDecorate::Lift(AdventDecorateTrayCell& cell, const PointerEvent& event) {
    AdventDragHandler& drags = *_logic->Stage().dragHandler;
    const bool canLift = AdventDecorateTrayDrag::CanLift(drags.IsDragging(), cell.IsShown());
    if (!_tree || _lifted || !canLift) return false;
    AdventDecoration* bauble = _logic->Building().DecorationSet->SpawnUnsaved(
        cell.Item(), OnTree(event.screen), _tree->Baubles(), _tree->BaubleHeightWorld());
    if (!bauble) return false;
    // Stack and _lifted are set before Press, because a DragStarted raised by it looks the bauble
    // up in _stack, and would forget _liftedCell if _lifted were not this bauble yet.
    _stack.emplace_back(bauble);
    _lifted = bauble;
    _liftedCell = cell;
    Refresh();
    cell.SetShown(false);
    drags.Press(*bauble->Draggable(), event, true);
    // If another item is active, or none, the bauble would hang in the air without a drag, so it
    // goes back at once.
    if (drags.ActiveItem() == bauble->Draggable()) return true;
    Log::Warning(bauble, "[Advent] Tree: the drag handler did not take {0}", bauble->Name());
    ReturnToTray(*bauble);
    return false;
}

void AdventHouseTreeDecorate::Wobble(AdventDecorateTrayCell& cell) {
    cell.PlayWobble();
    Missed.Raise();
}

void AdventHouseTreeDecorate::HandleTrayDragged(AdventDecorateTrayCell& cell, const PointerEvent& event) {
    // The press began on the cell, so the cell gets the pointer's moves and they are passed on. A
    // bauble taken from the tree has no _liftedCell, so no cell can move it.
    if (_lifted && _liftedCell == &cell) _logic->Stage().dragHandler->Drag(*_lifted->Draggable(), event);
}

void AdventHouseTreeDecorate::HandleTrayDragEnded(AdventDecorateTrayCell& cell, const PointerEvent& event) {
    if (!_lifted || _liftedCell != &cell) return;
    AdventDragHandler& drags = *_logic->Stage().dragHandler;
    // A copy of the reference, because Release may raise events whose handlers clear _lifted or
    // destroy the bauble.
    const Ref<AdventDecoration> bauble = _lifted;
    drags.Release(*bauble->Draggable(), event);
    // Nothing is left to do if a handler has dealt with the bauble, or if the drag handler still
    // holds it. Otherwise no event settled it, and it is settled here.
    if (!bauble || _lifted != bauble || drags.ActiveItem() == bauble->Draggable()) return;
    if (!bauble->IsPlaced()) ReturnToTray(*bauble);
    _lifted = nullptr;
}

// Onto the tree, or back

AdventDecoration* AdventHouseTreeDecorate::BaubleOf(const AdventDraggable& item) const {
    // Null unless the draggable carries a decoration from _stack, so the handlers ignore whatever
    // else the stage's drag handler moves.
    AdventDecoration* bauble = item.Get<AdventDecoration>();
    return bauble && std::ranges::find(_stack, bauble, &Ref<AdventDecoration>::Get) != _stack.end() ? bauble : nullptr;
}

void AdventHouseTreeDecorate::HandleDragStarted(AdventDraggable& item) {
    AdventDecoration* bauble = BaubleOf(item);
    // A bauble from the tray is already in _lifted and keeps its cell; one picked off the tree
    // becomes the lifted one, without a cell.
    if (!bauble || _lifted == bauble) return;
    _lifted = bauble;
    _liftedCell = nullptr;
}

// Its cell leaves no gap in the tray.
void AdventHouseTreeDecorate::HandlePlaced(AdventDecoration& bauble, Vec2) {
    if (!bauble.Draggable() || !BaubleOf(*bauble.Draggable())) return;
    // The bauble hung last moves to the end of the stack and so is drawn over the others.
    _stack = AdventDecorationPlan::BringToTop(std::move(_stack), Ref(bauble));
    if (_lifted == &bauble) _lifted = nullptr;
    AdventDecorateTrayCell* cell = _logic->Overlay().DecorateTray->CellFor(bauble.ItemId());
    // Lift only hid the cell, which stays active during the drag; now that the bauble hangs, the
    // whole object is switched off. A cell that is shown is left alone.
    if (cell && !cell->IsShown()) cell->Object().SetActive(false);
    // Comes before Placed, so its listeners find the Done button already matching the new count.
    Refresh();
    Placed.Raise(bauble);
}

// Somebody else than the tree may have taken it.
void AdventHouseTreeDecorate::HandleDropped(AdventDraggable& item, IAdventDropTarget&) {
    AdventDecoration* bauble = BaubleOf(item);
    if (bauble && !bauble->IsPlaced()) ReturnToTray(*bauble);
}

void AdventHouseTreeDecorate::HandleReleased(AdventDraggable& item, bool isAway) {
    AdventDecoration* bauble = BaubleOf(item);
    if (!bauble) return;
    if (AdventTreeRules::SendsToTray(bauble->IsPlaced(), isAway)) return ReturnToTray(*bauble);
    // A bauble that stays on the tree must be let go here too: Lift refuses as long as _lifted is
    // set.
    if (_lifted == bauble) _lifted = nullptr;
}

void AdventHouseTreeDecorate::ReturnToTray(AdventDecoration& bauble) {
    if (_lifted == &bauble) _lifted = nullptr;
    // Taken before the bauble is destroyed, as the cell is looked up or rebuilt from the item.
    const Ref<AdventItem> item = bauble.Item();
    std::erase(_stack, &bauble);
    Tween::StopAll(&bauble.Object());
    Destroy(&bauble.Object());

    AdventDecorateTray& tray = *_logic->Overlay().DecorateTray;
    AdventDecorateTrayCell* cell = tray.CellFor(item->Id());
    // The cell may be just hidden (lifted, never hung) or switched off (hung before), so both are
    // undone.
    if (cell) {
        cell->Object().SetActive(true);
        cell->SetShown(true);
    } else {
        std::vector<std::string> ids;
        // An empty cell still adds an id, so that positions in the list match positions in the
        // tray.
        for (const auto& other : tray.Cells()) ids.push_back(other ? other->Item()->Id() : "");
        cell = tray.InsertCell(item, AdventDecorationPlan::TrayInsertIndex(_trayItems, ids, item->Id()));
    }
    // Each return raises Missed through Wobble, also when Stop sends the bauble back.
    Wobble(*cell);
    Refresh();
}

int AdventHouseTreeDecorate::PlacedCount() const {
    // References can be empty between two Refresh calls, so they are checked here.
    return int(std::ranges::count_if(_stack, [](const auto& bauble) { return bauble && bauble->IsPlaced(); }));
}

void AdventHouseTreeDecorate::Refresh() {
    std::erase(_stack, nullptr);
    std::vector<AdventDecoration*> pressable;
    std::vector<Box> drawn;
    // Every bauble gets its place in the drawing order, but only those that hang and can be
    // pressed go into the two lists. These run in parallel: sizes[i] belongs to pressable[i].
    for (std::size_t i = 0; i < _stack.size(); ++i) {
        AdventDecoration& bauble = *_stack[i];
        bauble.SetSortingOrder(AdventDecorationPlan::StackSortingOrder(int(i)));
        if (!bauble.IsPlaced() || !bauble.IsInteractive()) continue;
        pressable.push_back(&bauble);
        drawn.push_back(bauble.RestWorldRect());
    }
    // The smallest side is set for the screen, so it is converted to world units at the current
    // content scale.
    const float smallest = AdventWorldScale::World(AdventTapTargets::MIN_SIDE_ON_SCREEN, _logic->ContentScale());
    const std::vector<Vec2> sizes = AdventTapTargets::Sizes(drawn, smallest);
    for (std::size_t i = 0; i < pressable.size(); ++i) pressable[i]->SetTapSize(sizes[i]);

    _logic->Overlay().DoneButton->SetShown(IsActive() && AdventTreeRules::DoneShows(PlacedCount(), CollectedCount()));
}

void AdventHouseTreeDecorate::HandleDonePressed() {
    if (IsActive() && _logic->Overlay().DoneButton->IsShown()) DonePressed.Raise();
}

// The idle hint shows the way from the tray to the tree

// At the upper edge of the bar, from where baubles come out.
std::optional<Vec2> AdventHouseTreeDecorate::FirstCellPoint() {
    const AdventDecorateTray& tray = *_logic->Overlay().DecorateTray;
    if (!IsActive() || !tray.IsShown()) return {};
    const AdventDecorateTrayCell* chosen = nullptr;
    const Box viewport = tray.Scroll().Viewport()->WorldArea();
    const auto middleOf = [](const AdventDecorateTrayCell& cell) { return cell.Get<Rect>()->WorldArea().Center(); };
    for (const auto& cell : tray.Cells()) {
        // Skips cells whose bauble hangs (switched off) or is in hand (hidden).
        if (!cell || !cell->Object().IsActive() || !cell->IsShown()) continue;
        const bool isInView = viewport.Contains(middleOf(*cell));
        // The first usable cell is the fallback, and the first one in view wins. With A scrolled
        // out, B lifted and C in view, A is chosen, then replaced by C, and the loop ends.
        if (!chosen || isInView) chosen = cell.Get();
        if (isInView) break;
    }
    if (!chosen) return {};
    // Asking for the hint may scroll the tray. The middle is therefore read again below, after the
    // cell has moved.
    if (!viewport.Contains(middleOf(*chosen))) ScrollTo(*chosen);
    return Vec2(middleOf(*chosen).x, tray.DropRect()->WorldArea().max.y);
}

void AdventHouseTreeDecorate::ScrollTo(const AdventDecorateTrayCell& cell) {
    ScrollView& scroll = _logic->Overlay().DecorateTray->Scroll();
    const Rect& content = *scroll.content;
    // Distance of the cell from the content's left edge: with the content starting at -600 and the
    // cell at -200, left is 400.
    const float left = content.Object().ToLocal(Vec3(cell.Get<Rect>()->WorldArea().min)).x - content.Area().min.x;
    // Ends a scroll that is still running, which would otherwise carry the content on past the
    // position set next.
    scroll.StopMovement();
    scroll.SetHorizontalPosition(AdventTreeRules::ScrollToShow(left, content.Size().x, scroll.Viewport()->Size().x));
}

}  // namespace TC::World::Game::AdventCalendar
