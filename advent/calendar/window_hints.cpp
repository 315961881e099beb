/*
 * Measures how long nothing has happened and shows the hint that is due by then. Begin must come
 * first, as Tick needs its calendar and hand. Input or speech leads to Reset, which starts the
 * wait again and takes back what was shown.
 */
#include "advent/calendar/window_hints.h"

#include "advent/calendar/calendar.h"
#include "advent/calendar/window/window_view.h"
#include "advent/presentation/stage.h"
#include "engine/input/input.h"
#include "engine/time/clock.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

void AdventWindowHints::Begin(AdventCalendar_Logic& calendar, float handScale) {
    _calendar = calendar;
    _handScale = handScale;
    if (!_hand) _hand.emplace(AdventStage::Of(calendar).helpHand.Get());
    ForgetTarget();
    Reset(Clock::Unscaled());
}

// The wait restarts even if no hint was given; the hand and the window are touched only after one.
void AdventWindowHints::Reset(double now) {
    _idleSince = now;
    if (std::exchange(_hintGiven, AdventIdleHint::None) == AdventIdleHint::None) return;
    if (_hand->IsShown()) _hand->Hide();
    if (_pulsedWindow) _pulsedWindow->StopHintPulse();
    _pulsedWindow = nullptr;
}

void AdventWindowHints::Tick(double now, bool isSpeaking) {
    if (Input::IsInUse() || isSpeaking) return Reset(now);
    _hand->Tick(now);
    // Looked up only after ForgetTarget, not in each frame.
    if (std::exchange(_isTargetStale, false)) {
        _target = _calendar->WindowForDay(AdventIdleSchedule::TargetDay(_calendar->Doors()));
    }
    const AdventIdleHint due = AdventIdleSchedule::Due(now - _idleSince, bool(_target), _hintGiven);
    // Due must give None without a target, because the target is dereferenced here.
    if (due != AdventIdleHint::None) Show(_hintGiven = due, *_target, now);
}

void AdventWindowHints::Show(AdventIdleHint hint, AdventWindowView& window, double now) {
    if (hint == AdventIdleHint::Hand) {
        const float z = AdventStage::Of(*_calendar).helpHand->Object().Position().z;
        _hand->Show(AdventHintHand::Animation::default_click, Vec3(window.Position(), z), _handScale, now);
    } else {
        _pulsedWindow = window;
        window.PlayHintPulse();
    }
}

}  // namespace TC::World::Game::AdventCalendar
