#pragma once
#include "core/voruziv/events/game_events.h"
#include "engine/figure/animator.h"
#include "engine/ui/canvas.h"

namespace Tidewell::VorUziv::Core::Loading {

// Stands beside the curtain's animator, whose clips tell it when they have come to their end.
class LoadingAnimation_AnimationEventHandler : public Engine::Component {
public:
    void AnimationEventOnShowCompleted() { eventShowCompleted.Raise(); }
    void AnimationEventOnHideCompleted() { eventHideCompleted.Raise(); }
    void Describe(Engine::Fields& field) override;

    Engine::Event<> eventShowCompleted;
    Engine::Event<> eventHideCompleted;
};

// The curtain that the SceneLoadManager draws while it changes scenes. It tells when it covers the screen, and when it
// has gone. Whoever asks for what is already so gets the answer at once.
class LoadingAnimation : public Engine::Component {
public:
    // Bound to the manager's channels in the scene.
    void E_ShowLoading();
    void E_HideLoading();

    void RaiseShowComplete();
    void RaiseHideComplete();
    Engine::Task<> DisableLoadingAnimation(float delay);

    void Describe(Engine::Fields& field) override;
    void OnCreated() override;
    void OnEnabled() override;

private:
    void OnLoaderShowComplete();
    void OnLoaderHideComplete();
    void Debug(std::string_view what) const;
    void DebugWithFlags(std::string_view what) const;

    bool _debug = false;
    Engine::Ref<Engine::Canvas> _canvas;
    Engine::Ref<LoadingAnimation_AnimationEventHandler> _animationEventHandler;
    Engine::Ref<Core::GameEvents::GameEvent_Void> _eventLoadingAnimationReady;
    Engine::Ref<Core::GameEvents::GameEvent_Void> _eventLoadingAnimationComplete;
    Engine::Ref<Engine::Animator> _animator;
    bool _isShowing = false;    // until it has gone
    bool _isAnimating = false;  // on its way up or down
};

}  // namespace Tidewell::VorUziv::Core::Loading
