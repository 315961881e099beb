#pragma once
#include <string>

#include "engine/scene/singleton.h"
#include "hub/hub_globals.h"
#include "hub/launch/ways.h"

namespace Hub {

// Takes the child into a story and back. A story may have to be fetched first; when that fails the child stays where it
// is, and a grown-up is told.
class LoadStoryManager : public Engine::SceneSingleton<LoadStoryManager> {
public:
    void LoadStory(const std::string& nameOfStoryScene, int level, HubGlobals::MenuType menuType);
    void Finished();  // read to its end
    void Exit();
    bool GoBackToScene() { return HubGlobals::BackToMenu(true); }

    // "on a log" is the scene "Assets/_App/EBooks/Books/OnALog/EBook_OnALog".
    static std::string SceneOf(const std::string& story);

    void OnUpdate() override;

private:
    void OnLoaded(Engine::SceneLoad load);

    Engine::SceneLoad m_sceneLoadHandle;
    bool m_loading = false;
};

}  // namespace Hub
