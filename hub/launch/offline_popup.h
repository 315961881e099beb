#pragma once
#include "engine/data/loading.h"
#include "engine/ui/button.h"
#include "engine/ui/popup.h"

namespace Hub {

// Says that there is no internet, and lets the grown-up try again. When the child can do without it may be closed; then
// it removes itself.
class OfflinePopup : public Engine::Component {
public:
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
    Engine::AssetReference _vo;
    bool _preventClosing = false;
};

}  // namespace Hub
