#pragma once
#include "engine/film/film.h"
#include "engine/math/ease.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/rect.h"

namespace Hub {

// What the film players have in common: a frame that comes in over the scene with the picture in it, and signs for
// waiting and for a pause.
class FilmOverlay : public Engine::Component {
public:
    Engine::Event<> Event_VideoExit;      // the player has closed
    Engine::Event<> Event_VideoFinished;  // a film was played to its end

    void UE_TogglePause();

    void Describe(Engine::Fields& field) override;
    void OnCreated() override { ResetVideoPlayer(); }
    void OnFirstFrame() override { _film->onNews.Add(this, &FilmOverlay::OnNews); }

protected:
    // An overlay and the part of it that bounces in and shrinks away.
    struct Layer {
        Engine::Ref<Engine::CanvasGroup> canvasGroup;
        Engine::Ref<Engine::SceneObject> holder;

        void Reset() const;
        void Show() const;
        void Hide(Engine::Ease shrinking = Engine::Ease::OutQuad) const;
    };

    virtual void OnNews(Engine::Film::News news);
    void ResetVideoPlayer();
    void ShowPicture(bool isOn);  // else it is black
    void ShowLoading() { loadingIcon->SetActive(true); }

    Layer _video;
    Engine::Ref<Engine::Film> _film;  // on the image that shows it

private:
    Engine::Ref<Engine::SceneObject> loadingIcon, pauseIcon;
    Engine::Ref<Engine::Rect> aspectRatioFitter;
};

}  // namespace Hub
