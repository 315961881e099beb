/*
 * Keeps a button chosen after a tap, and runs its voice lines and the helping hand. A tap selects,
 * then tells the listeners, then plays the click. A second tap does not deselect: that is left to
 * the owner, through Deselect.
 */
#include "games/painting/menus/painting_menu_button.h"

#include "core/audio/audio_manager.h"
#include "engine/tween/tween.h"

namespace Painting {

using namespace Engine;
using Tidewell::Audio::AudioManager;

static const Registered<PaintingMenuButton> registered;

void PaintingMenuButton::Describe(Fields& field) {
    FIELDS(field, m_icon, m_backgroundColor, m_sfxClick, m_vo, m_helpVO, m_helpAnimationState, m_helpScale,
           m_helpTarget, m_helpController, _nobody, _voNobody);
}

void PaintingMenuButton::OnPointerClick(PointerEvent&) {
    Select();
    EventSelected.Raise(m_selected, *this);
    PlayClick();
}

void PaintingMenuButton::Select() {
    if (std::exchange(m_selected, true)) return;
    ScaleBackground(0.85f, Ease::OutBack);
    if (!m_helpController) return;
    if (IsMenuEmpty()) return m_helpController->StopHelp();
    m_helpController->Setup(
        {.animation = m_helpAnimationState, .positions = std::vector{m_helpTarget->Position()}, .scale = m_helpScale});
    // Listens before StartHelp, so that a start reported at once is heard too.
    _help.To(m_helpController->EventHelpStarted, this, &PaintingMenuButton::PlayHelpVO);
    m_helpController->StartHelp();
    // m_visited is set only when PlayHelp runs. Deselecting earlier cancels the call, and the
    // early help is due again next time.
    if (!m_visited) CallLater(3, &PaintingMenuButton::PlayHelp);
}

void PaintingMenuButton::Deselect() {
    if (!std::exchange(m_selected, false)) return;
    ScaleBackground(1, Ease::OutSine);
    _help.End();
    CancelCalls(&PaintingMenuButton::PlayHelp);
}

void PaintingMenuButton::StopHelp() {
    CancelCalls(&PaintingMenuButton::PlayHelp);
    if (m_helpController) m_helpController->StopHelp();
}

void PaintingMenuButton::ScaleBackground(float scale, Ease ease) {
    if (!m_backgroundColor) return;
    // A quick change of selection would otherwise leave two tweens pulling at one scale.
    Tween::StopAll(m_backgroundColor.Get());
    Tween::Scale(m_backgroundColor.Get(), scale, 0.25f).Ease(ease);
}

// The click is a line of its own, so that what the button says follows it.
void PaintingMenuButton::PlayClick() {
    auto audio = AudioManager::Instance();
    if (audio) audio->PlayVO(m_sfxClick, 0, Callback<>(this, &PaintingMenuButton::PlayVo));
}

// Whether the menu is empty is asked when the click has ended, after the listeners have handled
// the tap.
void PaintingMenuButton::PlayVo() { AudioManager::Say(IsMenuEmpty() ? _voNobody : m_vo); }

void PaintingMenuButton::PlayHelpVO() { AudioManager::Say(m_helpVO); }

void PaintingMenuButton::PlayHelp() {
    if (std::exchange(m_visited, true)) return;
    m_helpController->ShowHelp();
}

}  // namespace Painting
