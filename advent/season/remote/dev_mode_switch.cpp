/*
 * Shows developer mode as the colour of a square and flips it when pressed, provided the menu is
 * closed. The mode itself lives in AdventDevMode; this only registers, sets and reads it.
 */
#include "advent/season/remote/dev_mode_switch.h"

#include "advent/season/log.h"
#include "advent/season/remote/dev_mode.h"

namespace TC::World::Game::AdventCalendar {

static const Engine::Registered<AdventDevModeSwitch> registered;

void AdventDevModeSwitch::Describe(Engine::Fields& field) {
    FIELDS(field, _square, _menuClosedState);
    field.Method("UE_OnPressed", this, &AdventDevModeSwitch::UE_OnPressed);
}

void AdventDevModeSwitch::OnCreated() {
    // Registering comes first: without a switch the mode counts as off, and the square would show
    // that.
    AdventDevMode::RegisterSwitch();
    Show(AdventDevMode::IsOn(), false);
}
// The mode may have changed while this was disabled.
void AdventDevModeSwitch::OnEnabled() { Show(AdventDevMode::IsOn(), false); }

void AdventDevModeSwitch::UE_OnPressed() {
    if (!MenuClosed()) return;
    AdventDevMode::Set(!AdventDevMode::IsOn());
    Show(AdventDevMode::IsOn(), true);
}

void AdventDevModeSwitch::Show(bool on, bool log) {
    if (_square) _square->color = AdventDevModeRules::SwitchColor(on);
    if (log) AdventLog::Info(this, "{0}", AdventDevModeRules::Describe(on));
}

}  // namespace TC::World::Game::AdventCalendar
