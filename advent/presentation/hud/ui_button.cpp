/*
 * Drives a button that grows and shrinks as it is shown and hidden, answers the finger and passes
 * clicks on. Two flags steer it: _isEnabled decides whether a press or click counts, _isShowing
 * whether a press may change its scale. Showing, hiding and pressing all scale the object of
 * _innerTransform, so each stops the tween running there before it starts its own. OnCreated has
 * to come before the first Show, since it records the scale that Show grows back to.
 */
#include "advent/presentation/hud/ui_button.h"

#include "advent/presentation/stage.h"
#include "engine/tween/tween.h"
#include "engine/ui/image.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

static const Registered<AdventUIButton> registered;

static constexpr float DOWN_SCALE = 0.95f;
static constexpr float ANIMATION_DOWN_TIME = 0.05f, ANIMATION_UP_TIME = 0.25f;
static constexpr float ANIMATION_SHOW_TIME = 0.25f, ANIMATION_HIDE_TIME = 0.25f;
static constexpr float colourSeconds = 0.5f;
static constexpr float shadowDepth = -4;  // below a button that nobody presses

void AdventUIButton::Describe(Fields& field) {
    FIELDS(field, _isEnabled, _hideOnAwake, _showOnStart, _showStartDelay, _canUpdateColor, _colour, _innerTransform,
           _shadowTransform, _shadingUpTransform, _shadingDownTransform, _colorTransforms, _voClick, _sfxShow,
           _sfxPress, _eventPressed);
}

void AdventUIButton::OnCreated() {
    _isShowing = _isEnabled = !_hideOnAwake;
    if (_innerTransform) {
        _startingScale = _innerTransform->Object().LocalScale();
        _innerTransform->Object().SetLocalScale(_hideOnAwake ? 0.f : 1.f);
    }
    if (_hideOnAwake) Disable();
    UpdateColours(false);
}

void AdventUIButton::OnFirstFrame() {
    if (_showOnStart) Show(_showStartDelay);
}

void AdventUIButton::OnDisabled() {
    // A delayed Show that is still waiting would otherwise switch the object on again.
    CancelCalls(&AdventUIButton::ShowNow);
    CancelRevealTween();
    CancelPressTweens();
}

// Coming and going

void AdventUIButton::Enable() {
    _isEnabled = true;
    Object().SetActive(true);
    if (auto target = Get<Image>()) target->SetEnabled(true);
}

void AdventUIButton::Disable() {
    _isEnabled = false;
    // Only the image goes off. The object stays active, so Hide can still play its shrinking after
    // this.
    if (auto target = Get<Image>()) target->SetEnabled(false);
}

void AdventUIButton::Show(float delay) { CallLater(delay, &AdventUIButton::ShowNow); }

void AdventUIButton::Show() {
    Enable();
    _isShowing = true;
    // Show may be called directly while a delayed one is waiting; without this the button would
    // grow and sound a second time.
    CancelCalls(&AdventUIButton::ShowNow);
    CancelRevealTween();
    if (_innerTransform) {
        Tween::Scale(&_innerTransform->Object(), _startingScale, ANIMATION_SHOW_TIME).Ease(Ease::OutBack);
    }
    PlaySFXShow();
}

void AdventUIButton::Hide() {
    // Comes before the check below, because a button that is still hidden may have a delayed Show
    // waiting.
    CancelCalls(&AdventUIButton::ShowNow);
    if (!_isShowing) return;
    Disable();
    _isShowing = false;
    CancelRevealTween();
    if (_innerTransform) Tween::Scale(&_innerTransform->Object(), 0, ANIMATION_HIDE_TIME).Ease(Ease::InSine);
}

void AdventUIButton::CancelRevealTween() {
    if (_innerTransform) Tween::StopAll(&_innerTransform->Object());
}

// Under the finger

void AdventUIButton::OnPointerDown(PointerEvent&) {
    if (!_isEnabled) return;
    _pointerIsDown = true;
    ShowPress(true, ANIMATION_DOWN_TIME, Ease::Default);
    PlaySFXPress();
}

void AdventUIButton::OnPointerUp(PointerEvent&) {
    // Doesn't ask for _isEnabled: a button disabled while held still gets its raised look back. A
    // release without a counted press does nothing.
    if (std::exchange(_pointerIsDown, false)) ShowPress(false, ANIMATION_UP_TIME, Ease::OutSine);
}

void AdventUIButton::OnPointerClick(PointerEvent&) {
    if (!_isEnabled) return;
    PlayVOClick();
    Event_Click.Raise();
    _eventPressed.Raise();
}

void AdventUIButton::CancelPressTweens() {
    CancelShadingTweens();
    CancelRevealTween();
}

void AdventUIButton::CancelShadingTweens() {
    for (const auto& shading : {_shadingUpTransform, _shadingDownTransform}) {
        if (shading) Tween::StopAll(shading.Get());
    }
    if (_shadowTransform) Tween::StopAll(_shadowTransform.Get());
}

void AdventUIButton::ShowPress(bool isDown, float seconds, Ease ease) {
    // The scale tween is left alone here, until it is known below that the button is showing.
    CancelShadingTweens();
    const auto fade = [&](const Ref<Drawable>& shading, bool isSeen) {
        if (shading) Tween::Alpha(shading.Get(), isSeen ? 1 : 0, seconds).Ease(ease);
    };
    fade(_shadingUpTransform, !isDown);
    fade(_shadingDownTransform, isDown);
    if (_shadowTransform) {
        // Only y moves, from -4 at rest to 0 when pressed; x keeps its place.
        const float x = _shadowTransform->Anchored().x;
        Tween::Anchored(_shadowTransform.Get(), {x, isDown ? 0 : shadowDepth}, seconds).Ease(ease);
    }
    // One that was hidden under the finger goes on shrinking when it is let go.
    if (!_innerTransform || !_isShowing) return;
    CancelRevealTween();
    Tween::Scale(&_innerTransform->Object(), isDown ? DOWN_SCALE : 1, seconds).Ease(ease);
}

// Colours and sounds

void AdventUIButton::SetColor(Color colour) {
    // With fixed colours the new one isn't even remembered.
    if (!_canUpdateColor) return;
    _colour = colour;
    UpdateColours(true);
}

void AdventUIButton::UpdateColours(bool transition) {
    if (!_canUpdateColor) return;
    for (const auto& part : _colorTransforms) {
        if (!part) continue;
        // Only a showing button fades, over half a second; otherwise the colour is there at once.
        if (transition && _isShowing) Tween::Color(part.Get(), _colour, colourSeconds);
        else part->color = _colour;
    }
}

void AdventUIButton::Play(const AdventAudioReference& sound) const {
    // No bus or an unset sound means silence, so callers needn't check.
    const auto& bus = AdventStage::Of(*this).audioBus;
    if (bus && AdventAudio::IsSet(sound)) bus->DispatchPlay(sound);
}

}  // namespace TC::World::Game::AdventCalendar
