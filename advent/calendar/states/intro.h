#pragma once
#include <optional>

#include "advent/calendar/calendar.h"
#include "advent/calendar/rules/intro_plan.h"

namespace TC::World::Game::AdventCalendar {

// Greets the child. On the first visit of a season it shows today's window from close by before the child may do
// something itself; any tap shortens that.
class AdventCalendar_Intro : public AdventCalendar_StateBase {
public:
    using Plan = AdventIntroPlan;

    void PrepareStartView();  // behind the curtain
    static void ResetStatics() { _introPlayedForDay = NO_DAY; }

    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    static constexpr int NO_DAY = -1;

    Plan Decide() const;
    Plan TakePlan();
    void ApplyStartView(const Plan& plan);
    float AttractZoom() const;
    void PlayLines(const Plan& plan);
    const AdventAudioReference& LineOf(AdventIntroLine line) const;

    Engine::Task<> Greet(Plan plan);
    Engine::Task<> Attract(bool isPhone);

    float _attractZoom = 1.4f;
    float _attractHoldSeconds = 1, _attractEaseSeconds = 2;

    static int _introPlayedForDay;  // in this run of the app

    std::optional<Plan> _preparedPlan;
    bool _isHandingOver = false;
    int _chain = 0;  // counts the visits: a line that ends later belongs to none
};

}  // namespace TC::World::Game::AdventCalendar
