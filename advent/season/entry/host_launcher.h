#pragma once
#include <functional>
#include <string>
#include <vector>

#include "core/voruziv/loading/scene_load_events.h"

namespace TC::World::Game::AdventCalendar {

struct AdventHostLauncherRules {
    static bool AnyLoaded(const std::vector<std::string>& sceneNames,
                          const std::function<bool(const std::string&)>& isLoaded);
};

// Stands in the scene that stays for the whole visit to the advent, and brings in the calendar.
class AdventHostLauncher : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnFirstFrame() override { Start(Open()); }

private:
    Engine::Task<> Open();

    Engine::Ref<Tidewell::VorUziv::Core::Loading::GameEvents::GameEvent_SceneLoad> _eventSceneDoLoad;
    Tidewell::VorUziv::Core::Loading::AssetReferenceScene _calendarScene;
    std::vector<std::string> _adventSceneNames{"Game-AdventCalendar", "Game-AdventHouse"};
};

}  // namespace TC::World::Game::AdventCalendar
