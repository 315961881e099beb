#pragma once
#include <string>
#include <vector>

#include "engine/data/loading.h"
#include "engine/scene/component.h"
#include "engine/scene/scenes.h"

namespace Engine {
class Image;
}

// Adds a seasonal scene and a background to the scene that it stands in, when its flag is on. They stay until it is
// destroyed.
class RemoteConfigSceneLoader : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;
    void OnDestroyed() override;

    void LoadContent();  // whatever the flag says

    // For whoever works on such a scene: from now on it is added, and no other one, whatever the flags say.
    static void AddOnly(std::string scene);

private:
    bool IsWanted() const;
    void CheckData();
    void LoadScene();
    void LoadBackgroundImage();
    void SceneLoaded(Engine::SceneLoad load);
    void BackgroundLoaded(Engine::LoadHandle load);

    std::string m_remoteConfigKey;
    Engine::AssetReference m_addressableScene;
    Engine::AssetReference _backgroundTexture;  // may be left out
    Engine::Ref<Engine::Image> _backgroundImage;
    std::vector<Engine::SceneLoad> m_sceneLoads;  // one for each time that it was enabled
};
