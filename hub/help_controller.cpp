/*
 * Shows a hand that demonstrates what to do when the player hesitates. SetState is the centre:
 * Waiting starts a delay, TriggerHelp ends it, and Trigger raises EventHelpStarted. With
 * m_autoPlay the sign follows at once; otherwise somebody has to call ShowHelp or PlayState.
 * _AnimationComplete leads back to Waiting, and so does a press or release of the pointer once
 * m_active is set.
 */
#include "hub/help_controller.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/input/input.h"
#include "engine/math/random.h"
#include "engine/scene/scenes.h"
#include "engine/ui/popup.h"

using namespace Engine;

static const Registered<HelpController> registered;

static constexpr float DragUnits = 3;  // as long as the clips drag

void HelpController::Describe(Fields& field) {
    FIELDS(field, m_startOnAwake, m_initialDelay, m_repeatDelay, m_hand, m_animation, m_positions, m_autoPlay,
           _enableLogging);
    field.Method("_AnimationComplete", this, &HelpController::_AnimationComplete);
    field.Method("_FadeOutComplete", this, &HelpController::_FadeOutComplete);
}

void HelpController::OnCreated() {
    m_animator = Get<Animator>();
    if (m_startOnAwake) SetState(HelpState::Waiting);
    if (m_animation != AnimationStates::none) SetHandActive(false);
}

// A call that waits doesn't outlive being switched off, and a sign that was shown is over.
void HelpController::OnEnabled() {
    if (m_helpState == HelpState::Animating) SetState(HelpState::Waiting);
    else if (m_helpState != HelpState::Trigger) SetState(m_helpState);
}

void HelpController::Setup(Setting setting) {
    m_autoPlay = setting.autoPlay;
    // Unlike the optional settings below, autoPlay and goal are overwritten each time, so a
    // setting without a goal removes the earlier one.
    _goal = setting.goal;
    if (setting.animation) m_animation = *setting.animation;
    if (setting.positions) m_positions = std::move(*setting.positions);
    if (setting.scale) SetScale(*setting.scale);
}

void HelpController::SetScale(float scale) {
    if (!m_hand) return;
    for (SceneObject* child : m_hand->Children()) child->SetLocalScale(scale);
}

void HelpController::StartHelp() {
    m_active = true;
    SetState(HelpState::Waiting);
}

void HelpController::StopHelp() {
    m_active = false;
    m_callback = {};
    SetState(HelpState::None);
}

static bool IsWindowOpen() { return std::ranges::any_of(Scenes::FindAll<Popup>(), &Popup::IsOn); }

// With a window open, help isn't shown but waits for another m_initialDelay, and so on until the
// window has closed.
void HelpController::TriggerHelp() { SetState(IsWindowOpen() ? HelpState::Waiting : HelpState::Trigger); }

void HelpController::ShowHelp() {
    if (_enableLogging) Log::Info("[HelpController] Show Help");
    m_active = true;
    SetState(IsWindowOpen() ? HelpState::Waiting : HelpState::Animating);
}

void HelpController::PlayState(AnimationStates animation, AnimationCallback callback) {
    m_animation = animation;
    m_callback = std::move(callback);
    SetState(HelpState::Animating);
}

void HelpController::SetState(HelpState state) {
    // At most one TriggerHelp may be waiting; without this, an earlier delay could end in the
    // middle of a newer state.
    CancelCalls(&HelpController::TriggerHelp);
    // The new state is stored before Hide is called below. On the way from Animating to Waiting,
    // Hide therefore only drops the callback and doesn't raise EventHelpCanceled.
    const HelpState old = std::exchange(m_helpState, state);
    if (old == HelpState::Animating) {
        // Stopping hides the hand here and leaves at once, so StopHelp doesn't count as a
        // cancelled sign.
        if (state == HelpState::None) {
            if (m_animator) m_animator->SetTrigger("hide");
            return SetHandActive(false);
        }
        Hide();
    }
    switch (state) {
        case HelpState::None: break;
        case HelpState::Waiting:
            SetHandActive(false);
            CallLater(m_initialDelay, &HelpController::TriggerHelp);
            break;
        case HelpState::Trigger:
            EventHelpStarted.Raise();
            if (m_autoPlay) ShowHelp();
            break;
        case HelpState::Animating: Animate(); break;
        case HelpState::Repeating:
            SetHandActive(false);
            CallLater(m_repeatDelay, &HelpController::TriggerHelp);
            break;
    }
}

void HelpController::Animate() {
    if (m_animation != AnimationStates::none) {
        const int place = Random::Shared().Range(0, int(m_positions.size()));
        // Without positions the sign is shown at the origin.
        Object().SetPosition(m_positions.empty() ? Vec3::Zero : m_positions[std::size_t(place)]);
        if (m_animator) m_animator->SetTrigger(EnumName(m_animation));
    }
    SetHandActive(true);
}

void HelpController::Hide() {
    m_callback = {};
    // Reached from a press, this goes on only if a sign is showing; a press while waiting cancels
    // nothing.
    if (m_helpState != HelpState::Animating) return;
    if (m_animator) m_animator->SetTrigger("hide");
    SetState(HelpState::Waiting);
    SetHandActive(false);
    EventHelpCanceled.Raise();
}

void HelpController::_AnimationComplete() {
    // The callback is taken out of the field before it runs, so it can't be called a second time
    // for the same sign.
    std::exchange(m_callback, {})();
    SetHandActive(false);
    EventHelpComplete.Raise();
    SetState(HelpState::Waiting);
}

void HelpController::OnUpdate() {
    if (!m_active) return;
    // A held pointer stops the delay, and letting go starts it afresh, so help comes only after a
    // full m_initialDelay without touch.
    if (Input::IsPointerHeld()) CancelCalls(&HelpController::TriggerHelp);
    if (Input::IsPointerPressed()) Hide();
    if (Input::IsPointerReleased()) SetState(HelpState::Waiting);
}

// What lies on the hand makes up for the difference between the clip's way and that to the goal.
void HelpController::OnLateUpdate() {
    if (!m_hand || m_helpState != HelpState::Animating) return;
    const Vec2 dragged(m_hand->LocalPosition());
    // Only the length of the clip's drag counts, not its direction; at DragUnits the goal is
    // reached. With the hand at (1.5, 0) and the goal at (4, 2), the factor is 0.5, wanted is (2,
    // 1) and the children move by (0.5, 1). Without a goal they stay at zero.
    const Vec2 wanted = _goal ? Vec2(Object().ToLocal(*_goal)) * (Length(dragged) / DragUnits) : dragged;
    for (SceneObject* child : m_hand->Children()) child->SetLocalPosition(wanted - dragged);
}

void HelpController::SetHandActive(bool isActive) {
    if (m_hand) m_hand->SetActive(isActive);
}
