#pragma once
#include "engine/scene/component.h"
#include "engine/tween/tween.h"

namespace Engine {

// Something to tap, on a canvas or on a picture with a collider: "Button": "/Menu:Open". It gives way under the finger
// and springs back. Its object has its own scale again when the click is told.
class Button : public Component {
public:
    void Describe(Fields& field) override;
    void OnPointerDown(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;
    void OnPointerClick(PointerEvent& event) override;
    void OnDisabled() override;

    bool CanBePressed() const;  // also asks the groups around it

    Event<> onClick;
    Event<> onPress;  // at once when a finger comes down: for sounds
    bool isInteractable = true;
    float squash = 0.92f;  // of its size while it is pressed; 1: stays as it is

private:
    void Show(float factor);

    Tween _motion;
    Vec3 _rest;   // its scale when nobody presses it
    Vec3 _shown;  // the one that it was given last
    float _factor = 1;
};

}  // namespace Engine
