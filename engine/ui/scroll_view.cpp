/*
 * Scrolls by changing the content's local position. A drag computes the place from where it began,
 * and OnLateUpdate measures the resulting speed; once the finger has left, the same hook takes the
 * wheel and lets Glide carry on with that speed or lead back to an end. All of these and
 * SetPosition move the content through MoveTo. Late updates compare places, so onScrolled comes
 * whatever caused the move.
 */
#include "engine/ui/scroll_view.h"

#include <cmath>

#include "engine/input/input.h"
#include "engine/input/pointer_event.h"
#include "engine/time/clock.h"
#include "engine/ui/axis.h"

namespace Engine {
namespace {

const Registered<ScrollView> registered;

constexpr float Slowdown = 2;    // how quickly gliding ends, per second
constexpr float Stiffness = 14;  // of the way back to the end, per second
constexpr float LeastSpeed = 5;  // below it stands still
constexpr float NotchOfWheel = 120;

// The farther beyond the end, the less it follows the finger.
float Softened(float beyond, float room) {
    // The result approaches the room but stays below it. Room 100 with 100 beyond gives (1 - 1 /
    // 1.55) * 100, about 35. The minimum of 1 keeps the division valid.
    const float reach = std::max(room, 1.f);
    return std::copysign((1 - 1 / (std::abs(beyond) * 0.55f / reach + 1)) * reach, beyond);
}

}  // namespace

void ScrollView::Describe(Fields& field) {
    FIELDS(field, content);
    field("horizontal", isHorizontal);
    field("vertical", isVertical);
    field("elastic", isElastic);
    field("inertia", hasInertia);
    FIELDS(field, onScrolled);
}

Rect* ScrollView::Viewport() const {
    // Null without content too, so checking Viewport() also covers Place, ContentAt and Overshoot,
    // which use the content unchecked.
    const SceneObject* around = content ? content->Object().Parent() : nullptr;
    return around ? around->Get<Rect>() : nullptr;
}

// A window that has changed its size moves the content first.
Vec2 ScrollView::Place() const {
    content->Area();
    return Vec2(content->Object().LocalPosition());
}

Box ScrollView::ContentAt(Vec2 place) const {
    const Box area = content->Area();
    const Vec2 scale(content->Object().LocalScale());
    return {place + area.min * scale, place + area.max * scale};
}

Vec2 ScrollView::VisiblePart() const {
    if (!Viewport()) return Vec2::One;
    const Vec2 whole = ContentAt(Place()).Size(), seen = Viewport()->Size();
    return {whole.x > seen.x ? seen.x / whole.x : 1, whole.y > seen.y ? seen.y / whole.y : 1};
}

void ScrollView::Show(const Rect& item) {
    const Box whole = content->WorldArea();
    const Vec2 seen = VisiblePart(), middle = item.WorldArea().Center() - whole.min;
    for (const int axis : {0, 1}) {
        const float hidden = 1 - Along(seen, axis);
        if (!Scrolls(axis) || hidden <= 0) continue;
        // Seeing 0.4 of the content leaves 0.6 hidden. An item with its middle at 0.5 gets (0.5 -
        // 0.2) / 0.6 = 0.5; near an edge the clamp stops at the end.
        SetPosition(axis, Clamp01((Along(middle, axis) / Along(whole.Size(), axis) - Along(seen, axis) / 2) / hidden));
    }
}

float ScrollView::Position(int axis) const {
    if (!Viewport()) return 0;
    const Box whole = ContentAt(Place()), seen = Viewport()->Area();
    const float hidden = Along(whole.Size(), axis) - Along(seen.Size(), axis);
    if (hidden <= 0) return axis == 0 ? 0 : 1;  // all of it is seen, from its start
    return (Along(seen.min, axis) - Along(whole.min, axis)) / hidden;
}

void ScrollView::SetPosition(int axis, float position) {
    if (!Viewport()) return;
    const Vec2 whole = ContentAt(Place()).Size(), seen = Viewport()->Size();
    const float hidden = std::max(Along(whole, axis) - Along(seen, axis), 0.f);
    Vec2 place = Place();
    // A higher position shifts the content the other way: with 600 hidden, going from 0.5 to 1
    // moves it by -300.
    Along(place, axis) += (Position(axis) - position) * hidden;
    if (hidden == 0) Along(place, axis) += Overshoot(axis, place);
    MoveTo(place);
}

void ScrollView::MoveTo(Vec2 place) {
    SceneObject& object = content->Object();
    object.SetLocalPosition({place, object.LocalPosition().z});
}

// Adding the result to the place closes the gap; 0 means there is none. With the viewport from 0
// to 400 and content from 50 to 1050, it is -50. Content that fits is lined up at the left or the
// top.
float ScrollView::Overshoot(int axis, Vec2 place) const {
    const Box whole = ContentAt(place), seen = Viewport()->Area();
    const float first = Along(seen.min, axis) - Along(whole.min, axis);
    const float last = Along(seen.max, axis) - Along(whole.max, axis);
    if (Along(whole.Size(), axis) <= Along(seen.Size(), axis)) return axis == 0 ? first : last;
    return first < 0 ? first : std::max(last, 0.f);
}

void ScrollView::OnPotentialDrag(PointerEvent& event) {
    StopMovement();
    event.dragWays = {float(CanScroll(0)), float(CanScroll(1))};
}

void ScrollView::OnBeginDrag(PointerEvent& event) {
    if (!IsEnabled() || _isDragged || !Viewport()) return;
    _isDragged = true;
    _pointer = event.pointer;
    _grabbed = Viewport()->FromScreen(event.screen);
    _placeThen = _lastPlace = Place();
}

void ScrollView::OnDrag(PointerEvent& event) {
    if (!_isDragged || event.pointer != _pointer || !Viewport()) return;
    const Vec2 moved = Viewport()->FromScreen(event.screen) - _grabbed;
    // Starting from the place at the grab keeps the softening from being applied on top of its own
    // result.
    Vec2 place = _placeThen;
    for (const int axis : {0, 1}) {
        if (!Scrolls(axis)) continue;
        Along(place, axis) += Along(moved, axis);
        const float back = Overshoot(axis, place);
        Along(place, axis) += isElastic ? back - Softened(back, Along(Viewport()->Size(), axis)) : back;
    }
    MoveTo(place);
}

void ScrollView::OnEndDrag(PointerEvent& event) {
    if (event.pointer == _pointer) _isDragged = false;
}

void ScrollView::OnDisabled() {
    _isDragged = false;
    StopMovement();
}

void ScrollView::OnLateUpdate() {
    if (!Viewport()) return;
    const float seconds = Clock::UnscaledDelta();
    if (_isDragged) {
        // Over a few frames, as the last one before the finger leaves is often a still one.
        const Vec2 present = seconds > 0 ? (Place() - _lastPlace) / seconds : Vec2();
        // At 60 frames a second each frame takes the velocity a quarter of the way to the present
        // one.
        _velocity = Lerp(_velocity, present, std::min(seconds * 15, 1.f));
    } else {
        if (Input::Wheel() != 0) TakeWheel();
        for (const int axis : {0, 1}) {
            if (Scrolls(axis)) Glide(axis, seconds);
        }
    }
    if (Place() == std::exchange(_lastPlace, Place())) return;
    onScrolled.Raise();
}

void ScrollView::Glide(int axis, float seconds) {
    Vec2 place = Place();
    const float back = Overshoot(axis, place);
    float& speed = Along(_velocity, axis);
    if (back != 0 && isElastic) {
        // A spring that comes to rest without swinging.
        speed = (speed + Stiffness * Stiffness * back * seconds) / (1 + 2 * Stiffness * seconds);
        // Lands exactly on the end once this step would reach it or come within 0.1, instead of
        // creeping or shooting past.
        if (speed * back > 0 && std::abs(speed * seconds) + 0.1f >= std::abs(back)) {
            Along(place, axis) += back;
            speed = 0;
        }
    } else if (back != 0) {
        Along(place, axis) += back;
        speed = 0;
    } else {
        // The exponential makes the slowing independent of the frame rate: after half a second
        // about 37% of the speed is left.
        speed = hasInertia && std::abs(speed) > LeastSpeed ? speed * std::exp(-Slowdown * seconds) : 0;
    }
    Along(place, axis) += speed * seconds;
    if (place != Place()) MoveTo(place);
}

void ScrollView::TakeWheel() {
    const std::vector<SceneObject*> under = Input::ObjectsAt(Input::MousePosition());
    if (under.empty() || !under.front()->IsWithin(Object())) return;
    const int axis = isVertical ? 1 : 0;
    Vec2 place = Place();
    Along(place, axis) += Input::Wheel() * NotchOfWheel * (axis == 1 ? -1.f : 1.f);
    // Takes off the whole overshoot at once, so the wheel stops at the ends even when the view is
    // elastic.
    Along(place, axis) += Overshoot(axis, place);
    MoveTo(place);
}

}  // namespace Engine
