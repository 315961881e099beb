/*
 * Keeps the wish for developer mode in the preferences and the presence of a switch in memory; the
 * mode is on only with both.
 */
#include "advent/season/remote/dev_mode.h"

#include "engine/base/at_start.h"
#include "engine/device/preferences.h"

namespace TC::World::Game::AdventCalendar {

using Rules = AdventDevModeRules;

static bool switchPresent;
static Engine::Event<> changed;
static const Engine::AtStart reset([] {
    switchPresent = false;
    changed = {};
});

bool AdventDevMode::SwitchPresent() { return switchPresent; }
bool AdventDevMode::Stored() { return Rules::FromStored(Engine::Preferences::Get(Rules::PREFERENCE_KEY)); }
Engine::Event<>& AdventDevMode::Changed() { return changed; }

void AdventDevMode::Set(bool on) {
    Engine::Preferences::Set(Rules::PREFERENCE_KEY, Rules::ToStored(on));
    // Raised even if the value is the same as before.
    changed.Raise();
}

void AdventDevMode::RegisterSwitch() {
    // Set before the event, so that listeners who ask IsOn() already get true.
    switchPresent = true;
    if (Rules::RegisterRaisesChanged(Stored())) changed.Raise();
}

}  // namespace TC::World::Game::AdventCalendar
