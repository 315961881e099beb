#pragma once
#include "engine/draw/grouping.h"
#include "engine/tween/tween.h"

namespace Engine {

// A window over the screen: it comes in with a small bounce and leaves quickly, deaf to touches by then. While it is
// off its object is inactive.
class Popup : public Grouping {
public:
    void Describe(Fields& field) override;
    void OnEnabled() override;
    void OnDisabled() override;
    void Apply(Surroundings&) const override {}
    std::optional<bool> AllowsTouches() const override { return _isOn ? std::nullopt : std::optional(false); }

    void TurnOn();
    void TurnOff();  // tells at once that it is off; what is seen of it follows
    bool IsOn() const { return _isOn; }

    Event<> onTurnedOff;
    Ref<SceneObject> window;  // the part that bounces; null: all of it

private:
    SceneObject& Window() const { return window ? *window : Object(); }
    void TellEnd();
    void Leave();

    Tween _motion;
    Vec3 _rest;  // the window's own scale
    long _shownIn = 0;
    bool _isOn = false;
};

}  // namespace Engine
