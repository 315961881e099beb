/*
 * Shows one bauble in the tray and decides what a finger on it does. OnBeginDrag() settles this
 * once, and _mode then sends the finger's later events to the scroll view, to the tray's lift
 * events or nowhere. The end of the drag sets the mode back to None, without which no new drag
 * could begin.
 */
#include "advent/house/tree/tray_cell.h"

#include "advent/house/tree/decorate_tray.h"
#include "advent/house/tree/picture_layout.h"
#include "advent/rooms/items/bauble_view.h"
#include "advent/rooms/items/house_item_shape.h"
#include "engine/tween/tween.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

static const Registered<AdventDecorateTrayCell> registered;

void AdventDecorateTrayCell::Describe(Fields& field) {
    FIELDS(field, _canvasGroup, _slot, _mask);
    // The picture is listed under the name "_item"; the member _item is the bauble itself, which
    // Setup() sets.
    field("_item", _picture);
}

static Box WholeOf(const Picture* picture) {
    if (!picture) return {{}, {}};
    // The pivot is a fraction of the size. For 2 by 2 units and a pivot of (0.5, 0.5) the box runs
    // from (-1, -1) to (1, 1).
    const Vec2 size = picture->size / PixelsPerUnit, corner = picture->pivot * size * -1;
    return {corner, corner + size};
}

void AdventDecorateTrayCell::Setup(AdventDecorateTray& tray, Ref<AdventItem> item) {
    _tray = tray;
    _item = std::move(item);
    _mode = DragMode::None;
    Object().Rename("Cell-" + _item->Id());

    const AdventBaubleLayers bauble = _item->Bauble();
    const AdventPictureFit fit =
        AdventPictureLayout::Fit(AdventHouseItemShape::DrawnRect(bauble), WholeOf(bauble.Shape().Get()), _slot->Size());
    AdventBaubleView::Show(_picture.Get(), bauble);
    _picture->SetEnabled(!fit.IsEmpty());
    _mask->SetSize(fit.MaskSize);
    Rect& picture = *_picture->Get<Rect>();
    picture.SetSize(fit.PictureSize);
    picture.SetAnchored(fit.PictureOffset);
}

void AdventDecorateTrayCell::SetShown(bool isShown) {
    // Must come before the alpha is set, as IsShown() reads it. A cell that is shown already
    // doesn't pop again.
    if (isShown && !IsShown()) Tween::Scale(&_slot->Object(), 1, 0.3f).From(0.5f).Ease(Ease::OutBack);
    _canvasGroup->alpha = isShown;
    _canvasGroup->takesTouches = _canvasGroup->isInteractable = isShown;
}

// "Lift me!"
void AdventDecorateTrayCell::PlayWobble() {
    constexpr float degrees = 12, seconds = 0.45f;
    if (IsShown()) Tween::ShakeAngles(&_slot->Object(), {0, 0, degrees}, seconds).From(Vec3());
}

void AdventDecorateTrayCell::SetHitSize(Vec2 size) { Get<Rect>()->SetSize(size); }

// Touches

void AdventDecorateTrayCell::OnPointerClick(PointerEvent&) {
    if (_mode == DragMode::None) _tray->Tapped.Raise(*this);  // a drag that ends here is no tap
}

void AdventDecorateTrayCell::OnPotentialDrag(PointerEvent& event) {
    _tray->Scroll().OnPotentialDrag(event);
    // Set after the scroll view has had the event, so that it can't undo it.
    event.dragWays.y = 1;  // out of the tray
}

void AdventDecorateTrayCell::OnBeginDrag(PointerEvent& event) {
    // A second finger can't take over a drag that is under way.
    if (!_tray || _mode != DragMode::None) return;
    _pointerId = event.pointer;
    const AdventTrayDragKind kind = AdventDecorateTrayDrag::Classify(event.screen - event.pressScreen);
    // A travel of (10, 6) lifts, as 6 is at least half of 10; (10, 4) scrolls. A lift that is
    // refused may still become a scroll.
    if (kind == AdventTrayDragKind::Lift && _tray->TryLift(*this, event)) {
        _mode = DragMode::Lift;
    } else if (_tray->IsLiftingOtherThan(event.pointer) || !_tray->CanScroll()) {
        _mode = DragMode::Ignored;
    } else {
        _mode = DragMode::Scroll;
        _tray->Scroll().OnBeginDrag(event);
    }
}

void AdventDecorateTrayCell::OnDrag(PointerEvent& event) {
    if (event.pointer != _pointerId) return;
    if (_mode == DragMode::Scroll) _tray->Scroll().OnDrag(event);
    if (_mode == DragMode::Lift) _tray->ForwardDrag(*this, event);
}

void AdventDecorateTrayCell::OnEndDrag(PointerEvent& event) {
    if (event.pointer != _pointerId) return;
    // Cleared before the tray is told, so its listeners find the cell ready for a new drag.
    const DragMode mode = std::exchange(_mode, DragMode::None);
    if (mode == DragMode::Scroll) _tray->Scroll().OnEndDrag(event);
    if (mode == DragMode::Lift) _tray->ForwardEndDrag(*this, event);
}

}  // namespace TC::World::Game::AdventCalendar
