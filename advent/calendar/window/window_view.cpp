#include "advent/calendar/window/window_view.h"

#include <algorithm>
#include <cmath>

#include "advent/calendar/front/exterior_layout.h"
#include "advent/calendar/window/hanging_item.h"
#include "advent/calendar/window/window_light.h"
#include "advent/presentation/camera/camera_fit.h"
#include "advent/presentation/touch/tappable.h"
#include "engine/time/clock.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

static const Registered<AdventWindowView> registered;

void AdventWindowView::Describe(Fields& field) {
    field("_dayNumber", _dayNumber);
    field("_zoomHalfHeight", _zoomHalfHeight);
    field("_door", _door);
    field("_doorOpen", _doorOpen);
    field("_shadow", _shadow);
    field("_hanger", _hanger);
    field("_light", _light);
    field("_number", _number);
    field("_glow", _glow);
    field("_sparkle", _sparkle);
    field("_todaySparkle", _todaySparkle);
    field("_tappable", _tappable);
    field("_tapCollider", _tapCollider);
    field("_numberLitColor", _numberLitColor);
    field("_numberMutedColor", _numberMutedColor);
    field("_doorAsleepColor", _doorAsleepColor);
    field("_softGlowAlpha", _softGlowAlpha);
    field("_todayGlowAlpha", _todayGlowAlpha);
    field("_todayGlowScale", _todayGlowScale);
    field("_todayGlowSeconds", _todayGlowSeconds);
    field("_hintPulseScale", _hintPulseScale);
    field("_hintPulseSeconds", _hintPulseSeconds);
    field("_hintPulseCount", _hintPulseCount);
}

void AdventWindowView::Furnish(const AdventWindowSpot& spot, float zoomHeightFactor) {
    const auto place = [](Component& part, Vec2 at) {
        part.Object().SetLocalPosition(Vec3(at, part.Object().LocalPosition().z));
    };
    _dayNumber = spot.day;
    _zoomHalfHeight = spot.spotSize.y * zoomHeightFactor;
    _door->picture = spot.closed;
    _doorOpen->picture = spot.open;
    _shadow->picture = spot.shadow;
    for (Sprite* picture : {_door.Get(), _doorOpen.Get()}) picture->Object().SetLocalScale(spot.pictureScale);
    place(*_doorOpen, spot.openOffset);
    place(*_shadow, spot.shadowOffset);
    place(*_number, spot.numberOffset);
    place(*_sparkle, spot.numberOffset);
    place(*_light, spot.numberOffset);
    _hanger->SetOpening({spot.opening.x, spot.opening.y}, {spot.opening.z, spot.opening.w});
    _tapCollider->size = spot.spotSize;
}

void AdventWindowView::OnCreated() {
    _restPosition = Object().LocalPosition();
    _restScale = Object().LocalScale();
    _glowRestScale = _glow->Object().LocalScale();
    _authoredTapSize = _tapCollider->size;
    _number->text = std::to_string(_dayNumber);
    ShowClosed();
}

void AdventWindowView::OnEnabled() {
    _tappable->Clicked.Add(this, &AdventWindowView::HandleClicked);
    ShowGlow();
}

void AdventWindowView::OnDisabled() {
    _tappable->Clicked.Remove(this, &AdventWindowView::HandleClicked);
    StopAnimation();
    _todayGlow.Stop();
    _todaySparkle->Stop();
    _todaySparkle->Clear();
}

float AdventWindowView::ZoomHalfHeight() const {
    const float around = Object().Parent() ? std::abs(Object().Parent()->Scale().y) : 1;
    return _zoomHalfHeight * std::max(around, 0.0001f);
}

Box AdventWindowView::AuthoredTapRect() const {
    return Box::Around(AdventCameraFit::WorldBounds(*_tapCollider).Center(),
                       _authoredTapSize * Vec2(_tapCollider->Object().Scale()));
}

void AdventWindowView::SetTapSize(Vec2 size) {
    const Vec3 scale = _tapCollider->Object().Scale();
    _tapCollider->size = {size.x / scale.x, size.y / scale.y};
}

// What is seen of it

void AdventWindowView::SetState(AdventWindowState state, bool isToday, AdventItem* reward, Picture* picture) {
    _state = state;
    _isToday = isToday;
    ApplyLook(AdventWindowLook::For(state, isToday));
    if (_look.Item == AdventWindowItemLook::FullColour) _hanger->Show(reward, picture, _dayNumber);
}

void AdventWindowView::ApplyLook(const AdventWindowLook& look) {
    StopAnimation();
    _look = look;
    _door->SetEnabled(!look.CompletedSpot);
    _doorOpen->SetEnabled(look.CompletedSpot);
    _door->color = look.Number == AdventWindowNumberLook::Muted ? _doorAsleepColor : Color::White;
    if (_shadow) _shadow->SetEnabled(!look.CompletedSpot && _shadow->picture);
    _number->SetEnabled(look.Number != AdventWindowNumberLook::Hidden);
    _number->color = look.Number == AdventWindowNumberLook::Muted ? _numberMutedColor : _numberLitColor;
    _hanger->Hide();
    ShowGlow();
}

void AdventWindowView::ShowGlow() {
    const bool isTodays = _look.Glow == AdventWindowGlowLook::Today;
    _glow->Object().SetActive(_look.Glow != AdventWindowGlowLook::None);
    _glow->color.a = isTodays ? _todayGlowAlpha : _softGlowAlpha;
    if (isTodays && IsEnabled()) {
        if (!_todayGlow.IsAlive()) {
            _todayGlow = Tween::Scale(&_glow->Object(), _glowRestScale * _todayGlowScale, _todayGlowSeconds)
                             .Ease(Ease::InOutSine)
                             .ThereAndBack(Tween::Endless);
        }
        if (!_todaySparkle->IsEmitting()) _todaySparkle->Play();
    } else {
        _todayGlow.Stop();
        _glow->Object().SetLocalScale(_glowRestScale);
        _todaySparkle->Stop();
    }
}

// Animations, one at a time

void AdventWindowView::StopAnimation() {
    _animation.Stop();
    _isHintPulsing = false;
    Object().SetLocalPosition(_restPosition);
    Object().SetLocalScale(_restScale);
    _hanger->EndReveal();
    EndEnter();
}

Sequence AdventWindowView::Begin() {
    StopAnimation();
    Sequence animation(this);
    _animation = animation;
    return animation;
}

Tween AdventWindowView::Punch(float strength, float seconds) {
    return Tween::PunchScale(&Object(), _restScale * strength, seconds);
}

Sequence AdventWindowView::PlayEnter(const AdventWindowEnterPlan& plan) {
    Sequence entering = Begin();
    if (!plan.PlaysLight) return entering;
    const auto shine = [this, plan, halfHeight = ZoomHalfHeight()](float now) {
        _light->ShowAt(now, plan, halfHeight);
    };
    shine(0);
    return entering.AppendCall(_sparkle.Get(), &Particles::Play)
        .Append(Tween::Value(this, 0, plan.BloomSeconds(), plan.BloomSeconds(), shine).Ease(Ease::Linear));
}

void AdventWindowView::EndEnter() { _light->Hide(); }

bool AdventWindowView::PlayLockedFeedback(float cooldownSeconds) {
    const auto now = float(Clock::Unscaled());
    if (now - _lastLockedFeedbackTime < cooldownSeconds) return false;
    _lastLockedFeedbackTime = now;
    Begin().Append(Tween::ShakePosition(&Object(), {0.08f, 0, 0}, 0.35f)).Join(Punch(0.05f, 0.3f));
    return true;
}

Sequence AdventWindowView::PlayItemReveal(float atSeconds) {
    const float at = std::max(atSeconds, 0.f);
    Sequence reveal = Begin();
    reveal.InsertCall(at, _sparkle.Get(), &Particles::Play);
    if (!_hanger->IsShown() || _hanger->IsPicture()) reveal.Insert(at, Punch(0.08f, 0.35f));
    if (_hanger->IsShown()) reveal.Insert(at, _hanger->Reveal());
    return reveal;
}

void AdventWindowView::PlayHintPulse() {
    Begin().Append(Tween::Scale(&Object(), _restScale * _hintPulseScale, _hintPulseSeconds)
                       .Ease(Ease::InOutSine)
                       .ThereAndBack(_hintPulseCount));
    _isHintPulsing = true;
}

void AdventWindowView::StopHintPulse() {
    if (_isHintPulsing) StopAnimation();
}

}  // namespace TC::World::Game::AdventCalendar
