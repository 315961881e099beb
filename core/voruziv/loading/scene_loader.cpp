/*
 * Takes one scene from request to removal: Init stores it, Load fetches it without activating it,
 * OnLoaded checks the result, and Activate brings it in. MarkAsActive is called here for scenes
 * that show themselves, otherwise from outside. Destroy can come at any stage and leaves the
 * loader ready for another Init.
 */
#include "core/voruziv/loading/scene_loader.h"

#include "engine/base/log.h"

namespace Tidewell::VorUziv::Core::Loading {

using namespace Engine;

static const Registered<SceneLoader> registered;

void SceneLoader::Init(AssetReferenceScene scene, SceneLoadOptions options, bool debug) {
    _defaultName = Name();
    _hasError = false;
    _debug = debug;
    _errorMessage.clear();
    SetState(SceneLoaderState::Waiting);
    if (!scene.IsValid()) {
        Debug("Scene Asset Reference is NOT VALID!");
        return Destroy();
    }
    _sceneAssetReference = std::move(scene);
    _loadOptions = options;
}

void SceneLoader::Load() {
    SetState(SceneLoaderState::Loading);
    _loadingOperationHandle = Scenes::LoadByKey(_sceneAssetReference, SceneMode::Additive, SceneActivation::WhenAsked);
    _loadingOperationHandle.Then(Callback<SceneLoad>(this, &SceneLoader::OnLoaded));
}

void SceneLoader::OnLoaded(SceneLoad load) {
    // A loader is reused, so a late report may belong to an earlier scene. If A was called off and
    // B is loading, A's handle no longer matches; if nothing new has begun, the state check stops
    // it.
    if (load != _loadingOperationHandle || _state != SceneLoaderState::Loading) return;
    if (!load.IsReady()) {
        _errorMessage = "Failed to load Addressable scene";
        _hasError = true;
        Debug(_errorMessage);
        return Destroy();
    }
    SetState(SceneLoaderState::Complete);
    Event_Complete.Raise(this);
    if (_state == SceneLoaderState::Complete) Start(Activate());  // a listener may have called it off
}

Task<> SceneLoader::Activate() {
    Debug("Activating Scene");
    // The scene becomes the engine's active one only after its activation has come through.
    co_await _loadingOperationHandle.Activate();
    if (_loadOptions.isActiveScene()) Scenes::SetActive(_loadingOperationHandle.Result());
    Debug("Activated Scene");
    Debug(Format("Scene should show when Loaded: {0}", _loadOptions.autoShowSceneWhenReady()));
    if (_loadOptions.autoShowSceneWhenReady()) MarkAsActive();
}

void SceneLoader::MarkAsActive() {
    SetState(SceneLoaderState::Active);
    _errorMessage.clear();
    _hasError = false;
    Event_Active.Raise(this);
}

void SceneLoader::Destroy() {
    Debug("Destroying: " + Name());
    Scenes::Unload(_loadingOperationHandle);
    // Ends an Activate that is still waiting, so that it can't mark the loader Active after its
    // scene has been called off.
    StopRoutines();
    // Listeners belong to one use of the loader; left in place, they would also hear about the
    // next scene.
    Event_Complete = {};
    Event_Active = {};
    SetState(SceneLoaderState::Destroyed);
}

void SceneLoader::SetState(SceneLoaderState state) {
    _state = state;
    Object().Rename(_defaultName + "-" + EnumName(state));
}

void SceneLoader::Debug(std::string_view message) const {
    if (_debug) Log::Info(this, "[{0}] {1}", Name(), message);
}

}  // namespace Tidewell::VorUziv::Core::Loading
