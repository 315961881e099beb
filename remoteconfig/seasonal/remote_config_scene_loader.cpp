/*
 * Decides by a flag whether a scene and a background picture are added to the current scene.
 * OnEnabled loads at once when the flag is known to be on; before the flags are there, it waits
 * for Event_Complete and asks again in CheckData. LoadContent starts both loads, whose callbacks
 * finish the work, and OnDestroyed unloads the scenes.
 */
#include "remoteconfig/seasonal/remote_config_scene_loader.h"

#include "engine/base/at_start.h"
#include "engine/base/log.h"
#include "engine/scene/text/json_fields.h"
#include "engine/ui/image.h"
#include "remoteconfig/seasonal/remote_config.h"

using namespace Engine;

static const Registered<RemoteConfigSceneLoader> registered;

static std::string onlyScene;  // empty: the flags hold
static const AtStart reset([] { onlyScene.clear(); });

void RemoteConfigSceneLoader::Describe(Fields& field) {
    FIELDS(field, m_remoteConfigKey, m_addressableScene, _backgroundTexture, _backgroundImage);
    // Flags that aren't there yet count as unwanted, so nothing more is named here then, and the
    // content is loaded later.
    if (!IsWanted()) return;
    // They come along with the scene that this stands in, so that a child sees no change.
    if (auto* picture = Content::Find<Picture>(_backgroundTexture.Key())) field.Needs(*picture);
    if (const Json* scene = Content::Text("scenes", m_addressableScene.Key())) {
        for (Asset* asset : AssetsNamedBy(*scene)) field.Needs(*asset);
    }
}

void RemoteConfigSceneLoader::AddOnly(std::string scene) { onlyScene = std::move(scene); }

bool RemoteConfigSceneLoader::IsWanted() const {
    // The choice is shared by all loaders and goes before the flag: with "halloween" set, the
    // loader of "winter" stays off even if its flag is on.
    if (!onlyScene.empty()) return m_addressableScene.Key() == onlyScene;
    auto client = Tidewell::RemoteConfig::Instance();
    return client && client->Ready() && client->GetBool(m_remoteConfigKey);
}

void RemoteConfigSceneLoader::OnEnabled() {
    if (IsWanted()) return LoadContent();
    auto client = Tidewell::RemoteConfig::Instance();
    if (!client)
        return Log::Warning(this, "[SeasonalRemoteContent] There is no remote configuration: nothing is added");
    // When the flags are ready and this one is off, the answer is final, so there is nothing to
    // wait for.
    if (!client->Ready()) client->Event_Complete.Add(this, &RemoteConfigSceneLoader::CheckData);
}

void RemoteConfigSceneLoader::CheckData() {
    if (IsWanted()) LoadContent();
}

void RemoteConfigSceneLoader::LoadContent() {
    LoadScene();
    LoadBackgroundImage();
}

void RemoteConfigSceneLoader::LoadScene() {
    if (!m_addressableScene.IsValid()) return;
    // Kept because OnDestroyed needs it to unload the scene; disabling the component leaves the
    // scene in place.
    m_sceneLoads.push_back(Scenes::LoadByKey(m_addressableScene, SceneMode::Additive));
    m_sceneLoads.back().Then(Callback<SceneLoad>(this, &RemoteConfigSceneLoader::SceneLoaded));
}

void RemoteConfigSceneLoader::SceneLoaded(SceneLoad load) {
    if (load.Result()) Log::Info(this, "[SeasonalRemoteContent] Scene Loaded: {0}", load.Result()->Name());
}

void RemoteConfigSceneLoader::LoadBackgroundImage() {
    if (!_backgroundTexture.IsValid()) return;
    Load<Picture>(this, _backgroundTexture).Then(this, &RemoteConfigSceneLoader::BackgroundLoaded);
}

void RemoteConfigSceneLoader::BackgroundLoaded(LoadHandle load) {
    // Without a picture from the load, or an image to show it, the old background stays.
    if (auto* picture = load.Get<Picture>(); picture && _backgroundImage) _backgroundImage->picture = picture;
}

void RemoteConfigSceneLoader::OnDestroyed() {
    for (const SceneLoad& load : m_sceneLoads) Scenes::Unload(load);
}
