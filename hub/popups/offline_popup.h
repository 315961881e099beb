#pragma once
#include "engine/data/loading.h"
#include "engine/scene/template.h"
#include "engine/ui/button.h"
#include "engine/ui/popup.h"

namespace Hub {

// Says that there is no internet, and lets the grown-up try again. When the child can do without it may be closed; then
// it removes itself.
class OfflinePopup : public Engine::Component {
public:
    // Makes it from its template, on top of everything or on a canvas.
    static void Open(const Engine::Template* source, bool preventClosing, Engine::SceneObject* canvas = nullptr);
    void Show(bool preventClosing);
    void UE_CloseWindow();

    void Describe(Engine::Fields& field) override;

    Engine::Event<> Event_Destroyed;

private:
    void Retry();
    void Retried();
    void Closed();
    void Remove();

    Engine::Ref<Engine::Popup> _modalOffline;
    Engine::Ref<Engine::SceneObject> _modalSpinningWheel;
    Engine::Ref<Engine::Button> _btnOfflineRetry;
    Engine::Ref<Engine::Button> _btnOfflineContinue;
    Engine::Ref<Engine::SceneObject> _btnClose;
    Engine::AssetReference _vo;
    bool _preventClosing = false;
};

}  // namespace Hub
