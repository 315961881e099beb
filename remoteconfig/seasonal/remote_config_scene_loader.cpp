#include "remoteconfig/seasonal/remote_config_scene_loader.h"

#include "engine/data/log.h"
#include "engine/ui/image.h"
#include "remoteconfig/seasonal/remote_config.h"

using namespace Engine;

static const Registered<RemoteConfigSceneLoader> registered;

void RemoteConfigSceneLoader::Describe(Fields& field) {
    field("m_remoteConfigKey", m_remoteConfigKey);
    field("m_addressableScene", m_addressableScene);
    field("_backgroundTexture", _backgroundTexture);
    field("_backgroundImage", _backgroundImage);
}

void RemoteConfigSceneLoader::OnEnabled() {
    auto client = Tidewell::RemoteConfig::Instance();
    if (!client)
        return Log::Warning(this, "[SeasonalRemoteContent] There is no remote configuration: nothing is added");
    if (client->Ready()) return CheckData();
    client->Event_Complete.Add(this, &RemoteConfigSceneLoader::CheckData);
}

void RemoteConfigSceneLoader::CheckData() {
    if (Tidewell::RemoteConfig::Instance()->GetBool(m_remoteConfigKey)) LoadContent();
}

void RemoteConfigSceneLoader::LoadContent() {
    LoadScene();
    LoadBackgroundImage();
}

void RemoteConfigSceneLoader::LoadScene() {
    if (!m_addressableScene.IsValid()) return;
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
    if (auto* picture = load.Get<Picture>(); picture && _backgroundImage) _backgroundImage->picture = picture;
}

void RemoteConfigSceneLoader::OnDestroyed() {
    for (const SceneLoad& load : m_sceneLoads) Scenes::Unload(load);
}
