#pragma once
#include "engine/data/loading.h"
#include "engine/scene/component.h"
#include "engine/tween/tween.h"

// A letter character with a balloon, to tap while a scene loads: the balloon flies away, and after a while there is a
// new one.
class LoadingCharacter : public Engine::Component {
public:
    void OnClick();
    void ResetBalloon();  // a flight goes on

    void Describe(Engine::Fields& field) override;
    void OnCreated() override;
    void OnDisabled() override;

private:
    void BalloonIsGone() { Start(ResetBalloonAnimated()); }
    Engine::Task<> ResetBalloonAnimated();

    Engine::Ref<Engine::SceneObject> _balloon;  // none: its own object
    float _balloonTargetY = 1060;
    float _duration = 3;
    float _resetDelay = 1;
    Engine::AssetReference _sfx;

    float _startY = 0;
    Engine::Vec3 _startScale;
    Engine::Tween _motion;
    bool _isMoving = false;  // from a tap until a new balloon comes
};
