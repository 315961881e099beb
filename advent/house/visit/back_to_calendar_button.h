#pragma once
#include "advent/activity/model/press_cooldown.h"
#include "advent/presentation/hud/hud.h"

namespace TC::World::Game::AdventCalendar {

// Leads from the house back to the calendar. A state of the house that lets the child go listens to it.
class AdventBackToCalendarButton : public Engine::Component {
public:
    static constexpr bool Accepts(bool isHudShown, AdventPressCooldown cooldown, float now, float cooldownSeconds) {
        return isHudShown && cooldown.CanPress(now, cooldownSeconds);
    }

    void UE_BackToCalendar();
    Engine::Event<> Pressed;

    void Describe(Engine::Fields& field) override;

private:
    Engine::Ref<AdventHud> _hud;
    float _cooldownSeconds = 1;
    AdventPressCooldown _cooldown = AdventPressCooldown::Ready;
};

}  // namespace TC::World::Game::AdventCalendar
