/*
 * Keeps a frame, its picture and its signs in step with a film. The frame is reset at creation,
 * and news is heard from the first frame on: a start shows the picture and takes the loading sign
 * away, a new size sets the shape. A class that overrides OnNews must call this one too, or the
 * picture stays black.
 */
#include "hub/video/film_overlay.h"

#include "engine/input/hasty_taps.h"
#include "engine/tween/tween.h"

namespace Hub {

using namespace Engine;

static constexpr float UsualAspect = 1.777778f;
static constexpr double ImpatientTaps = 1;  // seconds: so soon, a tap was still meant for what has opened the film

// Layers

void FilmOverlay::Layer::Reset() const {
    Tween::StopAll(canvasGroup.Get());
    canvasGroup->alpha = 0;
    canvasGroup->takesTouches = false;
    canvasGroup->Object().SetActive(false);
}

void FilmOverlay::Layer::Show() const {
    // Ends a Hide that is still under way, whose last step would switch the overlay off again.
    Reset();
    Tween::StopAll(holder.Get());
    canvasGroup->Object().SetActive(true);
    canvasGroup->takesTouches = true;
    HastyTaps::Outdate();
    holder->SetLocalScale(0);
    Tween::Alpha(canvasGroup.Get(), 1, 0.3f).Ease(Ease::InOutQuad);
    Tween::Scale(holder.Get(), 1, 0.5f).Ease(Ease::OutBack);
}

void FilmOverlay::Layer::Hide(Ease shrinking) const {
    Tween::StopAll(canvasGroup.Get());
    Tween::StopAll(holder.Get());
    // Off at once, so that the overlay takes no touches during the 0.3 seconds in which it fades.
    canvasGroup->takesTouches = false;
    HastyTaps::Outdate();
    SceneObject* overlay = &canvasGroup->Object();
    Tween::Alpha(canvasGroup.Get(), 0, 0.3f).Ease(Ease::InOutQuad).Then(overlay, [overlay] {
        overlay->SetActive(false);
    });
    Tween::Scale(holder.Get(), 0, 0.3f).Ease(shrinking);
}

// The player

void FilmOverlay::Describe(Fields& field) {
    field("videoCanvasGroup", _video.canvasGroup, "canvasGroup");
    field("videoHolder", _video.holder);
    FIELDS(field, _film, loadingIcon, pauseIcon, aspectRatioFitter);
    field.Method("UE_TogglePause", this, &FilmOverlay::UE_TogglePause);
}

void FilmOverlay::ResetVideoPlayer() {
    _video.Reset();
    ShowPicture(false);
    pauseIcon->SetActive(false);
}

void FilmOverlay::OnNews(Film::News news) {
    if (news == Film::News::Started) {
        ShowPicture(true);
        loadingIcon->SetActive(false);
    } else if (news == Film::News::Resized) {
        const Vec2 size = _film->Size();
        // A film of 1920 by 1080 gives about 1.78. A height of 0 can't be divided by and gives the
        // usual shape.
        aspectRatioFitter->aspect = size.y > 0 ? size.x / size.y : UsualAspect;
    }
}

void FilmOverlay::UE_TogglePause() {
    const bool wasPlaying = _film->IsPlaying();
    // Holds back only a pause: a tap 0.5 seconds into the film is ignored, but a paused film goes
    // on at any position.
    if (wasPlaying && _film->Position() < ImpatientTaps) return;
    if (wasPlaying) _film->Pause();
    else _film->Play();
    // The sign shows the state after the tap: what was playing is paused now.
    pauseIcon->SetActive(wasPlaying);
}

void FilmOverlay::ShowPicture(bool isOn) {
    // The colour tints the image: white leaves the picture as it is, black hides it.
    if (auto display = _film->Get<Image>()) display->color = isOn ? Color::White : Color::Black;
}

}  // namespace Hub
