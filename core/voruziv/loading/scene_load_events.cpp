/*
 * Carries requests to load or unload a scene from whoever raises a channel to whoever listens to
 * it, and logs a warning when nobody does. Also names the fields that options and scene variants
 * read from a scene's data.
 */
#include "core/voruziv/loading/scene_load_events.h"

#include "engine/base/log.h"

namespace Tidewell::VorUziv::Core::Loading {

using Engine::Fields;
using Engine::Format;

std::string SceneLoadOptions::ToString() const {
    return Format("ShowLoading: {0} | AutoShow: {1} | RemovePreviousScenes: {2} | IsActiveScene: {3}",
                  _showLoadingScene, _autoShowSceneWhenReady, _removePreviousScenes, _isActiveScene);
}

void SceneLoadOptions::Describe(Fields& field) {
    FIELDS(field, _showLoadingScene, _autoShowSceneWhenReady, _removePreviousScenes, _isActiveScene);
}

// Replaces both references, so an empty second one clears what was held before.
void SceneVariant::SetReferences(AssetReferenceScene full, AssetReferenceScene kidsPlus) {
    SetFullScene(std::move(full));
    SetKidsPlusScene(std::move(kidsPlus));
}

void SceneVariant::Describe(Fields& field) { FIELDS(field, _fullScene, _kidsPlusScene); }

class EditorColdStartup : public Engine::Component {};  // only marks a scene that authors start on its own

namespace GameEvents {

static const Engine::Registered<GameEvent_SceneLoad, GameEvent_SceneUnload, GameEventListener_SceneLoad,
                                GameEventListener_SceneUnload, EditorColdStartup>
    registered;

// Ties the warning to the channel asset, which tells which of several channels has no listener. It
// only warns; the raise goes ahead and reaches nobody.
static void WarnOfSilence(const Engine::DataAsset& channel, std::string_view request) {
    Engine::Log::Warning(
        &channel,
        "{0} was requested, but nobody picked it up. Check why there is no SceneLoadManager already present, and make "
        "sure it's listening on this Load Event channel.",
        request);
}

void GameEvent_SceneLoad::Raise(AssetReferenceScene locationToLoad, MaybeOptions options) {
    // Asked before the raise, since a listener may leave during it. Missing options are passed on
    // as missing: the SceneLoadManager puts its own defaults in their place.
    if (SceneLoadRequested.IsEmpty()) WarnOfSilence(*this, "A Scene loading");
    SceneLoadRequested.Raise(std::move(locationToLoad), std::move(options));
}

void GameEvent_SceneUnload::Raise(AssetReferenceScene locationToUnload) {
    if (SceneUnloadRequested.IsEmpty()) WarnOfSilence(*this, "A Scene Unload");
    SceneUnloadRequested.Raise(std::move(locationToUnload));
}

}  // namespace GameEvents
}  // namespace Tidewell::VorUziv::Core::Loading
