#pragma once
#include "engine/data/content.h"
#include "engine/scene/template.h"
#include "tests/test_app.h"

namespace Hub {

// The app with its own content and services. The child is in an empty scene, or in the one that is named.
class HubApp : public Engine::TestApp {
public:
    explicit HubApp(std::string_view scene = {}) : TestApp("{}", "content") {
        frameTime = 0.05f;
        for (const char* service : {"player", "analytics", "stories", "games", "assets", "audio"}) {
            Make(std::string("services/") + service);
        }
        if (!scene.empty()) Open(scene);
    }

    Engine::SceneObject& Make(std::string_view source) {
        return Engine::SceneObject::Create(*Engine::Content::Find<Engine::Template>(source));
    }
    void Open(std::string_view scene) {
        const Engine::SceneLoad load = Load(scene);
        RunUntil([&] { return !load.IsValid() || load.Result(); });
    }
    // Lets a scene exist that is still to be built.
    void Build(std::string_view scene) { Put("scenes", scene, "{}"); }
    // Lets none exist of that name.
    void TakeOut(std::string_view scene) { Engine::Content::Remove("scenes", scene); }

    // Where the child is, once every change of scene has come to its end.
    std::string Place() {
        Run(0.3f);
        return Engine::Scenes::Active()->Name();
    }
};

}  // namespace Hub
