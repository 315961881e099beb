/*
 * Fills a scrolling bar with a cell for each bauble and passes on what the cells report. Whether
 * it is shown is held in the canvas group's takesTouches, which changes at once, while the alpha
 * follows in a fade and the canvas goes off only after fading out. The LiftRequested callback
 * decides about a lift; the tray then remembers the cell and the finger. While it is shown it
 * checks each frame whether the screen has changed and the cells need another size.
 */
#include "advent/house/tree/decorate_tray.h"

#include <algorithm>

#include "advent/house/tree/picture_layout.h"
#include "advent/house/tree/tray_cell.h"
#include "advent/presentation/stage.h"
#include "advent/presentation/touch/interaction_settings.h"
#include "engine/base/log.h"
#include "engine/draw/screen.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

static const Registered<AdventDecorateTray> registered;

void AdventDecorateTray::Describe(Fields& field) {
    FIELDS(field, _canvas, _canvasGroup, _scrollRect, _dropRect, _cellPrefab, _cellSize, _minBarHeight, _fadeSeconds);
}

void AdventDecorateTray::OnCreated() {
    _cellHitSize = {_cellSize, _cellSize};
    _canvasGroup->takesTouches = _canvasGroup->isInteractable = false;
    _canvasGroup->alpha = 0;
    _canvas->SetEnabled(false);
}

void AdventDecorateTray::OnLateUpdate() {
    if (!IsShown()) return;
    ApplyHitSize(false);
    // The shelf must not scroll while a bauble is held. The switch is touched only when it has to
    // change.
    if (_scrollRect->IsSwitchedOn() != CanScroll()) _scrollRect->SetEnabled(CanScroll());
}

void AdventDecorateTray::Show(const std::vector<Ref<AdventItem>>& items) {
    if (IsShown()) {
        Log::Warning(this, "[Advent] Decorate tray Show while it is shown: ignored");
        return;
    }
    for (const auto& cell : std::exchange(_cells, {})) {
        if (!cell) continue;
        // Switched off first, so that an old cell is out of the layout even if it is destroyed a
        // little later.
        cell->Object().SetActive(false);
        Destroy(&cell->Object());
    }
    _liftingCell = nullptr;
    _canvas->SetEnabled(true);
    // Forced, and done before the cells are made, since CreateCell() gives each of them the
    // present _cellHitSize.
    ApplyHitSize(true);
    for (const auto& item : items) {
        if (item) CreateCell(item, _cells.size());
    }
    // The layout must know the new cells before the scroll position is set back to the start.
    _dropRect->LayOutNow();
    _scrollRect->SetEnabled(true);
    _scrollRect->StopMovement();
    _scrollRect->SetHorizontalPosition(0);
    _canvasGroup->takesTouches = _canvasGroup->isInteractable = true;
    FadeTo(1, false);
}

void AdventDecorateTray::Hide(bool instant) {
    _canvasGroup->takesTouches = _canvasGroup->isInteractable = false;
    _liftingCell = nullptr;
    _scrollRect->StopMovement();
    // Once hidden, OnLateUpdate() no longer looks after this switch, so it is put back here.
    _scrollRect->SetEnabled(true);
    FadeTo(0, instant);
}

void AdventDecorateTray::FadeTo(float alpha, bool instant) {
    _fadeTween.Stop();
    if (instant || _fadeSeconds <= 0) {
        _canvasGroup->alpha = alpha;
        return FinishFade();
    }
    _fadeTween = Tween::Alpha(_canvasGroup.Get(), alpha, _fadeSeconds).Ease(Ease::OutSine).Unscaled();
    _fadeTween.Then(this, &AdventDecorateTray::FinishFade);
}

void AdventDecorateTray::FinishFade() {
    // Also called after fading in, and the tray may have been shown again meanwhile; the canvas
    // goes off only if neither is so.
    if (!IsShown() && _canvasGroup->alpha <= 0) _canvas->SetEnabled(false);
}

// Cells

AdventDecorateTrayCell* AdventDecorateTray::CellFor(const std::string& itemId) const {
    for (const auto& cell : _cells) {
        if (cell && !itemId.empty() && cell->Item()->Id() == itemId) return cell.Get();
    }
    return nullptr;
}

AdventDecorateTrayCell* AdventDecorateTray::InsertCell(const Ref<AdventItem>& item, int index) {
    if (!item) {
        Log::Warning(this, "[Advent] Decorate tray InsertCell without an item: ignored");
        return nullptr;
    }
    // A bauble gets no second cell: the known one is shown again where it is, and the index is
    // ignored.
    if (Cell* known = CellFor(item->Id())) {
        known->SetShown(true);
        return known;
    }
    // With three cells an index of 7 becomes 3, the end, and -1 becomes 0.
    return &CreateCell(item, std::size_t(std::clamp(index, 0, int(_cells.size()))));
}

AdventDecorateTrayCell& AdventDecorateTray::CreateCell(const Ref<AdventItem>& item, std::size_t index) {
    SceneObject& made = SceneObject::Create(*_cellPrefab, &_scrollRect->content->Object());
    // Done before the list changes, while _cells[index] is still the cell whose place is taken. At
    // the end of the list nothing needs to move.
    if (index < _cells.size() && _cells[index]) made.SetSiblingIndex(_cells[index]->Object().SiblingIndex());
    Cell& cell = *made.Get<Cell>();
    _cells.emplace(_cells.begin() + std::ptrdiff_t(index), cell);
    cell.Setup(*this, item);
    cell.SetHitSize(_cellHitSize);
    cell.SetShown(true);
    return cell;
}

float AdventDecorateTray::BarHeight(float cellHeight, float verticalInsets, float minBarHeight) {
    // With a minimum of 220 and insets of 30, a cell of 168 gives 220 and one of 240 gives 270.
    // Negative insets count as none.
    return std::max(minBarHeight, cellHeight + std::max(verticalInsets, 0.f));
}

void AdventDecorateTray::ApplyHitSize(bool isForced) {
    const float dpi = AdventInteractionSettings::ScreenDpi(), scale = _canvas->ScaleFactor();
    const Vec4 screen{Screen::Size().x, Screen::Size().y, dpi, scale};
    if (!isForced && screen == _hitScreen) return;
    _hitScreen = screen;
    const float smallest = AdventStage::Of(*this).Settings().MinTapTargetCm;
    _cellHitSize = AdventPictureLayout::HitSize({_cellSize, _cellSize}, smallest, dpi, scale);
    _tapTargetCm = AdventPictureLayout::UnitsToCentimetres(_cellHitSize.y, dpi, scale);

    // What the bar has above and below the viewport, measured before the bar gets its new height.
    const float insets = _dropRect->Size().y - _scrollRect->Viewport()->Size().y;
    _dropRect->SetSize({_dropRect->Size().x, BarHeight(_cellHitSize.y, insets, _minBarHeight)});
    for (const auto& cell : _cells) {
        if (cell) cell->SetHitSize(_cellHitSize);
    }
}

// Lifting

bool AdventDecorateTray::TryLift(Cell& cell, const PointerEvent& event) {
    // With nobody to take the bauble the lift is refused, and the cell goes on to see whether it
    // may scroll.
    if (!LiftRequested || !LiftRequested(cell, event)) return false;
    _liftingCell = cell;
    _liftPointerId = event.pointer;
    return true;
}

void AdventDecorateTray::ForwardEndDrag(Cell& cell, const PointerEvent& event) {
    // Only the finger that lifted may clear this. The event is raised in either case, so its
    // listener hears the end even if Hide() has already forgotten the lift.
    if (_liftingCell == &cell && _liftPointerId == event.pointer) _liftingCell = nullptr;
    DragEnded.Raise(cell, event);
}

}  // namespace TC::World::Game::AdventCalendar
