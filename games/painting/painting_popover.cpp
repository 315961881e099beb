/*
 * Opens and closes windows over the painting screen and makes their buttons give way under a
 * finger. A button shrinks on press, springs back on release, and on a click calls its own
 * Clicked(), which raises an event. The choice window collects its picture buttons once, listens
 * to them when it is enabled, and hands the chosen picture to the painting activity before it
 * closes.
 */
#include "games/painting/painting_popover.h"

#include "core/audio/audio_manager.h"
#include "games/painting/painting_activity.h"

namespace Painting {

using namespace Engine;

static const Registered<PaintingPopover, PaintingMainButton, PaintingBackgroundButton, PaintingBackgroundSelectPopover>
    registered;

void PaintingPopover::Describe(Fields& field) {
    FIELDS(field, _sound);
    field.Method("Show", this, &PaintingPopover::Show);
    field.Method("Hide", this, &PaintingPopover::Hide);
}

void PaintingPopover::OnEnabled() { Tidewell::Audio::AudioManager::Sound(_sound); }

// Buttons

void PaintingPressedButton::OnPointerDown(PointerEvent&) {
    // Ends the tween before it, so that in a quick tap press and release do not both pull at the
    // same scale.
    _motion.Stop();
    _motion = Tween::Scale(&Object(), _feel.pressedScale, _feel.downSeconds).Ease(Ease::InOutSine);
}

void PaintingPressedButton::OnPointerUp(PointerEvent&) {
    _motion.Stop();
    _motion = Tween::Scale(&Object(), 1, _feel.upSeconds).Ease(Ease::OutBack, _feel.overshoot);
}

void PaintingPressedButton::OnPointerClick(PointerEvent&) {
    Clicked();
    Tidewell::Audio::AudioManager::Sound(m_sfxClick);
}

void PaintingMainButton::Describe(Fields& field) {
    PaintingPressedButton::Describe(field);
    FIELDS(field, EventClick);
}

void PaintingBackgroundButton::Describe(Fields& field) {
    PaintingPressedButton::Describe(field);
    FIELDS(field, m_spriteReference);
}

// The choice

void PaintingBackgroundSelectPopover::Describe(Fields& field) {
    PaintingPopover::Describe(field);
    FIELDS(field, m_paintingActivity, m_container);
    field.Method("HandleClose", this, &PaintingBackgroundSelectPopover::HandleClose);
}

void PaintingBackgroundSelectPopover::OnCreated() {
    for (auto* button : m_container->GetAllInChildren<PaintingBackgroundButton>(true)) m_buttons.push_back(button);
}

void PaintingBackgroundSelectPopover::OnEnabled() {
    PaintingPopover::OnEnabled();
    for (const auto& button : m_buttons) {
        Listen(button->EventClickHandler, &PaintingBackgroundSelectPopover::HandleBackgroundSelected);
    }
}

void PaintingBackgroundSelectPopover::HandleBackgroundSelected(const AssetReference& spriteReference) {
    // The window stays up for half a second after the choice; the flag makes further taps on
    // pictures in that time do nothing.
    if (std::exchange(m_backgroundSet, true)) return;
    m_paintingActivity->SetPaintingBackground(spriteReference);
    CallLater(0.5f, &PaintingBackgroundSelectPopover::Hide);
}

void PaintingBackgroundSelectPopover::HandleClose() {
    // Passes on an empty reference, as a button without a picture does, and hides at once instead
    // of after half a second.
    m_paintingActivity->SetPaintingBackground({});
    Hide();
}

}  // namespace Painting
