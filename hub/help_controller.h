#pragma once
#include <optional>
#include <vector>

#include "engine/figure/animator.h"
#include "engine/math/vec.h"

// The helping hand: when nobody has touched the screen for a while it shows what to do, at one of its places. Any touch
// sends it away, and the time begins anew when the last finger is gone. While a window lies over everything it waits.
class HelpController : public Engine::Component {
public:
    enum class HelpState { None, Waiting, Trigger, Animating, Repeating };
    // Each is also the name of the animator's state that shows it.
    enum class AnimationStates { none, hide, default_click, default_clickDragUp, default_clickDragRight };
    using AnimationCallback = Engine::Callback<>;

    // Says what to show, where and how large; changes nothing that is under way.
    struct Setting {
        std::optional<AnimationStates> animation = {};
        std::optional<std::vector<Engine::Vec3>> positions = {};  // in the world
        std::optional<float> scale = {};                          // of what is on the hand
        bool autoPlay = true;  // false: after the idle time the activity calls ShowHelp
        std::optional<Engine::Vec3> goal = {};  // where a drag ends, in the world; else it is 3 units long
    };
    void Setup(Setting setting);
    void SetScale(float scale);

    void StartHelp();
    void StopHelp();
    void ShowHelp();  // now
    void PlayState(AnimationStates animation, AnimationCallback callback = {});
    void TriggerHelp();
    void Hide();

    HelpState State() const { return m_helpState; }

    Engine::Event<> EventHelpStarted;   // the idle time has passed
    Engine::Event<> EventHelpComplete;  // the hand has shown it to the end
    Engine::Event<> EventHelpCanceled;  // a touch has sent it away

    void Describe(Engine::Fields& field) override;
    void OnCreated() override;
    void OnEnabled() override;
    void OnUpdate() override;
    void OnLateUpdate() override;

private:
    void SetState(HelpState state);
    void Animate();
    void _AnimationComplete();  // called by the clips
    void _FadeOutComplete() {}
    void SetHandActive(bool isActive);

    bool m_startOnAwake = false;
    float m_initialDelay = 10;
    float m_repeatDelay = 5;
    Engine::Ref<Engine::SceneObject> m_hand;
    AnimationStates m_animation = AnimationStates::default_click;
    std::vector<Engine::Vec3> m_positions;
    std::optional<Engine::Vec3> _goal;
    bool _enableLogging = true;
    bool m_autoPlay = true;
    bool m_active = false;
    Engine::Ref<Engine::Animator> m_animator;
    HelpState m_helpState = HelpState::None;
    AnimationCallback m_callback;
};
