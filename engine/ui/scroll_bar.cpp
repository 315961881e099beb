/*
 * Keeps the handle and a ScrollView in step, both ways. Late updates place the handle from the
 * view's position. A press or drag on the bar turns the pointer's place into a position and sets
 * it on the view.
 */
#include "engine/ui/scroll_bar.h"

#include "engine/input/pointer_event.h"
#include "engine/ui/axis.h"
#include "engine/ui/scroll_view.h"

namespace Engine {
namespace {

const Registered<ScrollBar> registered;

}  // namespace

void ScrollBar::Describe(Fields& field) {
    FIELDS(field, view, handle);
    field("vertical", isVertical);
    FIELDS(field, handleSize);
}

float ScrollBar::HandlePart() const { return handleSize < 0 ? Along(view->VisiblePart(), isVertical) : handleSize; }

void ScrollBar::OnLateUpdate() {
    if (!view || !handle) return;
    const float position = isVertical ? view->VerticalPosition() : view->HorizontalPosition();
    // With part 0.25 and position 0.5 the handle spans 0.375 to 0.625.
    const float part = HandlePart(), start = Clamp01(position) * (1 - part);
    Along(handle->anchorMin, isVertical) = start;
    Along(handle->anchorMax, isVertical) = start + part;
    handle->Object().SetActive(part < 1);  // there is more to see
}

void ScrollBar::ScrollTo(const PointerEvent& event) {
    const Rect* bar = Get<Rect>();
    if (!view || !bar) return;
    const Box area = bar->Area();
    const float length = Along(area.Size(), isVertical), part = HandlePart();
    if (length <= 0 || part >= 1) return;
    const float place = (Along(bar->FromScreen(event.screen), isVertical) - Along(area.min, isVertical)) / length;
    // Reverses OnLateUpdate, with the handle's middle under the pointer: place 0.5 and part 0.25
    // give 0.375 / 0.75 = 0.5. The return for part >= 1 keeps the divisor above 0.
    const float position = Clamp01((place - part / 2) / (1 - part));
    view->StopMovement();
    isVertical ? view->SetVerticalPosition(position) : view->SetHorizontalPosition(position);
}

}  // namespace Engine
