#pragma once
#include "core/launcher.h"
#include "engine/base/app_settings.h"
#include "hub/hub_globals.h"

namespace Hub {

// Prepares the device and the hub when the app starts, and opens the main menu once the services are there.
class Boot : public Engine::Component {
public:
    // For an app that starts here: its first scene, and the shapes of window that all scenes are made for.
    static Engine::AppSettings Settings();

    // For whoever works on a scene or a game: the app opens it in place of the main menu, as if it had been chosen in
    // `menu`. `place` is the name of a scene, or of a game or story among the activities.
    static void StartIn(std::string place, HubGlobals::MenuType menu = HubGlobals::MenuType::Special);

    // What to open for somebody who wants to see a scene: where it lies over another one, that one, which adds it.
    static std::string SceneToOpen(const std::string& wanted);

    void Describe(Engine::Fields& field) override;
    void OnCreated() override;
    void OnFirstFrame() override;

private:
    void OnLauncherComplete();
    Engine::Task<> LoadTitle();
    void OpenWantedPlace() const;

    HubGlobals::MenuType _firstMenu = HubGlobals::MenuType::Pathway;
    Engine::Ref<Launcher> _launcher;
    float _extraDelay = 0;  // seconds
};

}  // namespace Hub
