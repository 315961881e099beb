/*
 * Animates the won bauble over a dimmed layer. Show clears what ran before through Stop, starts
 * dim, rays, glow, spin and particles together, and returns the pop-up, whose last step calls
 * Swing, which leads to SwingOn. Store ends the pop-up and swing, then shrinks the bauble and
 * fades the rest. The tweens are kept in fields so that Store and Stop can end them.
 */
#include "advent/house/day/reward/reward_reveal.h"

#include <algorithm>

#include "advent/house/day/reward/reward_reveal_math.h"
#include "advent/rooms/items/bauble_view.h"
#include "engine/ui/rect.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;
using namespace AdventRewardRevealMath;

static const Registered<AdventRewardReveal> registered;

void AdventRewardReveal::Describe(Fields& field) {
    FIELDS(field, _dim, _pop, _bauble, _rays, _glow, _burst, _sparkle, _baubleShare, _dimAlpha, _dimInSeconds,
           _dimOutSeconds, _popSeconds, _startScale, _overshootScale, _overshootAt, _popEase, _settleEase,
           _swingDegrees, _swingPeriodSeconds, _swingEase, _raysScale, _raysStartShare, _raysAlpha, _raysInSeconds,
           _raysInEase, _raysSpinDegreesPerSecond, _glowScale, _glowAlpha, _glowInSeconds, _storeSeconds,
           _storeMoveEase, _storeScaleEase, _storeEndScale, _fadeSeconds);
}

void AdventRewardReveal::CapParticles() {
    for (const auto& particles : {_burst, _sparkle}) {
        // Qualified, because the plain name would find this method and not the function of the
        // namespace.
        if (particles) particles->limit = AdventRewardRevealMath::CapParticles(particles->limit);
    }
}

// It comes

Tween AdventRewardReveal::Show(const AdventBaubleLayers& layers, float layerHeight) {
    Stop();
    const float side = BaubleSide(layerHeight, _baubleShare);
    Get<Rect>()->SetSize({side, side});
    AdventBaubleView::Show(_bauble.Get(), layers);
    _bauble->SetEnabled(layers.HasPicture());

    CoverLayer();
    _dim->color.a = 0;
    _dimIn = Tween::Alpha(_dim.Get(), _dimAlpha, _dimInSeconds).Ease(Ease::OutQuad);
    _raysIn = FadeIn(*_rays, _raysAlpha, _raysScale, _raysStartShare, _raysInSeconds);
    _glowIn = FadeIn(*_glow, _glowAlpha, _glowScale, 0, _glowInSeconds);
    _spin = Spin();
    for (const auto& particles : {_burst, _sparkle}) {
        if (particles) particles->Play();
    }
    return _popSequence = PopUp();
}

// The dim lies over the whole layer, however small this is.
void AdventRewardReveal::CoverLayer() {
    Rect& dim = *_dim->Get<Rect>();
    dim.pivot = dim.anchorMin = dim.anchorMax = {0.5f, 0.5f};
    dim.Object().SetLocalScale(1);
    const SceneObject* parent = Object().Parent();
    const auto layer = parent ? parent->Get<Rect>() : nullptr;
    // Without a parent rect there is no layer to measure, so the dim keeps the size and place that
    // it has.
    if (!layer) return;
    dim.SetSize(DimSize(layer->Size()));
    dim.SetAnchored(Vec2(Object().ToLocal(parent->ToWorld(Vec3(layer->Area().Center())))));
}

Tween AdventRewardReveal::FadeIn(Image& image, float alpha, float scale, float startShare, float seconds) {
    image.color.a = 0;
    // By default the rays grow from 2.4 * 0.4 = 0.96 to 2.4; the glow, with a share of 0, grows
    // from nothing to 1.7.
    image.Object().SetLocalScale(scale * startShare);
    Sequence fade(this);
    fade.Append(Tween::Alpha(&image, alpha, seconds).Ease(_raysInEase));
    fade.Join(Tween::Scale(&image.Object(), scale, seconds).Ease(_raysInEase));
    return fade;
}

Tween AdventRewardReveal::Spin() {
    SceneObject& rays = _rays->Object();
    rays.SetLocalAngle(0);
    const float period = SpinPeriodSeconds(_raysSpinDegreesPerSecond);
    // An infinite period means no turning: the empty tween leaves the rays at angle 0.
    if (period == std::numeric_limits<float>::infinity()) return {};
    // The sign of the speed sets the direction; a full turn ends where it began, so the repeat
    // shows no jump.
    return Tween::Angle(&rays, _raysSpinDegreesPerSecond < 0 ? -360 : 360, period).Ease(Ease::Linear).Repeat();
}

Tween AdventRewardReveal::PopUp() {
    SceneObject* pop = &_pop->Object();
    _bauble->Object().SetLocalAngle(0);
    _pop->SetAnchored({});
    pop->SetLocalScale(_startScale);
    const auto [rise, settle] = PopPhases(_popSeconds, _overshootAt);
    Sequence sequence(this);
    sequence.Append(Tween::Scale(pop, _overshootScale, rise).Ease(_popEase));
    sequence.Append(Tween::Scale(pop, 1, settle).Ease(_settleEase));
    sequence.AppendCall(this, &AdventRewardReveal::Swing);
    return sequence;
}

void AdventRewardReveal::Swing() {
    if (_swingDegrees <= 0) return;
    const float half = std::max(_swingPeriodSeconds, 0.1f) / 2;
    // A quarter of the period takes the bauble from upright to one side: with 5 degrees and 1.6 s,
    // to 5 in 0.4 s. SwingOn then heads for -5 in 0.8 s, so its legs span the full width at the
    // same pace.
    _swing = Tween::Angle(&_bauble->Object(), _swingDegrees, half / 2).Ease(Ease::OutSine);
    _swing.Then(this, &AdventRewardReveal::SwingOn);
}

void AdventRewardReveal::SwingOn() {
    const float half = std::max(_swingPeriodSeconds, 0.1f) / 2;
    _swing = Tween::Angle(&_bauble->Object(), -_swingDegrees, half).Ease(_swingEase).Legs(Tween::Endless);
}

// It goes

Tween AdventRewardReveal::Store(Vec2 target) {
    // Comes before the stops below, as the pop's last step is Swing: a swing begun by completing
    // it is stopped right after.
    _popSequence.Complete();
    // _spin isn't among them, so the rays go on turning while they fade.
    for (const Tween& tween : {_swing, _dimIn, _raysIn, _glowIn, _storeSequence}) tween.Stop();
    if (_sparkle) _sparkle->Stop();
    const SceneObject* parent = Object().Parent();
    // _pop moves inside this object, so the target is brought from the parent's space into its
    // own.
    if (parent) target = Vec2(Object().ToLocal(parent->ToWorld(Vec3(target))));

    const float seconds = StoreSeconds(_storeSeconds), fade = FadeSeconds(_fadeSeconds);
    Sequence store(this);
    store.Append(Tween::Anchored(_pop.Get(), target, seconds).Ease(_storeMoveEase));
    store.Join(Tween::Scale(&_pop->Object(), _storeEndScale, seconds).Ease(_storeScaleEase));
    // Brings the bauble upright from whatever angle the swing had reached.
    store.Join(Tween::Angle(&_bauble->Object(), 0, seconds).Ease(Ease::OutSine));
    store.Join(Tween::Alpha(_rays.Get(), 0, fade).Ease(Ease::OutQuad));
    store.Join(Tween::Alpha(_glow.Get(), 0, fade).Ease(Ease::OutQuad));
    store.Join(Tween::Alpha(_dim.Get(), 0, FadeSeconds(_dimOutSeconds)).Ease(Ease::InOutSine));
    return _storeSequence = store;
}

void AdventRewardReveal::Stop() {
    for (const Tween& tween : {_popSequence, _dimIn, _raysIn, _glowIn, _storeSequence, _spin, _swing}) tween.Stop();
    for (const auto& particles : {_burst, _sparkle}) {
        if (!particles) continue;
        particles->Stop();
        // Store only stops the sparkle from giving off more; here the particles already out go as
        // well, so that a new Show starts empty.
        particles->Clear();
    }
}

}  // namespace TC::World::Game::AdventCalendar
