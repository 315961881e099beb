#pragma once
#include "engine/scene/component.h"
#include "engine/scene/template.h"

namespace Hub {

// Covers a menu that needs the internet until there is one.
class MenuNotInternet : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;
    void DEV_ShowPopup();

private:
    Engine::Ref<Engine::SceneObject> _canvasStatic;
    Engine::Ref<Engine::Template> _modalOfflinePopupPrefab;
};

}  // namespace Hub
