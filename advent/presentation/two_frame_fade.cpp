/*
 * Shows one of two frames or a blend between them, for sprites and for figures. With a sprite,
 * frame B is a child sprite made on demand, and Apply sets the alpha of both; with a figure, the
 * same value only picks one of two clips. ShowB, the loop, the one-shot and the release all go
 * through Apply, which keeps the present share of B in `_frameBAlpha`, so that a later fade can
 * start from there. Since Apply reads `_state` to choose the clip, the state is set before it is
 * called.
 */
#include "advent/presentation/two_frame_fade.h"

#include <algorithm>

#include "advent/activity/show/two_frame_fade_math.h"
#include "engine/draw/sprite.h"
#include "engine/figure/figure.h"

using namespace Engine;

namespace TC::World::Game::AdventCalendar {
namespace {

const Registered<AdventTwoFrameFade> registered;

namespace Math = AdventTwoFrameFadeMath;
using State = AdventTwoFrameFadeState;

}  // namespace

void AdventTwoFrameFade::Describe(Fields& field) {
    FIELDS(field, _frameA, _frameB, _clipA, _clipB, _frameBOffset, _frameBScale, _fadeSeconds, _holdSeconds,
           _startDelaySeconds);
}

Drawable* AdventTwoFrameFade::FrameA() const {
    // Without an assigned frame the drawable on the same object is taken, and remembered once
    // found.
    if (!_frameA) _frameA = Get<Drawable>();
    return _frameA.Get();
}

float AdventTwoFrameFade::FrameBScale() const { return Math::SafeScale(_frameBScale); }
float AdventTwoFrameFade::FadeSeconds() const { return Math::SafeFade(_fadeSeconds); }
float AdventTwoFrameFade::HoldSeconds() const { return Math::Safe(_holdSeconds); }
float AdventTwoFrameFade::StartDelaySeconds() const { return Math::Safe(_startDelaySeconds); }
// A time of 0 or less means that the caller has no wish of its own, and the configured fade is
// used.
float AdventTwoFrameFade::FadeOf(float seconds) const { return Math::SafeFade(seconds > 0 ? seconds : _fadeSeconds); }

// Tells whether there is a B to fade to. A figure needs only the name of its second clip; a sprite
// needs a picture, and gets its child on the first call. Later calls find the child and leave it
// as it is.
bool AdventTwoFrameFade::EnsureFrameB() {
    Drawable* a = FrameA();
    if (!a) return false;
    if (dynamic_cast<Figure*>(a)) return !_clipB.empty();
    if (!_frameB) return false;
    // A negative value means not yet read. It is read once, before a fade touches the alpha; read
    // later, a half-faded value would become the full one.
    if (_authoredAlpha < 0) _authoredAlpha = a->color.a;
    if (_frameBRenderer) return true;

    // A child of that name that is there already is used again, so no second one is laid over it.
    SceneObject* child = a->Object().Child(FRAME_B);
    if (!child) child = &SceneObject::Create(std::string(FRAME_B), &a->Object());
    child->layer = a->Object().layer;
    child->SetLocalAngles({});
    Sprite* b = child->Get<Sprite>();
    if (!b) b = &child->Add<Sprite>();
    b->picture = _frameB;
    b->look = a->look;
    b->layer = a->layer;
    b->order = a->order;
    b->masking = a->masking;
    // B starts out unseen, so making it in the middle of a scene shows nothing until Apply is
    // called.
    b->color = a->color.WithAlpha(0);
    _frameBRenderer = b;
    PlaceFrameB(*a);
    return true;
}

void AdventTwoFrameFade::PlaceFrameB(const Drawable& frameA) {
    const Sprite* a = dynamic_cast<const Sprite*>(&frameA);
    Sprite* b = dynamic_cast<Sprite*>(_frameBRenderer.Get());
    if (!b) return;
    const bool flipX = a && a->flipX, flipY = a && a->flipY;
    b->flipX = flipX;
    b->flipY = flipY;
    b->Object().SetLocalPosition(Math::FrameBLocalPosition(_frameBOffset, flipX, flipY, FRAME_B_Z));
    b->Object().SetLocalScale({FrameBScale(), FrameBScale(), 1});
}

void AdventTwoFrameFade::PlayClip(const std::string& clip) {
    Figure* figure = dynamic_cast<Figure*>(FrameA());
    // A clip that is playing already is left alone. Apply comes with every step of a tween and
    // would otherwise throw it back to its start each time.
    if (figure && !clip.empty() && figure->Playing() != clip) figure->Play(clip, 0, true);
}

void AdventTwoFrameFade::Apply(float frameBAlpha) {
    _frameBAlpha = std::clamp(frameBAlpha, 0.f, 1.f);
    Drawable* a = FrameA();
    if (!a) return;
    if (dynamic_cast<Figure*>(a)) {
        // A figure can't blend, so it changes at once: to B with the first share above 0, and back
        // to A as soon as a release begins, though the share is still high.
        PlayClip(_frameBAlpha > 0 && _state != State::FadingToA ? _clipB : _clipA);
        return;
    }
    const float authored = _authoredAlpha < 0 ? a->color.a : _authoredAlpha;
    a->color.a = authored * Math::FrameAAlpha(_frameBAlpha);
    if (!_frameBRenderer) return;
    _frameBRenderer->order = Math::FrameBSortingOrder(a->order, _frameBAlpha);
    // Both alphas are parts of the authored one: at 0.8 and a share of 0.5, B gets 0.4. The colour
    // is copied from A each time, so B follows a tint given to A.
    _frameBRenderer->color = a->color.WithAlpha(authored * _frameBAlpha);
}

void AdventTwoFrameFade::ApplyOneShot(float frameBAlpha) {
    Apply(frameBAlpha);
    if (frameBAlpha >= 1) _state = State::AtB;
}

void AdventTwoFrameFade::ApplyRelease(float frameBAlpha) {
    Apply(frameBAlpha);
    if (frameBAlpha <= 0) _state = State::AtA;
}

void AdventTwoFrameFade::ShowOnlyA() {
    _state = State::AtA;
    Apply(0);
}

void AdventTwoFrameFade::ResetToA() {
    Stop();
    ShowOnlyA();
}

void AdventTwoFrameFade::ShowB() {
    Stop();
    EnsureFrameB();
    _state = State::AtB;
    Apply(1);
}

Tween AdventTwoFrameFade::PlayLoop() {
    ResetToA();
    if (!EnsureFrameB()) return {};
    const float fade = FadeSeconds(), hold = HoldSeconds(), delay = StartDelaySeconds();
    const float span = Math::LoopSpanSeconds(fade, hold, delay);
    _state = State::Looping;
    // The value runs from 0 to the span in as many seconds, evenly, and so is the time within the
    // present round. Another easing would distort the fades and holds that are worked out from it.
    _loop = Tween::Value(
                this, 0, span, span,
                [this, fade, hold, delay](float seconds) { Apply(Math::LoopFrameBAlpha(seconds, fade, hold, delay)); })
                .Ease(Ease::Linear)
                .Repeat();
    return _loop;
}

// Fades to B from wherever it stands and hands the tween to the caller. An empty tween means there
// is no B, or it is fully shown already.
Tween AdventTwoFrameFade::OneShotTween(float seconds) {
    if (!EnsureFrameB()) return {};
    if (_frameBAlpha >= 1) {
        ShowB();
        return {};
    }
    const float fade = FadeOf(seconds);
    _state = State::FadingToB;
    // It may wait within a sequence: where B stands is read when it really begins.
    return Tween::Value(this, 0, fade, fade,
                        [this, fade, from = -1.f](float elapsed) mutable {
                            // -1 stands for not begun: steps at time 0 change nothing. If B then
                            // stands at 0.4 and the curve gives 0.5, its share is 0.4 + 0.6 * 0.5
                            // = 0.7, so the picture doesn't jump.
                            if (from < 0 && elapsed > 0) {
                                from = _frameBAlpha;
                                _state = State::FadingToB;
                            }
                            const float start = std::max(from, 0.f);
                            if (from >= 0) ApplyOneShot(start + (1 - start) * Math::OneShotFrameBAlpha(elapsed, fade));
                        })
        .Ease(Ease::Linear);
}

Tween AdventTwoFrameFade::ReleaseTween(float seconds) {
    if (!EnsureFrameB()) return {};
    // Unlike in OneShotTween, the share of B is read when the tween is made, so make it when the
    // release is to begin.
    const float fade = FadeOf(seconds), from = _frameBAlpha;
    if (from <= 0) {
        ResetToA();
        return {};
    }
    _state = State::FadingToA;
    return Tween::Value(this, 0, fade, fade,
                        [this, fade, from](float elapsed) {
                            // Set again at each step, as another call may have changed the state
                            // since the tween was made, and a figure would then play the wrong
                            // clip.
                            if (elapsed > 0) _state = State::FadingToA;
                            ApplyRelease(Math::ReleaseFrameBAlpha(elapsed, fade, from));
                        })
        .Ease(Ease::Linear);
}

void AdventTwoFrameFade::SetFrames(const AdventFrame& a, const AdventFrame& b, Vec2 frameBOffset) {
    Stop();
    Drawable* frameA = FrameA();
    if (!frameA) return;
    if (Sprite* sprite = dynamic_cast<Sprite*>(frameA)) sprite->picture = a.picture;
    _clipA = a.clip;
    _clipB = b.clip;
    _frameB = b.picture;
    _frameBOffset = frameBOffset;
    // A child that exists gets its new picture and place here, because EnsureFrameB returns early
    // for it.
    if (Sprite* sprite = dynamic_cast<Sprite*>(_frameBRenderer.Get())) {
        sprite->picture = _frameB;
        PlaceFrameB(*frameA);
    } else {
        EnsureFrameB();
    }
    ShowOnlyA();
}

void AdventTwoFrameFade::Settle() {
    // A loop that was ended from outside leaves the state at Looping and the picture in mid-fade;
    // this brings it back to A. A loop that still runs is not touched.
    if (_state == State::Looping && !_loop.IsAlive()) ShowOnlyA();
}

// Ends the loop only. The tweens of OneShotTween and ReleaseTween are not kept here, so whoever
// asked for them has to stop them.
void AdventTwoFrameFade::Stop() { _loop.Stop(); }

}  // namespace TC::World::Game::AdventCalendar
