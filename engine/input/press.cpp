/*
 * Follows one press from Begin to End or Cancel and tells the objects it concerns. Begin looks up
 * who takes the press, the click and the drag and keeps them in `_up`, `_click` and `_drag`.
 * MoveTo only stores the place, and TellMove turns it into a drag. The hooks share `_event` and
 * may change what lies there, cancel the click or make objects leave, so what a later step needs
 * is settled before they are called or checked again after.
 */
#include "engine/input/press.h"

#include <algorithm>
#include <vector>

#include "engine/base/log.h"
#include "engine/draw/camera.h"
#include "engine/draw/grouping.h"
#include "engine/draw/view_plane.h"
#include "engine/input/finger.h"
#include "engine/input/hasty_taps.h"
#include "engine/input/input.h"
#include "engine/input/tapped_only.h"
#include "engine/input/targets.h"
#include "engine/input/touches.h"
#include "engine/scene/component.h"
#include "engine/scene/life.h"
#include "engine/text/joined.h"
#include "engine/time/clock.h"

namespace Engine {
namespace {

// What isn't interactable swallows the touch.
SceneObject* ListenerFor(SceneObject* object, Hook hooks) {
    SceneObject* handler = HandlerFor(object, hooks);
    return handler && Grouping::Allows(*handler) ? handler : nullptr;
}

// Whose code answers there: "Hub.Friend, Button"
std::string ListenersOn(const SceneObject& object) {
    std::vector<std::string> names;
    for (const Component* component : object.Components()) {
        const Type& type = component->GetType();
        if (component->IsEnabled() && Has(type.hooks, AnyTouch)) names.push_back(type.name);
    }
    return Joined(names);
}

void LogAnswer(SceneObject* hit, const SceneObject* listener) {
    if (!hit) return Log::Info("[Touch] There is nothing");
    const SceneObject* deaf = listener ? nullptr : HandlerFor(hit, AnyPress);
    Log::Info("[Touch] {0}: {1}", hit->Path(),
              listener ? listener->Path() + " answers with " + ListenersOn(*listener)
              : deaf   ? deaf->Path() + " would answer, but is in a group that isn't interactable"
                       : "nobody listens");
}

}  // namespace

void Press::Begin(int pointer, Vec2 screen, std::map<int, Press>& all) {
    if (_isDown) Cancel();  // its end was lost
    const Hit hit = Targets().ForPress(screen);
    _isDown = true;
    // A hasty press still goes down and may drag; only its click is off.
    _canClick = !HastyTaps::IsOutdated(screen);
    _screen = screen;
    _depth = hit.world.z;
    _click = ListenerFor(hit.object, Hook::PointerClick);
    _up = ListenerFor(hit.object, Hook::PointerDown);
    // Whoever is kept in `_up` hears of the release, so the one that takes the press goes first,
    // then the one to be clicked.
    if (!_up) _up = _click;
    if (!_up) _up = ListenerFor(hit.object, Hook::PointerUp);
    _drag = ListenerFor(hit.object, Hook::BeginDrag | Hook::Drag);

    if (Touches::areLogged) {
        LogAnswer(hit.object, _up ? _up.Get() : _drag.Get());
        if (!_canClick) Log::Info("[Touch] It came in haste, and was meant for what had been there: no click");
    }

    _event = {};
    _event.pointer = pointer;
    _event.screen = _event.pressScreen = screen;
    _event.world = _event.pressWorld = hit.world;
    _event.camera = hit.camera;
    _event.pressed = _up;
    _event.hit = hit.object;
    _event.time = Clock::Unscaled();
    // The map holds this press too, hence the first check. Of two fingers on one button the first
    // was alone, and the second isn't as long as the first can still click.
    _event.isAlone = std::ranges::none_of(all, [this](const auto& other) {
        return &other.second != this && other.second._canClick && other.second._up == _up;
    });

    NoticeOthers(all);
    Tell(_up, Hook::PointerDown, &Component::OnPointerDown);
    Tell(_drag, Hook::PotentialDrag, &Component::OnPotentialDrag);
}

// A hand that rests is no company for the one that plays.
void Press::NoticeOthers(std::map<int, Press>& all) {
    // Company stays noted until the next Begin, even when the other finger has gone.
    _hasCompany = false;
    for (auto& [finger, other] : all) {
        if (&other == this || !other._isDown) continue;
        other._hasCompany = true;
        const Touch* touch = Input::Find(finger);
        // The mouse's other buttons have no Touch and count as company.
        _hasCompany |= !touch || !touch->rests;
    }
}

void Press::TellMove() {
    if (!_isDown || _screen == _event.screen) return;
    Aim();
    if (!_drag) return;
    if (!_event.isDragging) {
        const Vec2 way = (_screen - _event.pressScreen) * _event.dragWays;
        // With ways of (0, 1), a slide of (40, 5) counts as 5 pixels, so a threshold of 10 holds
        // it back.
        if (_event.usesDragThreshold && Length(way) <= DragThreshold()) return;
        _event.isDragging = true;
        _event.dragged = _drag;
        // What lies on the dragged thing is let go: a button in a list that begins to scroll.
        if (_drag != _click) _canClick = false;
        // TellUp empties `_up`, so End() won't tell the release a second time.
        if (_drag != _up) TellUp();
        Tell(_drag, Hook::BeginDrag, &Component::OnBeginDrag);
    }
    Tell(_drag, Hook::Drag, &Component::OnDrag);
}

void Press::End(std::map<int, Press>& all) {
    TellMove();
    // Looked at now, as the first of these calls may change what lies there.
    const Targets targets;
    // Decided before TellUp, whose hook may move or hide the thing. Whether the click is still
    // allowed is asked again after it.
    const bool isClick = _canClick && _click && MeansItsThing(targets);
    const Ref<SceneObject> target = targets.Top(_screen, _event.dragged.Get()).object;
    _event.hit = targets.Top(_screen).object;

    TellUp();
    if (isClick && _canClick && _click && Grouping::Allows(*_click)) {
        constexpr double longestPress = 3;  // seconds: even a slow child is quicker than a palm
        for (auto& [pointer, other] : all) {
            // If this press began at 10.0 and another at 6.5, the other is 3.5 seconds older and
            // loses its click. The loop also meets this press, whose click is thereby used up.
            const bool isPalm = _event.time - other._event.time > longestPress;
            if (isPalm || other._click == _click) other._canClick = false;
        }
        Tell(_click, Hook::PointerClick, &Component::OnPointerClick);
    }
    if (_event.isDragging) Tell(ListenerFor(target.Get(), Hook::Drop), Hook::Drop, &Component::OnDrop);
    TellEndOfDrag();
    _isDown = false;
}

// A small finger slides off what it taps, or pulls at it. But one that leaves a thing in a list wants to scroll, and of
// two hands one may be a palm.
bool Press::MeansItsThing(const Targets& targets) const {
    const bool canPull = !_drag && !_hasCompany && !_click->GetInParents<TappedOnly>();
    return targets.IsOn(*_click, _screen) || (canPull && targets.IsOn(*_click, _event.pressScreen));
}

void Press::Cancel() {
    _event.isCancelled = true;
    _canClick = false;
    TellUp();
    TellEndOfDrag();
    _isDown = false;
}

void Press::LetGoOf(const SceneObject& going) {
    if (!_isDown) return;
    // Only those who lose their object hear of a cancelled press; the rest go on with the old
    // value.
    const bool wasCancelled = std::exchange(_event.isCancelled, true);
    if (_click && _click->IsWithin(going)) _canClick = false;
    if (_up && _up->IsWithin(going)) TellUp();
    if (_drag && _drag->IsWithin(going)) {
        TellEndOfDrag();
        _drag = nullptr;
    }
    _event.isCancelled = wasCancelled;
}

// `_up` is emptied before the call, so the release is told once even if the hook leads back here.
void Press::TellUp() { Tell(std::exchange(_up, nullptr), Hook::PointerUp, &Component::OnPointerUp); }

void Press::TellEndOfDrag() {
    if (std::exchange(_event.isDragging, false)) Tell(_drag, Hook::EndDrag, &Component::OnEndDrag);
}

void Press::Aim() {
    _event.delta = _screen - _event.screen;
    _event.screen = _screen;
    _event.world = WorldAt(_event.camera.Get(), _screen, _depth);
    // Only a drag looks this up at each move, as it goes through all that can be touched. End()
    // looks anew in any case.
    if (_event.isDragging) _event.hit = Targets().Top(_screen).object;
}

void Press::Tell(const Ref<SceneObject>& object, Hook hook, Method method) {
    // The hooks get `_event` itself, so what OnPotentialDrag sets in it still holds for TellMove.
    Life::Tell(object.Get(), hook, [&](Component& component) { (component.*method)(_event); });
}

}  // namespace Engine
