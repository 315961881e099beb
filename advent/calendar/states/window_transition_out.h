#pragma once
#include "advent/calendar/calendar.h"
#include "advent/calendar/rules/window_enter_plan.h"

namespace TC::World::Game::AdventCalendar {

// Goes into the house: through a window, into the light that comes out of it, or by the front door. It lasts as long as
// the child is in the house.
class AdventCalendar_WindowTransitionOut : public AdventCalendar_StateBase {
public:
    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    Engine::Task<> Enter();
    Engine::Tween EnterWindow(AdventWindowView& window);
    Engine::Tween ZoomInto(const AdventWindowView& window, const AdventWindowEnterPlan& plan);

    float _zoomSeconds = 0.9f, _whiteSeconds = 0.45f;
    float _visitHouseFadeSeconds = 0.35f;
    float _houseReadyTimeoutSeconds = 15;
    AdventAudioReference _sfxWindowOpen;
    Engine::Ref<Tidewell::VorUziv::Core::GameEvents::GameEvent_Int> _eventDoWindowOpened;

    Engine::Tween _zoom;
};

}  // namespace TC::World::Game::AdventCalendar
