#pragma once
#include "advent/season/bauble.h"
#include "engine/draw/particles.h"
#include "engine/tween/tween.h"
#include "engine/ui/image.h"

namespace TC::World::Game::AdventCalendar {

// The bauble of the day, large in the middle of the screen: the room grows dim, it pops up before rays of light, swings
// by its loop, and shrinks away.
class AdventRewardReveal : public Engine::Component {
public:
    Engine::Tween Show(const AdventBaubleLayers& layers, float layerHeight);  // over when it has popped up
    // Towards a point in the space of the object above.
    Engine::Tween Store(Engine::Vec2 target);
    void Stop();
    void CapParticles();

    void Describe(Engine::Fields& field) override;
    void OnCreated() override { CapParticles(); }
    void OnDisabled() override { Stop(); }

private:
    void CoverLayer();
    Engine::Tween FadeIn(Engine::Image& image, float alpha, float scale, float startShare, float seconds);
    Engine::Tween Spin();
    Engine::Tween PopUp();
    void Swing();
    void SwingOn();

    Engine::Ref<Engine::Image> _dim, _bauble, _rays, _glow;
    Engine::Ref<Engine::Rect> _pop;  // around the bauble
    Engine::Ref<Engine::Particles> _burst, _sparkle;

    float _baubleShare = 0.45f;  // of the layer's height
    float _dimAlpha = 0.35f, _dimInSeconds = 0.45f, _dimOutSeconds = 0.45f;
    float _popSeconds = 0.45f;
    float _startScale = 0.1f, _overshootScale = 1.15f;
    float _overshootAt = 0.65f;  // of the pop
    Engine::Ease _popEase = Engine::Ease::OutQuad, _settleEase = Engine::Ease::InOutSine;
    float _swingDegrees = 5, _swingPeriodSeconds = 1.6f;
    Engine::Ease _swingEase = Engine::Ease::InOutSine;
    // Scales are relative to the bauble.
    float _raysScale = 2.4f, _raysStartShare = 0.4f, _raysAlpha = 1, _raysInSeconds = 0.5f;
    Engine::Ease _raysInEase = Engine::Ease::OutCubic;  // of the glow, too
    float _raysSpinDegreesPerSecond = -18;              // clockwise
    float _glowScale = 1.7f, _glowAlpha = 0.9f, _glowInSeconds = 0.35f;
    float _storeSeconds = 0.45f, _storeEndScale = 0;
    Engine::Ease _storeMoveEase = Engine::Ease::InSine, _storeScaleEase = Engine::Ease::InBack;
    float _fadeSeconds = 0.3f;  // of rays and glow, from the store's start

    Engine::Tween _popSequence, _dimIn, _raysIn, _glowIn, _storeSequence, _spin, _swing;
};

}  // namespace TC::World::Game::AdventCalendar
