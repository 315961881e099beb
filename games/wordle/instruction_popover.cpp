/*
 * Plays the instructions as a task that speaks a step's line, waits for its end and moves to the
 * next. Next only cuts the current line short and leaves the moving on to the task, whereas
 * UE_Skip ends the task itself. Both ways close through Complete.
 */
#include "games/wordle/instruction_popover.h"

#include "core/audio/audio_manager.h"
#include "engine/time/wait.h"
#include "engine/tween/tween.h"

namespace Wordle {

using namespace Engine;
using Tidewell::Audio::AudioManager;

static const Registered<WordleInstructionPopover> registered;

void WordleInstructionState::Describe(Fields& field) { FIELDS(field, target, vo, icing); }

void WordleInstructionPopover::Describe(Fields& field) {
    FIELDS(field, m_overlay, m_panel, m_buttonOutline, m_buttonIcon, m_stateMachine, m_states, m_overlayAlpha);
    field.Method("Next", this, &WordleInstructionPopover::Next);
    field.Method("UE_Skip", this, &WordleInstructionPopover::UE_Skip);
}

void WordleInstructionPopover::Show() {
    // Sets overlay and panel to zero, so that the opening tweens start from there.
    ForceHide();
    Object().SetActive(true);
    Tween::Alpha(m_overlay.Get(), m_overlayAlpha, 0.25f).Ease(Ease::InOutSine);
    Tween::Scale(m_panel.Get(), 1, 0.25f).Ease(Ease::OutBack).Delay(0.15f);
    _steps = Start(ShowSteps());
}

Task<> WordleInstructionPopover::ShowSteps() {
    m_currentState = 0;
    SetState();
    while (true) {
        // At least one step is needed, as at() throws on an empty list.
        co_await AudioManager::Speak(m_states.at(m_currentState).vo);
        if (++m_currentState == m_states.size()) break;
        FadeButton(0);
        co_await Seconds(0.25);
        SetState();
        FadeButton(1);
    }
    Complete();
}

void WordleInstructionPopover::SetState() {
    const WordleInstructionState& step = m_states.at(m_currentState);
    m_stateMachine->ChangeState(step.target.Get());
    // The step's colour comes in while the button is faded out; keeping the old alpha stops it
    // from showing before FadeButton(1).
    const float alpha = m_buttonOutline->color.a;
    m_buttonOutline->color = step.icing;
    m_buttonOutline->color.a = alpha;
}

void WordleInstructionPopover::FadeButton(float alpha) {
    Tween::Alpha(m_buttonOutline.Get(), alpha, 0.25f).Ease(Ease::InOutSine);
    Tween::Alpha(m_buttonIcon.Get(), alpha, 0.25f).Ease(Ease::InOutSine);
}

void WordleInstructionPopover::Next() {
    if (!_steps.IsOver()) AudioManager::Instance()->Stop(m_states.at(m_currentState).vo.Key());
}

void WordleInstructionPopover::UE_Skip() {
    if (_steps.IsOver()) return;
    // The task ends before the voice does, so the stopped line can't carry it on to another step.
    _steps.End();
    AudioManager::Instance()->Stop(m_states.at(m_currentState).vo.Key());
    Complete();
}

void WordleInstructionPopover::Complete() {
    Tween::Scale(m_panel.Get(), 0, 0.25f).Ease(Ease::InBack);
    Tween::Alpha(m_overlay.Get(), 0, 0.25f)
        .Ease(Ease::InOutSine)
        .Delay(0.15f)
        .Then(this, &WordleInstructionPopover::ForceHide);
    // Raised at once, while the popover is still closing: the overlay ends its fade after 0.15 +
    // 0.25 = 0.4 seconds, and only then is the object hidden.
    Event_Complete.Raise();
}

void WordleInstructionPopover::ForceHide() {
    m_overlay->color.a = 0;
    m_panel->SetLocalScale(0);
    Object().SetActive(false);
}

}  // namespace Wordle
