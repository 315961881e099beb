#pragma once
#include <vector>

#include "engine/tween/tween.h"
#include "engine/ui/canvas.h"

namespace TC::World::Game::AdventCalendar {

class AdventZoomButtons;

// The buttons around a scene of the advent, shown and hidden together. A hidden HUD lets touches through at once,
// however long it still fades.
class AdventHud : public Engine::Component {
public:
    void Show(bool instant = false) { SetShown(true, instant); }
    void Hide(bool instant = false) { SetShown(false, instant); }
    void SetShown(bool isShown, bool instant = false);
    void SetZoomButtonsShown(bool areShown);

    bool IsShown() const;
    Engine::Event<bool> ShownChanged;

    void Describe(Engine::Fields& field) override;
    void OnDestroyed() override { _tween.Stop(); }

private:
    Engine::Ref<Engine::CanvasGroup> _canvasGroup;
    std::vector<Engine::Ref<Engine::Canvas>> _linkedCanvases;  // come and go with it
    Engine::Ref<AdventZoomButtons> _zoomButtons;
    float _fadeSeconds = 0.2f;

    Engine::Tween _tween;
};

}  // namespace TC::World::Game::AdventCalendar
