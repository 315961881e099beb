#pragma once
#include "core/launcher.h"
#include "hub/hub_globals.h"

namespace Hub {

// Prepares the device and the hub when the app starts, and opens the main menu once the services are there.
class Boot : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnCreated() override;
    void OnFirstFrame() override;

private:
    void OnLauncherComplete();
    void CheckSaveData();
    Engine::Task<> LoadTitle();

    HubGlobals::MenuType _firstMenu = HubGlobals::MenuType::Pathway;
    Engine::Ref<Launcher> _launcher;
    float _extraDelay = 0;  // seconds
};

}  // namespace Hub
