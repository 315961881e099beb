#pragma once
#include "engine/scene/component.h"

namespace Engine {

// Lets texts and other components hear of touches without a class of their own.
class PressEvents : public Component {
public:
    void Describe(Fields& field) override;
    void OnPointerDown(PointerEvent& event) override { onDown.Raise(event); }
    void OnPointerUp(PointerEvent& event) override { onUp.Raise(event); }
    void OnPointerClick(PointerEvent& event) override { onClick.Raise(event); }

    Event<PointerEvent&> onDown, onUp, onClick;
};

// Apart from the above, as whoever listens to drags keeps them from a list around it.
class DragEvents : public Component {
public:
    void Describe(Fields& field) override;
    void OnBeginDrag(PointerEvent& event) override { onBegin.Raise(event); }
    void OnDrag(PointerEvent& event) override { onDrag.Raise(event); }
    void OnEndDrag(PointerEvent& event) override { onEnd.Raise(event); }

    Event<PointerEvent&> onBegin, onDrag, onEnd;
};

class DropEvents : public Component {
public:
    void Describe(Fields& field) override { field("onDrop", onDrop); }
    void OnDrop(PointerEvent& event) override { onDrop.Raise(event); }

    Event<PointerEvent&> onDrop;
};

}  // namespace Engine
