#pragma once
#include "engine/data/loading.h"
#include "engine/scene/component.h"
#include "engine/scene/template.h"

namespace Hub {

// Tells a grown-up when what the child has reached can't be saved: once after each start of the app, in place of the
// greeting.
class UnsavedNotice : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnCreated() override;
    void OnFirstFrame() override;

private:
    void Tell();

    Engine::Ref<Engine::Template> _popup;
    Engine::AssetReference _vo;
    Engine::Ref<Engine::SceneObject> _greeting;
    bool _isNeeded = false;
};

}  // namespace Hub
