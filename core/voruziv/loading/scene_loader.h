#pragma once
#include <string>

#include "core/voruziv/loading/scene_load_events.h"
#include "engine/scene/scenes.h"

namespace Tidewell::VorUziv::Core::Loading {

enum class SceneLoaderState { Waiting, Loading, Complete, Active, Destroyed };

// Loads one additional scene for the SceneLoadManager. Its object's name tells its state; a destroyed one is used
// again.
class SceneLoader : public Engine::Component {
public:
    void Init(AssetReferenceScene scene, SceneLoadOptions options, bool debug);
    void Load();
    void MarkAsActive();
    void Destroy();  // unloads its scene, or calls the load off
    void OnDestroyed() override { Destroy(); }

    SceneLoaderState state() const { return _state; }
    bool hasError() const { return _hasError; }
    const std::string& errorMessage() const { return _errorMessage; }
    const SceneLoadOptions& loadOptions() const { return _loadOptions; }
    const AssetReferenceScene& sceneAssetReference() const { return _sceneAssetReference; }

    Engine::Event<SceneLoader*> Event_Complete;
    Engine::Event<SceneLoader*> Event_Active;

private:
    void SetState(SceneLoaderState state);
    void OnLoaded(Engine::SceneLoad load);
    Engine::Task<> Activate();
    void Debug(std::string_view message) const;

    SceneLoaderState _state = SceneLoaderState::Destroyed;
    SceneLoadOptions _loadOptions;
    AssetReferenceScene _sceneAssetReference;
    Engine::SceneLoad _loadingOperationHandle;
    bool _debug = false;
    bool _hasError = false;
    std::string _errorMessage;
    std::string _defaultName = "SceneLoader";
};

}  // namespace Tidewell::VorUziv::Core::Loading
