/*
 * Turns scene requests into work for a pool of SceneLoaders and decides when a change of scenes is
 * finished. A request leaves a loader in the Waiting state; LoadWaiting then clears the old scenes
 * and starts the waiting ones, either at once or when the curtain reports that it covers the
 * screen. The scene-ready signal marks loaders as Active, and once no main scene is pending the
 * curtain is sent away and completion is raised. The loaders' states drive each step, so their
 * order matters.
 */
#include "core/voruziv/loading/scene_load_manager.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/time/wait.h"

namespace Tidewell::VorUziv::Core::Loading {

using namespace Engine;

static const Registered<SceneLoadManager> registered;

// Used when a request brings no options: draw the curtain, wait for the scene-ready signal, remove
// the previous scenes and make the new one the engine's active scene.
const SceneLoadOptions SceneLoadManager::DEFAULT_LOAD_OPTIONS(true, false, true, true);

void SceneLoadManager::Describe(Fields& field) {
    FIELDS(field, _eventLoadingStarted, _eventLoadingComplete, _eventUnloadingComplete, _eventHideLoadingAnimation,
           _eventShowLoadingAnimation, _debug);
    field.Method("E_OnSceneLoad", this, &SceneLoadManager::E_OnSceneLoad);
    field.Method("E_OnSceneUnload", this, &SceneLoadManager::E_OnSceneUnload);
    field.Method("E_OnSceneReady", this, &SceneLoadManager::E_OnSceneReady);
    field.Method("E_OnLoadingAnimationReady", this, &SceneLoadManager::E_OnLoadingAnimationReady);
    field.Method("E_OnLoadingAnimationComplete", this, &SceneLoadManager::E_OnLoadingAnimationComplete);
}

void SceneLoadManager::E_OnSceneLoad(AssetReferenceScene scene, GameEvents::MaybeOptions wanted) {
    const SceneLoadOptions options = wanted.value_or(DEFAULT_LOAD_OPTIONS);
    Debug(Format("Event Recieved - Scene Load -> Scene: {0} | Options: [{1}]", scene.IsValid(), options.ToString()));
    // Leaves before a loader is taken or loading-started is raised, so an invalid request changes
    // nothing.
    if (!scene.IsValid()) {
        Log::Info(this, "[SceneLoadManager] Scene is Null or is Invalid");
        return;
    }
    TakeLoader().Init(std::move(scene), options, _debug);
    if (_isWaitingForLoadingScene) return;  // the curtain's report will load this one too

    if (options.showLoadingScene() && _eventShowLoadingAnimation) {
        // Both flags are set before the raise, because a curtain that is already up can answer
        // within it, and E_OnLoadingAnimationReady then clears _isWaitingForLoadingScene. Set
        // afterwards, that flag would stay true and later requests would stop at the return above.
        _isLoadingAnimationActive = true;
        _isWaitingForLoadingScene = true;
        Raise(_eventShowLoadingAnimation);
    } else {
        Start(LoadWaiting());
    }
    Raise(_eventLoadingStarted);
}

SceneLoader& SceneLoadManager::TakeLoader() {
    for (const Ref<SceneLoader>& loader : _sceneLoaders) {
        if (loader->state() != SceneLoaderState::Destroyed) continue;
        // Init takes the object's present name as the base for its state names. Without this, a
        // reused loader would become "SceneLoader-Destroyed-Waiting" instead of
        // "SceneLoader-Waiting".
        loader->Object().Rename("SceneLoader");
        return *loader;
    }
    SceneLoader& loader = SceneObject::Create("SceneLoader", &Object()).Add<SceneLoader>();
    _sceneLoaders.emplace_back(loader);
    return loader;
}

Task<> SceneLoadManager::LoadWaiting() {
    // One waiting loader that wants the previous scenes gone is enough to clear them for the whole
    // batch, even if another one would have kept them.
    const bool mustClear = std::any_of(_sceneLoaders.begin(), _sceneLoaders.end(), [](const Ref<SceneLoader>& loader) {
        return loader->state() == SceneLoaderState::Waiting && loader->loadOptions().removePreviousScenes();
    });
    if (mustClear) {
        Debug("Removing ACTIVE scenes");
        // The unloading itself happens in this argument, which is evaluated even when _debug is
        // off. Removing the log line would leave the old scenes in place.
        Debug(Format("Unloading {0} ACTIVE Scenes", DestroyActive()));
        co_await NextFixedStep();
    }
    Debug("Loading WAITING Scenes");
    // Picks by state after the wait, so a request that arrived meanwhile is loaded too, and one
    // that another round has started is skipped. The loop runs over a copy, as a new loader added
    // to the list would invalidate its iterators.
    for (const Ref<SceneLoader>& loader : std::vector(_sceneLoaders)) {
        if (loader->state() == SceneLoaderState::Waiting) loader->Load();
    }
}

int SceneLoadManager::DestroyActive() {
    int count = 0;
    for (const Ref<SceneLoader>& loader : std::vector(_sceneLoaders)) {
        if (loader->state() != SceneLoaderState::Active) continue;
        loader->Destroy();
        ++count;
    }
    return count;
}

void SceneLoadManager::E_OnSceneReady() {
    Debug("Event Recieved - Scene Ready");
    // The signal names no scene, so each loader that is Complete and meant as the active scene is
    // marked.
    for (const Ref<SceneLoader>& loader : std::vector(_sceneLoaders)) {
        if (loader->state() == SceneLoaderState::Complete && loader->loadOptions().isActiveScene()) {
            loader->MarkAsActive();
        }
    }
    CheckIsFinished();
}

void SceneLoadManager::CheckIsFinished() {
    // Only loaders meant as the active scene can hold up the end. A failed load ends as Destroyed
    // and so doesn't keep the curtain up.
    const bool isPending = std::any_of(_sceneLoaders.begin(), _sceneLoaders.end(), [](const Ref<SceneLoader>& loader) {
        return loader->loadOptions().isActiveScene() && loader->state() != SceneLoaderState::Active &&
               loader->state() != SceneLoaderState::Destroyed;
    });
    if (isPending) return Debug("Active Scene is not ACTIVE");
    // With a curtain, completion waits until E_OnLoadingAnimationComplete reports that it has
    // gone.
    if (!_isLoadingAnimationActive) return Finish();
    Debug("Hiding loading animation");
    Raise(_eventHideLoadingAnimation);
}

void SceneLoadManager::Finish() {
    Debug("Loading is complete");
    Raise(_eventLoadingComplete);
}

void SceneLoadManager::E_OnLoadingAnimationReady() {
    Debug("Event Recieved - Loading Animation Ready");
    _isWaitingForLoadingScene = false;
    Start(LoadWaiting());
}

void SceneLoadManager::E_OnLoadingAnimationComplete() {
    Debug("Event Recieved - Loading Animation Complete");
    // Cleared before Finish, so that a listener which asks for the next load from there can set it
    // anew.
    _isLoadingAnimationActive = false;
    Finish();
}

// A loader that is done with that scene must not hide another one that shows it.
void SceneLoadManager::E_OnSceneUnload(AssetReferenceScene scene) {
    Debug("Event Recieved - Unload Scene");
    SceneLoader* found = nullptr;
    for (const Ref<SceneLoader>& loader : _sceneLoaders) {
        // The first match is kept as a fallback, and a live one replaces it and ends the search.
        // With a destroyed and an active loader for the same scene, the active one is taken. If
        // only a destroyed one matches, unloading-complete is still raised; with no match it
        // isn't.
        if (loader->sceneAssetReference() != scene) continue;
        const bool isLive = loader->state() != SceneLoaderState::Destroyed;
        if (!found || isLive) found = loader.Get();
        if (isLive) break;
    }
    if (!found) return;
    Debug("Destroying Scene");
    found->Destroy();
    Raise(_eventUnloadingComplete);
}

void SceneLoadManager::Raise(const Channel& channel) {
    if (channel) channel->Raise();
}

void SceneLoadManager::Debug(std::string_view message) const {
    if (_debug) Log::Info(this, "[SceneLoadManager] {0}", message);
}

}  // namespace Tidewell::VorUziv::Core::Loading
