#pragma once
#include <string>

#include "engine/scene/template.h"
#include "engine/ui/popup.h"
#include "hub/popups/parent_gate2.h"

// Asks a parent whether the app may report that it has crashed. The page that says more lies behind a gate. The answer
// isn't kept: it goes to whoever listens. Where nobody does, there is nothing to ask.
class CrashlyticsManager : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;
    void OnFirstFrame() override;

    void Show() { _window->TurnOn(); }
    void UE_Agree() { Answer(true); }
    void UE_Decline() { Answer(false); }
    void UE_Privacy();

    Engine::Event<bool> Event_UserInteraction;

private:
    void Answer(bool agrees);
    void OnGateComplete(bool hasPassed);
    Engine::Task<> RaiseTestError();

    Engine::Ref<Engine::Popup> _window;
    Engine::Ref<Engine::Template> _parentGate;
    Engine::Ref<ParentGate2> _openGate;
    std::string _privacyUrl;
    Engine::Ref<Engine::SceneObject> _privacyLink;
    bool _autoOn = true;
    bool _testMode = false;  // raises an error, to see whether it arrives where reports go
};
