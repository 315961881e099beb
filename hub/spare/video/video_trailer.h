#pragma once
#include "engine/scene/template.h"
#include "engine/ui/button.h"
#include "hub/spare/video/ui_video_player.h"

class ParentGate;

namespace Hub {

// A window with a trailer. After a while it offers the way to the store, which only a grown-up can open.
class VideoTrailer : public Engine::Component {
public:
    void OnClick_Close();
    void OnClick_OpenStoreLink();
    UIVideoPlayer* VideoPlayer() const { return uiVideoPlayer.Get(); }

    Engine::Event<> Event_OpenURL;  // a grown-up wants to see the store
    Engine::Event<> Event_Closed;   // it goes, and takes itself away

    void Describe(Engine::Fields& field) override;
    void OnCreated() override;
    void OnFirstFrame() override;
    void OnDestroyed() override { RemoveParentGate(); }

private:
    void TweenIn();
    void TweenOut();
    void EnableButtons();
    void OnGateSuccess(bool isGrownUp);
    void RemoveParentGate();

    Engine::Ref<Engine::Image> modalBlock;
    Engine::Ref<Engine::SceneObject> panel;
    float transitionDuration = 0.4f;
    Engine::Ref<Engine::Button> hiddenBuyButton;
    float hiddenBuyButtonDelay = 20;  // seconds
    Engine::Ref<UIVideoPlayer> uiVideoPlayer;
    Engine::Ref<Engine::Template> parentGatePrefab;
    float bgAlpha = 1;
    Engine::Ref<ParentGate> parentGate;
    Engine::Listening _gateAnswer;
};

}  // namespace Hub
