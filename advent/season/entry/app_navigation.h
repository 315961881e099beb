#pragma once
#include <functional>
#include <string>

#include "core/voruziv/loading/scene_load_events.h"

namespace TC::World::Game::AdventCalendar {

// The ways between the app and the advent. False when there is no way: then the child stays where it is.
class AdventAppNavigation {
public:
    using AssetReferenceScene = Tidewell::VorUziv::Core::Loading::AssetReferenceScene;

    static constexpr std::string_view PREFIX = "[Advent] [Navigation]";
    static constexpr std::string_view APP_SCENE = "hub_main_menu";

    // Puts the advent's host scene in place of the present one. When that doesn't succeed, the child comes back here.
    // Until the app's texts have been read nothing changes, and whoever has gone elsewhere meanwhile is left there:
    // then the way in is given up.
    static bool OpenHost(const AssetReferenceScene& hostScene, Engine::Callback<> givenUp = {});
    static bool ReturnToApp(const std::string& sceneName);

    static std::string AppSceneToReturnTo(const std::string& activeSceneName) {
        return activeSceneName.empty() ? std::string(APP_SCENE) : activeSceneName;
    }

private:
    static void StopAppMusic();
    static void WhenLocalizationReady(std::function<void()> next);
    static void LoadHost(const AssetReferenceScene& hostScene, const std::string& appScene,
                         const Engine::Callback<>& givenUp);
};

}  // namespace TC::World::Game::AdventCalendar
