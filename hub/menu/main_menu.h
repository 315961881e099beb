#pragma once
#include "engine/data/loading.h"
#include "engine/scene/template.h"
#include "engine/ui/button.h"
#include "hub/hub_globals.h"
#include "hub/popups/parent_gate2.h"

namespace Hub {

// The hub's home: a button for each kind of activity, and one for grown-ups behind a gate.
class MainMenu : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnCreated() override;
    void OnFirstFrame() override;

    void MenuChoosen(HubGlobals::MenuType menu);

private:
    std::string SceneOf(HubGlobals::MenuType menu) const;
    void OnGrownUps();
    void OnGateComplete(bool success);

    Engine::Ref<Engine::Button> _btnGrownups;
    int _newContentLevel = 0;
    Engine::Ref<Engine::Template> _modalParentGate;
    Engine::AssetReference _musicLW;
    Engine::Ref<ParentGate2> _parentGate;  // while it is open
};

}  // namespace Hub
