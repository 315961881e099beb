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

}  // namespace Engine
