#pragma once
#include <vector>

#include "advent/activity/rules/share_rules.h"

// What a share shows while it begins anew.
namespace TC::World::Game::AdventCalendar::AdventShareRules {

// The pieces fly home. An input that changes the share then first settles the pieces where they belong.
float ResetSeconds(AdventShareReset reason, float tooManyDelay, float tooFewDelay, float returnSeconds);
bool ResetPlaying(float secondsSinceReset, float resetSeconds);
bool ChangesShare(const AdventActivityModel& model, const AdventActivityState& before, const AdventActivityStep& step);
bool SettlesFirst(bool changesShare, bool isAnimating, float secondsSinceReset, float resetSeconds);

// A pie that draws its own pieces shows by a picture how many of them are gone; -1 when it has none.
struct Whereabouts {
    bool HandedOut = false;
    bool AwayFromHome = false;
};
bool IsOutOfPie(bool isPlaced, float distanceFromHome, float awayDistance);
bool DrawsWhileResetting(AdventShareReset reason, Whereabouts piece);
int TakenFrameIndex(int taken, int frames);
int TakenFrameWhileResetting(AdventShareReset reason, const std::vector<Whereabouts>& pieces, int frames);

}  // namespace TC::World::Game::AdventCalendar::AdventShareRules
