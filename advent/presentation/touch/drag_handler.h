#pragma once
#include <optional>
#include <string>
#include <vector>

#include "advent/presentation/touch/drop_target.h"
#include "engine/input/leading_finger.h"
#include "engine/input/pointer_event.h"
#include "engine/tween/tween.h"
#include "engine/ui/rect.h"

namespace TC::World::Game::AdventCalendar {

class AdventCameraControl;
class AdventDraggable;

// Carries one thing at a time through the scene, finds out who takes it when it is let go, and sends it home when
// nobody does. All events of a release come when nothing is held any more.
class AdventDragHandler : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnUpdate() override { LeaveToRestingHand(); }
    void OnDisabled() override { CancelAll(); }

    Engine::Event<AdventDraggable&> Taken;          // about to be lifted: whoever moves it lets go of it now
    Engine::Event<AdventDraggable&> DragStarted;    // lifted, at the press
    Engine::Event<AdventDraggable&> MovedPastSlop;  // once for each press: it is really pulled
    Engine::Event<AdventDraggable&> TappedWithoutDrag;
    Engine::Event<AdventDraggable&, IAdventDropTarget&> Dropped;  // after the target has accepted it
    Engine::Event<AdventDraggable&> Missed;
    Engine::Event<AdventDraggable&, IAdventDropTarget&, AdventDropRefusal> Refused;
    Engine::Event<AdventDraggable&> DroppedOnTray;  // the only release that leaves it where it is
    Engine::Event<AdventDraggable&> Cancelled;

    bool IsDragging() const { return bool(_active); }
    AdventDraggable* ActiveItem() const { return _active.Get(); }
    float DropRadius() const;  // in the world

    // What a finger does with an item. A press during another one is ignored, and so is every other finger, unless it
    // is the first that really moves.
    void Press(AdventDraggable& item, const Engine::PointerEvent& event, bool isAlreadyMoving = false);
    void Drag(AdventDraggable& item, const Engine::PointerEvent& event);
    void Release(AdventDraggable& item, const Engine::PointerEvent& event);
    void Cancel(AdventDraggable& item);  // it is at home at once
    void CancelAll();                    // the same, and no finger that is down carries anything more

    float RoomScale = 1;                 // of the present activity
    Engine::Ref<Engine::Rect> TrayRect;  // of the UI; what is let go above it is put back there

private:
    struct Pick {
        IAdventDropTarget* target = nullptr;
        bool isAccepted = false;
        AdventDropRefusal refusal = AdventDropRefusal::None;
    };

    AdventCameraControl* CameraControl() const;
    Engine::Vec2 OnPlaneOf(const AdventDraggable& item, Engine::Vec2 screen) const;
    bool IsHeld(const AdventDraggable& item, const Engine::PointerEvent& event) const;
    void PickUp(AdventDraggable& item, int pointer, Engine::Vec2 screen, bool isAlreadyMoving);
    void Lift(AdventDraggable& item, bool grows);
    void Grow(AdventDraggable& item);
    void ShrinkBack(AdventDraggable& item, bool atOnce);
    void LeaveToRestingHand();
    void TakeFromPalm(AdventDraggable& item, int pointer);
    void LetGo(AdventDraggable& item, bool atOnce);
    void GiveUp(bool atOnce);
    void Finish(const Engine::Ref<AdventDraggable>& item);
    void SendHome(AdventDraggable& item, bool atOnce = false);
    Pick TargetFor(AdventDraggable& item) const;

    std::vector<std::string> _dropMask;  // the layers on which targets are looked for; empty: all

    Engine::LeadingFinger _fingers;  // that have pressed something
    Engine::Ref<AdventDraggable> _active;
    int _pointerId = 0;
    Engine::Vec2 _pressScreenPosition, _lastScreenPosition;
    Engine::Vec2 _grabOffset;  // from the finger to the item
    bool _movedBeyondSlop = false;
    bool _staysClose = false;
    std::optional<Engine::Vec3> _restScale;  // while it is larger than usual
    Engine::Tween _liftTween;
};

}  // namespace TC::World::Game::AdventCalendar
