#pragma once
#include "engine/tween/tween.h"
#include "engine/ui/canvas.h"

namespace TC::World::Game::AdventCalendar {

// White over the whole screen, like a flurry of snow: it hides how one place of the advent becomes another. Nothing can
// be touched through it.
class AdventWhiteFade : public Engine::Component {
public:
    void SetOpaque() { Set(1); }
    void SetClear() { Set(0); }
    void BlockInput() { _canvasGroup->takesTouches = true; }
    // Put more steps after them as you like; they end with the next fade.
    Engine::Sequence FadeIn(float duration, float startDelay = 0);
    Engine::Sequence FadeOut(float duration);

    const Engine::Ref<Engine::CanvasGroup>& CanvasGroup() const { return _canvasGroup; }

    void Describe(Engine::Fields& field) override { FIELDS(field, _canvasGroup); }
    void OnDestroyed() override { _fade.Stop(); }

private:
    void Set(float alpha);
    Engine::Sequence StartFade(Engine::Tween step);

    Engine::Ref<Engine::CanvasGroup> _canvasGroup;
    Engine::Tween _fade;
};

}  // namespace TC::World::Game::AdventCalendar
