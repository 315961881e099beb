#pragma once
#include <optional>

#include "advent/calendar/rules/idle_schedule.h"
#include "advent/presentation/touch/hint_hand.h"

namespace TC::World::Game::AdventCalendar {

class AdventCalendar_Logic;
class AdventWindowView;

// Shows a child that does nothing which window it can open: first the window swells, then a hand points to it. Any
// input sends both away.
class AdventWindowHints {
public:
    void Begin(AdventCalendar_Logic& calendar, float handScale);
    void Tick(double now, bool isSpeaking);  // in each frame; nobody counts as idle while something is said
    void Reset(double now);
    void ForgetTarget() { _isTargetStale = true; }  // other windows may be open now

private:
    void Show(AdventIdleHint hint, AdventWindowView& window, double now);

    Engine::Ref<AdventCalendar_Logic> _calendar;
    std::optional<AdventHintHand> _hand;
    float _handScale = 1;
    double _idleSince = 0;
    AdventIdleHint _hintGiven = AdventIdleHint::None;
    Engine::Ref<AdventWindowView> _target, _pulsedWindow;
    bool _isTargetStale = true;
};

}  // namespace TC::World::Game::AdventCalendar
