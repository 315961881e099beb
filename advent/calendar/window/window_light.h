#pragma once
#include "advent/calendar/rules/window_enter_plan.h"
#include "engine/draw/sprite.h"

namespace TC::World::Game::AdventCalendar {

// The light that comes out of a window when a child goes in: a glow that grows until it fills the view, and rays that
// turn behind it.
class AdventWindowLight : public Engine::Component {
public:
    void ShowAt(float seconds, const AdventWindowEnterPlan& plan, float zoomHalfHeight);
    void Hide();

    void Describe(Engine::Fields& field) override;
    void OnCreated() override { Hide(); }

private:
    static void Show(const Engine::Ref<Engine::Sprite>& light, float diameter, float alpha, float degrees);

    Engine::Ref<Engine::Sprite> _bloom, _rays;
    float _bloomAlpha = 1, _raysAlpha = 0.85f;
    float _raysScale = 1.3f;  // of the glow
    float _raysDegreesPerSecond = -30;
};

}  // namespace TC::World::Game::AdventCalendar
