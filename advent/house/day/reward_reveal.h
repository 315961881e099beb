#pragma once
#include "advent/season/bauble.h"
#include "engine/draw/particles.h"
#include "engine/time/tween.h"
#include "engine/ui/image.h"

namespace TC::World::Game::AdventCalendar {

// The bauble of the day, large in the middle of the screen: it pops up before rays of light, swings, and shrinks away.
class AdventRewardReveal : public Engine::Component {
public:
    Engine::Tween Show(const AdventBaubleLayers& layers, float layerHeight);
    Engine::Tween Store();

    void Describe(Engine::Fields& field) override;

private:
    void FadeIn(Engine::Image& image, float alpha, float scale, float startShare, float seconds);
    void Swing();

    Engine::Ref<Engine::Image> _dim, _bauble, _rays, _glow;
    Engine::Ref<Engine::Rect> _pop;
    Engine::Ref<Engine::Particles> _burst, _sparkle;
    float _baubleShare = 0.45f;  // of the layer's height
    float _dimAlpha = 0.35f;
    float _riseSeconds = 0.2925f, _settleSeconds = 0.1575f, _storeSeconds = 0.45f, _fadeSeconds = 0.3f;
    float _overshootScale = 1.15f;
    float _swingDegrees = 5, _swingPeriodSeconds = 1.6f;
    float _raysScale = 2.4f, _glowScale = 1.7f;
    float _secondsPerTurn = 20;
    Engine::Tween _popSequence, _swing;
};

}  // namespace TC::World::Game::AdventCalendar
