#pragma once
#include "engine/scene/component.h"
#include "engine/ui/rect.h"

namespace Engine {

// Moves its content under the finger. What is seen of it is up to the rectangle that the content lies on, which usually
// has a RectMask. A quick finger sends it gliding; beyond its ends it gives way softly and comes back.
//
// The drag hooks may also be called by code, with the events of something that lies on the content. Switched off in the
// middle of a drag, it stops where it is.
class ScrollView : public Component {
public:
    void Describe(Fields& field) override;
    void OnPotentialDrag(PointerEvent& event) override;
    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;
    void OnLateUpdate() override;
    void OnDisabled() override;

    // How far it is scrolled, from 0 (left, bottom) to 1 (right, top).
    float HorizontalPosition() const { return Position(0); }
    float VerticalPosition() const { return Position(1); }
    void SetHorizontalPosition(float position) { SetPosition(0, position); }
    void SetVerticalPosition(float position) { SetPosition(1, position); }
    void Show(const Rect& item);  // brings it to the middle, as far as the content reaches
    void StopMovement() { _velocity = {}; }

    Rect* Viewport() const;    // the rectangle that the content lies on
    Vec2 VisiblePart() const;  // how much of the content can be seen at once, from 0 to 1

    Ref<Rect> content;
    bool isHorizontal = true, isVertical = true;
    bool isElastic = true;
    bool hasInertia = true;
    Event<> onScrolled;

private:
    float Position(int axis) const;
    void SetPosition(int axis, float position);
    bool Scrolls(int axis) const { return axis == 0 ? isHorizontal : isVertical; }
    bool CanScroll(int axis) const { return Scrolls(axis) && (axis == 0 ? VisiblePart().x : VisiblePart().y) < 1; }
    Vec2 Place() const;
    void MoveTo(Vec2 place);
    Box ContentAt(Vec2 place) const;              // in the viewport's space
    float Overshoot(int axis, Vec2 place) const;  // what leads back to the nearest end
    void Glide(int axis, float seconds);
    void TakeWheel();

    Vec2 _grabbed, _placeThen;  // where the finger took hold, and where the content was
    Vec2 _velocity, _lastPlace;
    int _pointer = 0;
    bool _isDragged = false;
};

}  // namespace Engine
