#pragma once
#include <string>

#include "core/voruziv/loading/scene_load_events.h"
#include "engine/scene/component.h"

namespace TC::World::Game::AdventCalendar {

// The way out of a scene of the advent: back to the app, or to another scene of the advent when it names no app scene.
// Whoever speaks falls silent.
class AdventExitButton : public Engine::Component {
public:
    static constexpr std::string_view PREFIX = "[Advent] [Exit]";

    void UE_TriggerSceneLoad();
    void Describe(Engine::Fields& field) override;

private:
    void StopVoicesAndEffects();

    std::string _appSceneName;
    Tidewell::VorUziv::Core::Loading::AssetReferenceScene _sceneAssetReference;
    Engine::Ref<Tidewell::VorUziv::Core::Loading::GameEvents::GameEvent_SceneLoad> _eventSceneLoad;

    bool _isBusy = false;  // the next scene is on its way
};

}  // namespace TC::World::Game::AdventCalendar
