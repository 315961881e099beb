/*
 * Shows the house button on the HUD when the house is unlocked or forced, and passes a press on
 * through the Pressed event. Changes of the unlock state and of the HUD lead to Refresh, which
 * compares the wish with _shown and calls the button only on a change. The door picture follows
 * separately: it opens with an accepted press and closes when the button or the HUD appears again.
 */
#include "advent/calendar/visit_house_button.h"

#include "advent/presentation/hud/hud.h"
#include "advent/presentation/hud/ui_button.h"
#include "engine/base/log.h"
#include "engine/time/clock.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

static const Registered<AdventVisitHouseButton> registered;

void AdventVisitHouseButton::Describe(Fields& field) {
    FIELDS(field, _button, _hud, _gameData, _icon, _doorClosed, _doorOpen, _cooldownSeconds);
    field.Method("UE_VisitHouse", this, &AdventVisitHouseButton::UE_VisitHouse);
}

void AdventVisitHouseButton::OnEnabled() {
    Listen(_gameData->UnlockChanged, &AdventVisitHouseButton::Refresh);
    Listen(_hud->ShownChanged, &AdventVisitHouseButton::HandleHudShownChanged);
    SetDoorOpen(false);
    // On the first enabling Refresh is left to OnFirstFrame; later enablings have no first frame
    // and need it here.
    if (_started) Refresh();
}

void AdventVisitHouseButton::OnFirstFrame() {
    _started = true;
    Refresh();
}

void AdventVisitHouseButton::HandleHudShownChanged(bool isShown) {
    if (!isShown) return;
    // The door has to be closed here, because SetShown returns early if the button was shown all
    // along. Nothing happens on hiding, so the door stays open while the HUD goes away.
    SetDoorOpen(false);
    Refresh();
}

void AdventVisitHouseButton::Refresh() {
    SetShown(IsAvailable(_gameData->Profile()->houseUnlocked(), _gameData->HouseForced()));
}

void AdventVisitHouseButton::SetShown(bool isShown) {
    // Stores the new value and compares the old one in one step, so repeated calls do not start
    // Show or Hide again.
    if (std::exchange(_shown, isShown) == isShown) return;
    if (!isShown) return _button->Hide();
    SetDoorOpen(false);
    _button->Show();
}

void AdventVisitHouseButton::SetDoorOpen(bool isOpen) { _icon->picture = IconFor(isOpen, _doorClosed, _doorOpen); }

void AdventVisitHouseButton::UE_VisitHouse() {
    if (!_shown) {
        Log::Warning(this, "[Advent] Visit the House pressed while hidden: ignored");
        return;
    }
    const auto now = float(Clock::Unscaled());
    if (!_cooldown.CanPress(now, _cooldownSeconds)) return;
    _cooldown = _cooldown.Pressed(now);
    // The door opens only if somebody listens to the press. It is set before the event, whose
    // listeners may change the calendar's state at once.
    SetDoorOpen(!Pressed.IsEmpty());
    Pressed.Raise();
}

}  // namespace TC::World::Game::AdventCalendar
