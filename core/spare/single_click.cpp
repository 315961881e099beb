/*
 * Answers a press with a short growth and then ignores further ones until delayEnable seconds have
 * passed.
 */
#include "core/spare/single_click.h"

#include "engine/tween/tween.h"

namespace Tidewell {

using namespace Engine;

static const Registered<SingleClick> registered;

void SingleClick::Describe(Fields& field) {
    FIELDS(field, delayEnable);
    field.Method("OnInteraction", this, &SingleClick::OnInteraction);
}

void SingleClick::OnCreated() {
    button = Get<Button>();
    eventTrigger = Get<PressEvents>();
}

void SingleClick::OnInteraction() {
    // The flag also holds back calls that come by another way than the button or the press events.
    if (!IsInteractive) return;
    Tween::Scale(&Object(), Object().LocalScale() * 1.1f, 0.1f).Ease(Ease::OutQuad);
    DisableInteraction();
    // The call has to come even if this is disabled meanwhile, or the button would stay off.
    CallLaterEvenDisabled(delayEnable, &SingleClick::EnableInteraction);
}

void SingleClick::ToggleInteraction(bool value) {
    IsInteractive = value;
    if (button) button->isInteractable = value;
    if (eventTrigger) eventTrigger->SetEnabled(value);
}

}  // namespace Tidewell
