#pragma once
#include "advent/season/audio.h"
#include "engine/ui/canvas.h"

namespace TC::World::Game::AdventCalendar {

// The + and the - button, for those who don't pinch. One that can't go any further grows pale.
class AdventZoomButtons : public Engine::Component {
public:
    void UE_ZoomIn();
    void UE_ZoomOut();
    void SetShown(bool isShown);

    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;

private:
    void Refresh();
    void Show(const Engine::Ref<Engine::CanvasGroup>& button, bool canZoom) const;
    void ZoomBy(float factor);

    Engine::Ref<Engine::CanvasGroup> _zoomInGroup, _zoomOutGroup;
    float _limitAlpha = 0.4f;
    AdventAudioReference _sfxZoom;
    bool _shown = true;
};

}  // namespace TC::World::Game::AdventCalendar
