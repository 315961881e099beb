#pragma once
#include "engine/draw/drawable.h"
#include "engine/tween/tween.h"

namespace Engine {

// A switch that a tap turns on or off: its knob slides from one side to the other, and its track changes colour.
//     "Toggle": { "knob": "Knob", "way": 60, "colorOn": "#5fca46", "onOn": "/Menu:Mute", "onOff": "/Menu:Unmute" }
class Toggle : public Component {
public:
    void Describe(Fields& field) override;
    void OnEnabled() override { Show(0); }
    void OnPointerClick(PointerEvent& event) override;

    bool IsOn() const { return _isOn; }
    void Set(bool isOn);  // tells nobody

    Event<> onOn, onOff;

private:
    void Show(float seconds);

    Ref<SceneObject> _knob;
    float _way = 0;  // from the middle to either side
    Color _colorOn, _colorOff;
    bool _isOn = false;
};

}  // namespace Engine
