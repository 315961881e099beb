#pragma once
#include "advent/calendar/calendar.h"
#include "advent/calendar/rules/return_plan.h"

namespace TC::World::Game::AdventCalendar {

// Comes out of the house, by the window that the child went in through: the view widens to the whole calendar, and what
// was won in the house hangs itself into that window.
class AdventCalendar_ReturnFromHouse : public AdventCalendar_StateBase {
public:
    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    Engine::Task<> ComeHome();
    void StartCloseBy();
    void Celebrate();
    void PlayLine(std::vector<AdventReturnLine> lines, float delay);

    float _returnStartZoom = 2.5f;
    float _easeOutSeconds = 0.8f, _fadeOutSeconds = 0.5f;
    float _revealDelaySeconds = 0.35f;

    Engine::Tween _reveal;
    bool _isHandingOver = false;
    int _chain = 0;
};

}  // namespace TC::World::Game::AdventCalendar
