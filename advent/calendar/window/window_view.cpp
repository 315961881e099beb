/*
 * Puts one calendar window on screen from a look, and moves it. Furnish fills in pictures and
 * measures first, then OnCreated records the pose at rest. SetState turns a state into a look, and
 * ApplyLook passes that on to the spot, the number, the hanger and the glow. Animations start
 * through Begin, which ends the one before and puts the window back at rest, so that two never add
 * up. Today's glow has a tween of its own and runs on beside them.
 */
#include "advent/calendar/window/window_view.h"

#include <algorithm>

#include "advent/calendar/front/exterior_layout.h"
#include "advent/calendar/window/hanging_item.h"
#include "advent/calendar/window/window_light.h"
#include "advent/calendar/window/window_resident.h"
#include "advent/presentation/camera/camera_fit.h"
#include "advent/presentation/camera/world_scale.h"
#include "advent/presentation/touch/tappable.h"
#include "advent/season/item.h"
#include "engine/data/content.h"
#include "engine/time/clock.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

static const Registered<AdventWindowView> registered;

void AdventWindowView::Describe(Fields& field) {
    FIELDS(field, _dayNumber, _zoomHalfHeight, _door, _doorOpen, _frame, _backing, _shadow, _resident, _hanger, _light,
           _number, _glow, _sparkle, _todaySparkle, _tappable, _tapCollider, _numberLitColor, _numberMutedColor,
           _asleepColor, _nightColor, _softGlowAlpha, _todayGlowAlpha, _todayGlowScale, _todayGlowSeconds,
           _hintPulseScale, _hintPulseSeconds, _hintPulseCount);
}

// Has to run before OnCreated, which copies the tap size, the window's scale on the collider and
// the number's text from what is there by then. A spot 1.5 high with a factor of 0.6 gives a half
// height of 0.9, before the parent's scale.
void AdventWindowView::Furnish(const AdventExteriorSpot& spot, int day, float zoomHeightFactor) {
    _dayNumber = day;
    _zoomHalfHeight = spot.SpotSize().y * zoomHeightFactor;
    // Only x and y change: z keeps the depth at which the part was authored.
    const auto place = [](auto& part, Vec2 at) {
        if (part) part->Object().SetLocalPosition(Vec3(at, part->Object().LocalPosition().z));
    };
    const auto show = [&place](const Ref<Sprite>& part, const std::string& picture, Vec2 at, float scale) {
        if (!part) return;
        part->picture = Content::Find<Engine::Picture>(AdventExteriorLayout::AssetPathOf(picture));
        part->Object().SetLocalScale(scale);
        place(part, at);
    };
    show(_door, spot.closed, {}, spot.pictureScale);
    show(_doorOpen, spot.open, spot.OpenOffset(), spot.pictureScale);
    show(_frame, spot.HasFrame() ? spot.frame : "", spot.FrameOffset(), spot.frameScale);
    show(_backing, spot.HasBacking() ? spot.backing : "", spot.BackingOffset(), spot.backingScale);
    show(_shadow, spot.shadow, spot.ShadowOffset(), spot.pictureScale);
    // These two are drawn only if a picture was found for them.
    for (const auto& part : {_frame, _backing}) {
        if (part) part->SetEnabled(bool(part->picture));
    }
    place(_number, spot.NumberOffset());
    place(_sparkle, spot.NumberOffset());
    place(_todaySparkle, spot.NumberOffset());
    place(_light, spot.NumberOffset());
    if (_number) _number->size = spot.numberHeight * PixelsPerUnit;
    _hanger->SetOpening(spot.Opening().Center(), spot.Opening().Size());
    _tapCollider->size = spot.SpotSize();
}

// ShowClosed comes last because it leads to StopAnimation, which writes the rest pose back to the
// window. Called earlier, it would write a pose that nobody has recorded yet.
void AdventWindowView::OnCreated() {
    _tapAuthoredSize = _tapCollider->size;
    _tapWorldScale = AdventWorldScale::SizeFactor(_tapCollider->Object().Scale());
    _tapWorldCentre = AdventCameraFit::WorldBounds(*_tapCollider).Center();
    _restLocalPosition = Object().LocalPosition();
    _restLocalScale = Object().LocalScale();
    if (_glow) _glowRestScale = _glow->Object().LocalScale();
    if (_number) _number->text = std::to_string(_dayNumber);
    ShowClosed();
}

// The glow is asked for again because a look applied while the window was disabled did not start
// it.
void AdventWindowView::OnEnabled() {
    Listen(_tappable->Clicked, &AdventWindowView::HandleClicked);
    ShowGlow();
}

void AdventWindowView::OnDisabled() {
    StopAnimation();
    _todayGlow.Stop();
    if (!_todaySparkle) return;
    _todaySparkle->Stop();
    _todaySparkle->Clear();
}

// Somebody else may have stopped it halfway.
void AdventWindowView::OnUpdate() {
    // Runs in each frame without a living animation, so EndReveal must bear being called again and
    // again.
    if (!_animation.IsAlive()) _hanger->EndReveal();
}

float AdventWindowView::ParentScaleY() const {
    return Object().Parent() ? AdventWorldScale::SizeFactor(Object().Parent()->Scale()).y : 1;
}

// Built from what OnCreated measured, not from the collider as it is now. A size given to
// SetTapSize therefore never feeds back into it.
Box AdventWindowView::AuthoredTapRect() const {
    return Box::Around(_tapWorldCentre, _tapAuthoredSize * _tapWorldScale);
}

void AdventWindowView::SetTapSize(Vec2 size) { _tapCollider->size = size / _tapWorldScale; }

// What is seen of it

void AdventWindowView::SetState(AdventWindowState state, bool isToday, AdventItem* reward, Engine::Picture* picture) {
    // Stored before the look is applied, since ApplyLook hands the reward and the picture to the
    // hanger. ShowClosed leaves these four as they were.
    _state = state;
    _isToday = isToday;
    _reward = reward;
    _picture = picture;
    ApplyLook(AdventWindowLook::For(state, isToday));
}

// The old animation ends first, so that its reveal and its light do not reach into the new look.
// The look is stored next because the Show methods read it from there.
void AdventWindowView::ApplyLook(const AdventWindowLook& look) {
    StopAnimation();
    _look = look;
    ShowSpot();
    ShowNumber();
    if (look.Item == AdventWindowItemLook::Hidden) _hanger->Hide();
    else _hanger->Show(_reward.Get(), _picture.Get(), _dayNumber);
    ShowGlow();
}

void AdventWindowView::ShowSpot() {
    // A muted number means a sleeping window: this one flag picks the tints and shuts the
    // resident's eyes.
    const bool isAsleep = _look.Number == AdventWindowNumberLook::Muted;
    const auto tint = [isAsleep](const Ref<Sprite>& part, Color asleep) {
        if (part) part->color = isAsleep ? asleep : Color::White;
    };
    _door->Object().SetActive(!_look.CompletedSpot);
    _doorOpen->Object().SetActive(_look.CompletedSpot);
    tint(_door, _asleepColor);
    tint(_frame, _asleepColor);
    tint(_backing, _nightColor);
    tint(_shadow, _nightColor);
    if (_shadow) _shadow->Object().SetActive(!_look.CompletedSpot && _shadow->picture);
    if (_resident) _resident->SetAsleep(isAsleep);
}

void AdventWindowView::ShowNumber() {
    if (!_number) return;
    _number->SetEnabled(_look.Number != AdventWindowNumberLook::Hidden);
    _number->color = _look.Number == AdventWindowNumberLook::Muted ? _numberMutedColor : _numberLitColor;
}

// Safe to repeat: a glow that is alive is not started again, so the same look twice causes no
// jump. One way takes 0.9 s by default, there and back 1.8 s, on unscaled time.
void AdventWindowView::ShowGlow() {
    const bool isTodays = _look.Twinkles() && IsEnabled();
    if (_glow) {
        _glow->SetEnabled(_look.Glow != AdventWindowGlowLook::None);
        // Goes by the look alone, so a disabled window keeps today's alpha although it does not
        // pulse.
        _glow->color.a = _look.Twinkles() ? _todayGlowAlpha : _softGlowAlpha;
        if (!isTodays) {
            _todayGlow.Stop();
            _glow->Object().SetLocalScale(_glowRestScale);
        } else if (!_todayGlow.IsAlive()) {
            _todayGlow = Tween::Scale(&_glow->Object(), _glowRestScale * _todayGlowScale, _todayGlowSeconds)
                             .From(_glowRestScale)
                             .Ease(Ease::InOutSine)
                             .ThereAndBack(Tween::Endless)
                             .Unscaled();
        }
    }
    if (!_todaySparkle || isTodays == _todaySparkle->IsEmitting()) return;
    if (isTodays) _todaySparkle->Play();
    else _todaySparkle->Stop();
}

// Animations, one at a time

void AdventWindowView::StopAnimation() {
    // Stopped before the pose is reset, or the tween could still move the window afterwards.
    _animation.Stop();
    _isHintPulsing = false;
    Object().SetLocalPosition(_restLocalPosition);
    Object().SetLocalScale(_restLocalScale);
    _hanger->EndReveal();
    EndEnter();
}

// Callers add their steps to the returned sequence after it was stored, so both handles must stand
// for the same animation.
Sequence AdventWindowView::Begin() {
    StopAnimation();
    Sequence animation(this);
    animation.Unscaled();
    _animation = animation;
    return animation;
}

void AdventWindowView::AddStars(Sequence& animation, float at) {
    if (_sparkle) animation.InsertCall(at, _sparkle.Get(), &Particles::Play);
}

// Strength is a share of the rest scale: 0.05 at a scale of 2 punches by 0.1.
Tween AdventWindowView::Punch(float strength, float seconds) {
    return Tween::PunchScale(&Object(), _restLocalScale * strength, seconds);
}

Sequence AdventWindowView::PlayEnter(const AdventWindowEnterPlan& plan) {
    Sequence entering = Begin();
    if (!plan.PlaysLight) return entering;
    const auto shine = [this, plan, halfHeight = ZoomHalfHeight()](float now) {
        _light->ShowAt(now, plan, halfHeight);
    };
    // Lights up at once instead of waiting for the tween's first step. The tween then runs
    // linearly from 0 to the bloom time in just that time, so its value is the seconds gone by.
    shine(0);
    AddStars(entering, plan.BurstSeconds());
    return entering.Insert(0,
                           Tween::Value(this, 0, plan.BloomSeconds(), plan.BloomSeconds(), shine).Ease(Ease::Linear));
}

void AdventWindowView::EndEnter() { _light->Hide(); }

// A refused tap does not move the stored time. With a cooldown of 1 s, taps at 10, 10.6 and 11.1 s
// give true, false, true. The first tap passes because the time starts at minus infinity.
bool AdventWindowView::PlayLockedFeedback(float cooldownSeconds) {
    const auto now = float(Clock::Unscaled());
    if (now - _lastLockedFeedbackTime < cooldownSeconds) return false;
    _lastLockedFeedbackTime = now;
    Begin().Append(Tween::ShakePosition(&Object(), {0.08f, 0, 0}, 0.35f)).Join(Punch(0.05f, 0.3f));
    return true;
}

Sequence AdventWindowView::PlayItemReveal(float atSeconds) {
    const float at = std::max(atSeconds, 0.f);
    // Must come before Reveal, since Begin ends a reveal that is under way. The window itself
    // punches only when nothing hangs in it or when a picture does.
    Sequence reveal = Begin();
    AddStars(reveal, at);
    if (!_hanger->IsShown() || _hanger->IsPicture()) reveal.Insert(at, Punch(0.08f, 0.35f));
    if (_hanger->IsShown()) reveal.Insert(at, _hanger->Reveal());
    return reveal;
}

void AdventWindowView::PlayHintPulse() {
    Begin().Append(Tween::Scale(&Object(), _restLocalScale * _hintPulseScale, _hintPulseSeconds)
                       .Ease(Ease::InOutSine)
                       .ThereAndBack(_hintPulseCount));
    // Set after Begin, which clears it. Any later animation clears it too, so StopHintPulse cannot
    // cut that one short.
    _isHintPulsing = true;
}

void AdventWindowView::StopHintPulse() {
    if (_isHintPulsing) StopAnimation();
}

}  // namespace TC::World::Game::AdventCalendar
