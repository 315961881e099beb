/*
 * Animates the day's bauble over a dimmed screen. Show sizes it, starts the dim, rays and glow as
 * loose tweens and returns the pop, whose last step calls Swing. Store needs the sequences kept by
 * both: it ends them, then returns one that shrinks the bauble and fades the rest.
 */
#include "advent/house/day/reward_reveal.h"

#include "advent/rooms/items/bauble_view.h"
#include "engine/ui/rect.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

static const Registered<AdventRewardReveal> registered;

void AdventRewardReveal::Describe(Fields& field) {
    field("_dim", _dim);
    field("_pop", _pop);
    field("_bauble", _bauble);
    field("_rays", _rays);
    field("_glow", _glow);
    field("_burst", _burst);
    field("_sparkle", _sparkle);
    field("_baubleShare", _baubleShare);
    field("_dimAlpha", _dimAlpha);
    field("_overshootScale", _overshootScale);
    field("_swingDegrees", _swingDegrees);
    field("_raysScale", _raysScale);
    field("_glowScale", _glowScale);
    field("_secondsPerTurn", _secondsPerTurn);
}

Tween AdventRewardReveal::Show(const AdventBaubleLayers& layers, float layerHeight) {
    const float side = layerHeight * _baubleShare;
    Get<Rect>()->SetSize({side, side});
    AdventBaubleView::Show(_bauble.Get(), layers);
    _dim->color.a = 0;
    Tween::Alpha(_dim.Get(), _dimAlpha, 0.45f).Ease(Ease::OutQuad);
    FadeIn(*_rays, 1, _raysScale, 0.4f, 0.5f);
    FadeIn(*_glow, 0.9f, _glowScale, 0, 0.35f);
    // Linear and a whole turn, so each repeat begins at the angle where the last one ended and no
    // jump is seen.
    Tween::Angle(&_rays->Object(), -360, _secondsPerTurn).Ease(Ease::Linear).Repeat();
    if (_burst) _burst->Play();
    if (_sparkle) _sparkle->Play();

    SceneObject* pop = &_pop->Object();
    pop->SetLocalScale(0.1f);
    Sequence sequence(this);
    sequence.Append(Tween::Scale(pop, _overshootScale, _riseSeconds).Ease(Ease::OutQuad));
    sequence.Append(Tween::Scale(pop, 1, _settleSeconds).Ease(Ease::InOutSine));
    sequence.AppendCall(this, &AdventRewardReveal::Swing);
    return _popSequence = sequence;
}

void AdventRewardReveal::FadeIn(Image& image, float alpha, float scale, float startShare, float seconds) {
    image.color.a = 0;
    // The rays start at 2.4 * 0.4 = 0.96 and grow to 2.4; the glow has a share of 0 and grows from
    // nothing.
    image.Object().SetLocalScale(scale * startShare);
    Tween::Alpha(&image, alpha, seconds).Ease(Ease::OutCubic);
    Tween::Scale(&image.Object(), scale, seconds).Ease(Ease::OutCubic);
}

void AdventRewardReveal::Swing() {
    SceneObject* bauble = &_bauble->Object();
    Sequence swing(this);
    // A quarter of the period goes from rest to one side, 0.4 s of 1.6 s; each pass from side to
    // side then takes half, 0.8 s.
    swing.Append(Tween::Angle(bauble, _swingDegrees, _swingPeriodSeconds / 4).Ease(Ease::OutSine));
    swing.Append(Tween::Angle(bauble, -_swingDegrees, _swingPeriodSeconds / 2).Ease(Ease::InOutSine).ThereAndBack(99));
    _swing = swing;
}

Tween AdventRewardReveal::Store() {
    // The pop is ended before the swing is stopped, since its last step begins the swing; one
    // begun after the stop would turn the bauble against the tween to 0 below.
    _popSequence.Complete();
    _swing.Stop();
    if (_sparkle) _sparkle->Stop();
    Sequence store(this);
    store.Append(Tween::Scale(&_pop->Object(), 0, _storeSeconds).Ease(Ease::InBack));
    store.Join(Tween::Angle(&_bauble->Object(), 0, _storeSeconds).Ease(Ease::OutSine));
    store.Join(Tween::Alpha(_rays.Get(), 0, _fadeSeconds).Ease(Ease::OutQuad));
    store.Join(Tween::Alpha(_glow.Get(), 0, _fadeSeconds).Ease(Ease::OutQuad));
    store.Join(Tween::Alpha(_dim.Get(), 0, _storeSeconds).Ease(Ease::InOutSine));
    return store;
}

}  // namespace TC::World::Game::AdventCalendar
