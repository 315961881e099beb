#pragma once
#include "advent/calendar/rules/door.h"
#include "advent/calendar/rules/intro_branch.h"
#include "advent/season/unlock/unlock_result.h"

namespace TC::World::Game::AdventCalendar {

// What the calendar finds when a child comes.
struct AdventIntroFacts {
    int UnlockedDay = 0;
    AdventUnlockSource UnlockSource = AdventUnlockSource::Header;
    bool HasResolvedUnlock = false;
    int OpenedCount = 0, CompletedCount = 0;  // in this season
    std::vector<AdventDoor> Doors;
    bool HasPlayed = false;  // the intro of this day, since the app was started
    float NewWindowRoll = 0, NewWindowChance = 0;
    Engine::Vec2 Screen;
    float Dpi = 160;
    bool SkipsTransitions = false;
};

// How a visit begins.
struct AdventIntroPlan {
    static AdventIntroPlan For(AdventIntroFacts facts);

    AdventIntroKind Kind = AdventIntroKind::Normal;
    AdventIntroKind Situation = AdventIntroKind::Normal;  // whatever has been played already
    int UnlockedDay = 0;
    bool AnnouncesNewWindow = false;
    int AttractDay = 0;  // whose window is shown from close by; 0: none
    bool Phone = false;  // too small for the whole calendar: the view stays close
    bool Skip = false;

    std::string Describe() const;

private:
    AdventIntroFacts _facts;
};

}  // namespace TC::World::Game::AdventCalendar
