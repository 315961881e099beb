#pragma once
#include <string_view>
#include <vector>

#include "advent/season/audio.h"

// Draws a line from a pool of them, never the same one twice in a row. What was drawn is remembered for each name of a
// pool as long as the app runs.
namespace TC::World::Game::AdventCalendar::AdventVoPool {

inline constexpr int NONE = -1;
inline constexpr std::string_view PRAISE = "praise", REWARD = "reward";

AdventAudioReference Next(std::string_view poolName, const std::vector<AdventAudioReference>& pool);  // may be unset
void ResetPicks();

std::vector<AdventAudioReference> Playable(const std::vector<AdventAudioReference>& pool);
// Each index but the previous one is as likely as the others. `random01` is from 0 to 1.
int Pick(int count, int previous, float random01);

}  // namespace TC::World::Game::AdventCalendar::AdventVoPool
