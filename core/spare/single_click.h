#pragma once
#include "engine/scene/component.h"
#include "engine/ui/button.h"
#include "engine/ui/press_events.h"

namespace Tidewell {

// Keeps a hasty child from pressing something twice: after each press it pauses, grown a little.
class SingleClick : public Engine::Component {
public:
    void OnInteraction();  // bound to what is pressed
    void EnableInteraction() { ToggleInteraction(true); }
    void DisableInteraction() { ToggleInteraction(false); }
    void ToggleInteraction(bool value);

    void Describe(Engine::Fields& field) override;
    void OnCreated() override;

private:
    float delayEnable = 3;  // seconds
    bool IsInteractive = true;
    Engine::Ref<Engine::Button> button;
    Engine::Ref<Engine::PressEvents> eventTrigger;
};

}  // namespace Tidewell
