/*
 * Runs the curtain through showing and hiding. A request sets a trigger on the animator, the
 * clip's end comes back through the handler component's events, and the completion method then
 * settles the flags and raises a channel. A request for a state that already holds skips the clip
 * and goes straight to the completion.
 */
#include "core/voruziv/loading/loading_animation.h"

#include "engine/base/log.h"
#include "engine/time/wait.h"

namespace Tidewell::VorUziv::Core::Loading {

using namespace Engine;

static const Registered<LoadingAnimation, LoadingAnimation_AnimationEventHandler> registered;

void LoadingAnimation_AnimationEventHandler::Describe(Fields& field) {
    field.Method("AnimationEventOnShowCompleted", this,
                 &LoadingAnimation_AnimationEventHandler::AnimationEventOnShowCompleted);
    field.Method("AnimationEventOnHideCompleted", this,
                 &LoadingAnimation_AnimationEventHandler::AnimationEventOnHideCompleted);
}

void LoadingAnimation::Describe(Fields& field) {
    FIELDS(field, _debug, _canvas);
    field("_animationEventHandler", _animationEventHandler, "_animationEventsHandler");
    FIELDS(field, _eventLoadingAnimationReady, _eventLoadingAnimationComplete);
    field.Method("E_ShowLoading", this, &LoadingAnimation::E_ShowLoading);
    field.Method("E_HideLoading", this, &LoadingAnimation::E_HideLoading);
    field.Method("RaiseShowComplete", this, &LoadingAnimation::RaiseShowComplete);
    field.Method("RaiseHideComplete", this, &LoadingAnimation::RaiseHideComplete);
}

void LoadingAnimation::OnCreated() {
    // The curtain starts hidden, and its canvas stays off until the first request to show it.
    _canvas->Object().SetActive(false);
    _animator = _canvas->Object().GetInChildren<Animator>(true);
    if (!_animator) Log::Error(this, "[LoadingAnimation] Awake. Could not find Animator.");
}

void LoadingAnimation::OnEnabled() {
    Listen(_animationEventHandler->eventShowCompleted, &LoadingAnimation::OnLoaderShowComplete);
    Listen(_animationEventHandler->eventHideCompleted, &LoadingAnimation::OnLoaderHideComplete);
}

void LoadingAnimation::E_ShowLoading() {
    DebugWithFlags("Show Animation");
    // No clip would run here, so no clip could report its end. Calling the completion directly
    // keeps whoever waits for the ready channel from waiting forever.
    if (_isShowing) {
        Debug("Animation is already showing!");
        return OnLoaderShowComplete();
    }
    _isShowing = _isAnimating = true;
    // The animator is looked up from the canvas's object, so that object is switched on before the
    // trigger is set.
    _canvas->Object().SetActive(true);
    _animator->SetTrigger("Show");
}

void LoadingAnimation::OnLoaderShowComplete() {
    DebugWithFlags("Animation SHOW has completed");
    _isAnimating = false;
    RaiseShowComplete();
}

void LoadingAnimation::E_HideLoading() {
    DebugWithFlags("Hide Animation");
    // The same shortcut for hiding: when a load never drew the curtain, the complete channel is
    // still raised.
    if (!_isShowing) {
        Debug("Animation is already hidden!");
        return OnLoaderHideComplete();
    }
    // _isShowing stays true while the hide clip runs. It turns false in OnLoaderHideComplete,
    // together with the canvas.
    _isAnimating = true;
    _animator->SetTrigger("Hide");
}

void LoadingAnimation::OnLoaderHideComplete() {
    _isAnimating = false;
    DebugWithFlags("Animation HIDE has completed");
    DebugWithFlags("Disabling loading Animation");
    // Flag and canvas are settled before the channel is raised, so a listener that asks for the
    // curtain again at once finds it hidden and starts a new show clip.
    _isShowing = false;
    _canvas->Object().SetActive(false);
    RaiseHideComplete();
}

void LoadingAnimation::RaiseShowComplete() {
    if (_eventLoadingAnimationReady) _eventLoadingAnimationReady->Raise();
}
void LoadingAnimation::RaiseHideComplete() {
    if (_eventLoadingAnimationComplete) _eventLoadingAnimationComplete->Raise();
}

// Switches the canvas off after the given seconds, without the hide clip and without raising a
// channel.
Task<> LoadingAnimation::DisableLoadingAnimation(float delay) {
    Debug("Disabling loading Animation");
    co_await Seconds(delay);
    _canvas->Object().SetActive(false);
}

void LoadingAnimation::Debug(std::string_view what) const {
    if (_debug) Log::Info(this, "[LoadingAnimation] {0}", what);
}

void LoadingAnimation::DebugWithFlags(std::string_view what) const {
    Debug(Format("{0} -> IsShowing: {1} | IsAnimating: {2}", what, _isShowing, _isAnimating));
}

}  // namespace Tidewell::VorUziv::Core::Loading
