#pragma once
#include "core/loading/made_when_shown.h"

namespace TC::World::Game::AdventCalendar {

// Makes what a template holds, but only in builds for developers and testers.
class AdventMadeForDevelopers : public MadeWhenShown {
public:
    void OnFirstFrame() override;
};

}  // namespace TC::World::Game::AdventCalendar
