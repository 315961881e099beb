#include "advent/house/tree/decorate_tray.h"

#include "advent/rooms/items/bauble_view.h"
#include "engine/time/tween.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

static const Registered<AdventDecorateTray, AdventDecorateTrayCell> registered;

// A cell

void AdventDecorateTrayCell::Describe(Fields& field) {
    field("_canvasGroup", _canvasGroup);
    field("_item", _picture);
}

void AdventDecorateTrayCell::Setup(AdventDecorateTray& tray, Ref<AdventItem> item) {
    _tray = tray;
    _item = std::move(item);
    Object().Rename("Cell-" + _item->Id());
    AdventBaubleView::Show(_picture.Get(), _item->Bauble());
}

void AdventDecorateTrayCell::SetShown(bool isShown) {
    _canvasGroup->alpha = isShown;
    _canvasGroup->takesTouches = isShown;
}

bool AdventDecorateTrayCell::IsShown() const { return _canvasGroup->alpha > 0.5f; }

void AdventDecorateTrayCell::OnPotentialDrag(PointerEvent& event) { _tray->Scroll().OnPotentialDrag(event); }

void AdventDecorateTrayCell::OnBeginDrag(PointerEvent& event) {
    if (_mode != DragMode::None) return;
    _pointer = event.pointer;
    const bool isHeld = _tray->IsItemHeld && _tray->IsItemHeld();
    const bool wantsLift = AdventDecorateTrayDrag::Lifts(event.screen - event.pressScreen);
    if (wantsLift && !isHeld && _tray->Lift && _tray->Lift(*this, event)) {
        _mode = DragMode::Lift;
    } else if (isHeld) {
        _mode = DragMode::Ignored;
    } else {
        _mode = DragMode::Scroll;
        _tray->Scroll().OnBeginDrag(event);
    }
}

void AdventDecorateTrayCell::OnDrag(PointerEvent& event) {
    if (event.pointer != _pointer) return;
    if (_mode == DragMode::Scroll) _tray->Scroll().OnDrag(event);
    if (_mode == DragMode::Lift) _tray->Dragged(*this, event);
}

void AdventDecorateTrayCell::OnEndDrag(PointerEvent& event) {
    if (event.pointer != _pointer) return;
    const DragMode mode = std::exchange(_mode, DragMode::None);
    if (mode == DragMode::Scroll) _tray->Scroll().OnEndDrag(event);
    if (mode == DragMode::Lift) _tray->DragEnded(*this, event);
}

// The tray

void AdventDecorateTray::Describe(Fields& field) {
    field("_canvasGroup", _canvasGroup);
    field("_scrollRect", _scroll);
    field("_dropRect", _dropRect);
    field("_cellPrefab", _cellPrefab);
    field("_fadeSeconds", _fadeSeconds);
}

void AdventDecorateTray::Show(const std::vector<Ref<AdventItem>>& items) {
    for (const auto& cell : std::exchange(_cells, {})) {
        if (cell) DestroyNow(&cell->Object());
    }
    for (const auto& item : items) {
        auto& cell = *SceneObject::Create(*_cellPrefab, &_scroll->content->Object()).Get<AdventDecorateTrayCell>();
        cell.Setup(*this, item);
        cell.SetShown(true);
        _cells.emplace_back(cell);
    }
    _scroll->StopMovement();
    _scroll->SetHorizontalPosition(0);
    _canvasGroup->takesTouches = true;
    Tween::Alpha(_canvasGroup.Get(), 1, _fadeSeconds).Ease(Ease::OutSine).Unscaled();
}

void AdventDecorateTray::Hide(bool instant) {
    _canvasGroup->takesTouches = false;
    Tween::StopAll(_canvasGroup.Get());
    if (instant) _canvasGroup->alpha = 0;
    else Tween::Alpha(_canvasGroup.Get(), 0, _fadeSeconds).Ease(Ease::OutSine).Unscaled();
}

AdventDecorateTrayCell* AdventDecorateTray::CellFor(const std::string& itemId) const {
    for (const auto& cell : _cells) {
        if (cell && cell->Item()->Id() == itemId) return cell.Get();
    }
    return nullptr;
}

}  // namespace TC::World::Game::AdventCalendar
