#pragma once
#include <vector>

#include "engine/data/loading.h"
#include "engine/scene/component.h"

// The reward of the pumpkin hunt: a sticker bursts out of a puff, then come a web, its spiders, and the buttons that
// lead on. From then on the child's sticker book has a page for Halloween.
class HalloweenWeb : public Engine::Component {
public:
    void UE_OnHome();
    void UE_OnReplay();  // at once

    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;

private:
    using Object = Engine::Ref<Engine::SceneObject>;

    Engine::Task<> Show();
    Engine::Task<> PlayVOWelldone();
    Engine::Task<> ShowThePumpkinSticker();
    Engine::Task<> ShowWeb();
    Engine::Task<> ShowSpiders();
    Engine::Task<> ShowBtns();

    float _pumpkinDelay = 0, _webDelay = 0, _spiderDelay = 0, _btnDelay = 0;  // each before its step
    Object _pumpkinHolder;                                                    // all of it but the buttons
    Object _web, _pumpkinSticker, _puff, _cameraTransform;
    float _puffTargetScale = 1;
    Engine::AssetReference _sfxReveal;
    std::vector<Object> _spiders;
    Object _btnReplay, _btnHome, _btnStickerbook;
    Engine::AssetReference _voWelldone, _voReveal;
    float _voDelay = 0;
};
