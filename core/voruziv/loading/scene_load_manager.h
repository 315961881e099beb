#pragma once
#include <vector>

#include "core/voruziv/events/game_events.h"
#include "core/voruziv/loading/scene_loader.h"

namespace Tidewell::VorUziv::Core::Loading {

// Brings scenes in beside the present one, and takes them out again, for whoever raises the scene channels. When asked
// to, it draws a curtain (LoadingAnimation) over the change.
//
// A load behind the curtain: the curtain is called; when it covers the screen the old scenes go and the new one comes;
// when its content says that it is ready, the curtain goes, and loading is complete.
class SceneLoadManager : public Engine::Component {
public:
    static const SceneLoadOptions DEFAULT_LOAD_OPTIONS;

    void Describe(Engine::Fields& field) override;

    // Bound to the channels' listeners in the scene.
    void E_OnSceneLoad(AssetReferenceScene scene, GameEvents::MaybeOptions options);
    void E_OnSceneUnload(AssetReferenceScene scene);
    void E_OnSceneReady();
    void E_OnLoadingAnimationReady();
    void E_OnLoadingAnimationComplete();

private:
    using Channel = Engine::Ref<Core::GameEvents::GameEvent_Void>;

    SceneLoader& TakeLoader();
    Engine::Task<> LoadWaiting();
    int DestroyActive();
    void CheckIsFinished();
    void Finish();
    void Debug(std::string_view message) const;
    static void Raise(const Channel& channel);

    Channel _eventLoadingStarted;
    Channel _eventLoadingComplete;
    Channel _eventUnloadingComplete;
    Channel _eventHideLoadingAnimation;
    Channel _eventShowLoadingAnimation;
    bool _debug = false;
    bool _isWaitingForLoadingScene = false;
    bool _isLoadingAnimationActive = false;
    std::vector<Engine::Ref<SceneLoader>> _sceneLoaders;
};

}  // namespace Tidewell::VorUziv::Core::Loading
