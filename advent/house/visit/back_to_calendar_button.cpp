/*
 * Passes a press on as Pressed, but only while the HUD is shown and the cooldown is over.
 */
#include "advent/house/visit/back_to_calendar_button.h"

#include "engine/time/clock.h"

namespace TC::World::Game::AdventCalendar {

static const Engine::Registered<AdventBackToCalendarButton> registered;

void AdventBackToCalendarButton::Describe(Engine::Fields& field) {
    FIELDS(field, _hud, _cooldownSeconds);
    field.Method("UE_BackToCalendar", this, &AdventBackToCalendarButton::UE_BackToCalendar);
}

void AdventBackToCalendarButton::UE_BackToCalendar() {
    // Unscaled time, so the cooldown also ends while the game's time stands still.
    const float now = float(Engine::Clock::Unscaled());
    if (!Accepts(_hud->IsShown(), _cooldown, now, _cooldownSeconds)) return;
    _cooldown = _cooldown.Pressed(now);
    Pressed.Raise();
}

}  // namespace TC::World::Game::AdventCalendar
