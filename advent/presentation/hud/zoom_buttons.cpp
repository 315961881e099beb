/*
 * Shows two zoom buttons according to what the camera can still do, and hands their presses on to
 * it. The camera's ZoomChanged event, SetShown and OnEnabled all lead to Refresh, which works out
 * both buttons anew from the camera and _shown. Presses go through ZoomBy, which also plays the
 * sound.
 */
#include "advent/presentation/hud/zoom_buttons.h"

#include "advent/presentation/camera/camera_control.h"
#include "advent/presentation/stage.h"
#include "advent/presentation/touch/interaction_settings.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

static const Registered<AdventZoomButtons> registered;

void AdventZoomButtons::Describe(Fields& field) {
    FIELDS(field, _zoomInGroup, _zoomOutGroup, _limitAlpha, _sfxZoom, _shown);
    field.Method("UE_ZoomIn", this, &AdventZoomButtons::UE_ZoomIn);
    field.Method("UE_ZoomOut", this, &AdventZoomButtons::UE_ZoomOut);
}

void AdventZoomButtons::OnEnabled() {
    if (const auto& camera = AdventStage::Of(*this).cameraControl) {
        Listen(camera->ZoomChanged, &AdventZoomButtons::Refresh);
    }
    // Needed with or without a camera, as the zoom may have changed before the listening began.
    Refresh();
}

void AdventZoomButtons::SetShown(bool isShown) {
    if (std::exchange(_shown, isShown) != isShown) Refresh();
}

void AdventZoomButtons::Refresh() {
    const auto& camera = AdventStage::Of(*this).cameraControl;
    // Without a camera both buttons count as being at their limit.
    Show(_zoomInGroup, camera && camera->CanZoomIn());
    Show(_zoomOutGroup, camera && camera->CanZoomOut());
}

void AdventZoomButtons::Show(const Ref<CanvasGroup>& button, bool canZoom) const {
    if (!button) return;
    button->alpha = !_shown ? 0 : canZoom ? 1 : _limitAlpha;
    // Touches depend on _shown alone, so a pale button still takes them.
    button->takesTouches = button->isInteractable = _shown;
}

void AdventZoomButtons::UE_ZoomIn() { ZoomBy(AdventStage::Of(*this).Settings().ZoomButtonFactor); }
// The reciprocal undoes one step in: a factor of 1.25 is followed by 0.8, which leads back to 1.
void AdventZoomButtons::UE_ZoomOut() { ZoomBy(1 / AdventStage::Of(*this).Settings().ZoomButtonFactor); }

// Silent where it changes nothing.
void AdventZoomButtons::ZoomBy(float factor) {
    const AdventStage& stage = AdventStage::Of(*this);
    const bool hasZoomed =
        stage.cameraControl && stage.cameraControl->ZoomBy(factor, stage.Settings().ZoomButtonSeconds);
    if (hasZoomed && stage.audioBus && AdventAudio::IsSet(_sfxZoom)) stage.audioBus->DispatchPlay(_sfxZoom);
}

}  // namespace TC::World::Game::AdventCalendar
