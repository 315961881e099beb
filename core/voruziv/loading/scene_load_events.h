#pragma once
#include <optional>
#include <string>

#include "engine/data/loading.h"
#include "engine/scene/component.h"

// The asking side of the scene loader: whoever wants a scene raises a channel, and the SceneLoadManager of the scenes
// that are loaded answers.
namespace Tidewell::VorUziv::Core::Loading {

// A scene by its key. Two references with the same key are the same scene.
class AssetReferenceScene : public Engine::AssetReference {
public:
    using AssetReference::AssetReference;
    AssetReferenceScene() = default;
    explicit AssetReferenceScene(const Engine::AssetReference& scene) : AssetReference(scene.Key()) {}
};

class SceneLoadOptions {
public:
    SceneLoadOptions() = default;
    SceneLoadOptions(bool showLoadingScene, bool autoShowSceneWhenReady, bool removePreviousScenes, bool isActiveScene)
        : _showLoadingScene(showLoadingScene),
          _autoShowSceneWhenReady(autoShowSceneWhenReady),
          _removePreviousScenes(removePreviousScenes),
          _isActiveScene(isActiveScene) {}

    bool showLoadingScene() const { return _showLoadingScene; }              // covers the load with the curtain
    bool autoShowSceneWhenReady() const { return _autoShowSceneWhenReady; }  // without waiting for its scene-ready
    bool removePreviousScenes() const { return _removePreviousScenes; }      // those that are shown
    bool isActiveScene() const { return _isActiveScene; }                    // becomes the engine's active scene
    std::string ToString() const;
    void Describe(Engine::Fields& field);

private:
    bool _showLoadingScene = true;
    bool _autoShowSceneWhenReady = false;
    bool _removePreviousScenes = true;
    bool _isActiveScene = true;
};

// Which scene a product shows: nothing asks for the second one yet.
class SceneVariant {
public:
    const AssetReferenceScene& scene() const { return _fullScene; }
    void SetReferences(AssetReferenceScene full, AssetReferenceScene kidsPlus);
    void SetFullScene(AssetReferenceScene scene) { _fullScene = std::move(scene); }
    void SetKidsPlusScene(AssetReferenceScene scene) { _kidsPlusScene = std::move(scene); }
    void Describe(Engine::Fields& field);

private:
    AssetReferenceScene _fullScene, _kidsPlusScene;
};

namespace GameEvents {

using MaybeOptions = std::optional<SceneLoadOptions>;

class GameEvent_SceneLoad : public Engine::DataAsset {
public:
    Engine::Event<AssetReferenceScene, MaybeOptions> SceneLoadRequested;

    void Raise(AssetReferenceScene locationToLoad, MaybeOptions options);
    void Raise(const Engine::AssetReference& locationToLoad, MaybeOptions options) {
        Raise(AssetReferenceScene(locationToLoad), std::move(options));
    }
};

class GameEvent_SceneUnload : public Engine::DataAsset {
public:
    Engine::Event<AssetReferenceScene> SceneUnloadRequested;

    void Raise(AssetReferenceScene locationToUnload);
    void Raise(const Engine::AssetReference& locationToUnload) { Raise(AssetReferenceScene(locationToUnload)); }
};

// Hands what its channel carries to the methods that the scene's text names, while it is enabled. Both kinds call their
// channel _eventSceneLoad.
template <auto Requested, class Channel, class... Values>
class SceneEventListener : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override { FIELDS(field, _eventSceneLoad, onEventSceneLoadRaised); }
    void OnEnabled() override {
        if (_eventSceneLoad) Listen(_eventSceneLoad.Get()->*Requested, &SceneEventListener::OnResponse);
    }

private:
    void OnResponse(Values... values) { onEventSceneLoadRaised.Raise(std::move(values)...); }

    Engine::Ref<Channel> _eventSceneLoad;
    Engine::Event<Values...> onEventSceneLoadRaised;
};

class GameEventListener_SceneLoad : public SceneEventListener<&GameEvent_SceneLoad::SceneLoadRequested,
                                                              GameEvent_SceneLoad, AssetReferenceScene, MaybeOptions> {
};
class GameEventListener_SceneUnload : public SceneEventListener<&GameEvent_SceneUnload::SceneUnloadRequested,
                                                                GameEvent_SceneUnload, AssetReferenceScene> {};

}  // namespace GameEvents
}  // namespace Tidewell::VorUziv::Core::Loading
