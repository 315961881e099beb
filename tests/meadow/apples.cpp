/*
 * Lets apples be dragged into a basket. Pressing lifts an apple, dragging moves it, and letting go
 * sends it home. A basket that it is dropped on calls FallInto, which sets _basket; from then on
 * the apple ignores presses and drags.
 */
#include "tests/meadow/apples.h"

#include "engine/draw/drawable.h"
#include "engine/draw/particles.h"
#include "engine/input/pointer_event.h"
#include "tests/meadow/speaker.h"

namespace Meadow {

using namespace Engine;

static const Registered<Apple, Basket> registered;

void Apple::OnCreated() { _home = Object().LocalPosition(); }

// It follows from the first move on: a small finger doesn't know of thresholds.
void Apple::OnPotentialDrag(PointerEvent& event) { event.usesDragThreshold = false; }

void Apple::OnPointerDown(PointerEvent& event) {
    if (_basket) return;
    // Keeps the distance to the finger, so the apple doesn't jump to it at the first move.
    _grip = Object().Position() - event.world;
    SetLifted(true);
}

void Apple::OnDrag(PointerEvent& event) {
    if (!_basket) Object().SetPosition(event.world + _grip);
}

void Apple::OnPointerUp(PointerEvent&) {
    SetLifted(false);
    if (!_basket) Tween::LocalPosition(&Object(), _home, 0.45f).Ease(Ease::OutBack);
}

void Apple::SetLifted(bool isLifted) {
    // A flight home may still be under way and would pull against the finger.
    Tween::StopAll(&Object());
    Tween::Scale(&Object(), isLifted ? 1.25f : 1, 0.2f).Ease(Ease::OutBack);
    Get<Drawable>()->order = isLifted ? 90 : 40;
}

void Apple::FallInto(SceneObject& basket, Vec3 place) {
    _basket = basket;
    Tween::StopAll(&Object());
    Object().SetParent(basket);
    Get<Drawable>()->order = 34;  // behind the basket's front
    // The growing or shrinking was just stopped, perhaps halfway, so the size is set outright.
    Object().SetLocalScale(1);
    Tween::LocalPosition(&Object(), place, 0.5f).Ease(Ease::OutBounce);
}

void Basket::Describe(Fields& field) {
    field("wanted", _wanted);
    field("sparkles", _sparkles);
    field("dropped", _dropped);
    field("full", _full);
    field("praise", _praise);
}

void Basket::OnDrop(PointerEvent& event) {
    Apple* apple = event.dragged ? event.dragged->GetInParents<Apple>() : nullptr;
    if (!apple) return;
    // The first three apples lie side by side at x -0.42, 0 and 0.42.
    apple->FallInto(Object(), {0.42f * float(_count - 1), 1.2f});
    Tween::PunchScale(&Object(), {0.08f, -0.08f, 0}, 0.5f, 5);
    Speaker::Play(_dropped.Get());
    if (++_count < _wanted) return;
    if (auto sparkles = _sparkles ? _sparkles->Get<Particles>() : nullptr) sparkles->Play();
    Speaker::Play(_full.Get());
    Speaker::Play(_praise.Get(), 0.6f);
}

}  // namespace Meadow
