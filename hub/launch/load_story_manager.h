#pragma once
#include <string>

#include "engine/scene/singleton.h"
#include "hub/activity_config.h"
#include "hub/launch/ways.h"

namespace Hub {

// Takes the child into a story and back. A story may have to be fetched first; when that fails the child stays where it
// is, and a grown-up is told.
class LoadStoryManager : public Engine::SceneSingleton<LoadStoryManager> {
public:
    // False when there is no such book: the child stays where it is, with everything as it was.
    bool LoadStory(ActivityConfig& config, HubGlobals::MenuType menuType);
    void LoadStory(const std::string& nameOfStoryScene, int level, HubGlobals::MenuType menuType);
    void HasBeenRead();  // to its end: only then it counts as viewed, and the next place is the child's
    void Finished();     // left after that
    void Exit();         // left before
    bool GoBackToScene() { return HubGlobals::BackToMenu(true); }

    // "on a log" is the scene "Assets/_App/EBooks/Books/OnALog/EBook_OnALog".
    static std::string SceneOf(const std::string& story);

    void OnUpdate() override;

private:
    void OnLoaded(Engine::SceneLoad load);

    Engine::Ref<ActivityConfig> _config;  // of the book that was opened last; none when it was opened by its title
    Engine::SceneLoad m_sceneLoadHandle;
    bool m_loading = false;
};

}  // namespace Hub
