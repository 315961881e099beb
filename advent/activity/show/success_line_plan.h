#pragma once
#include <vector>

#include "advent/activity/activity.h"

// The success line: the voice that runs from a day's solve to its reward. It may say several clips, one after the
// other, and closes with praise. Times are seconds from the line's start.
namespace TC::World::Game::AdventCalendar::AdventSuccessLinePlan {

using Cue = AdventSpeechPart;

// What is said, in order: the day's speech, then the closing line, never before the last of the speech. Lines that
// aren't set are left out.
std::vector<Cue> Cues(std::vector<Cue> speech, const AdventActivity::VoiceLine& closing, float closingAt);

// While the line runs: how many clips are due, whether the next one goes now, and whether any is still to come.
int DueCount(const std::vector<float>& starts, float elapsedSeconds);
bool NextCueGoes(int sent, int due, bool isPreviousPlaying);
bool IsPending(bool isWaiting, int sent, int count);

// A clip that was sent, and how long it is.
struct PlayedCue {
    float At = 0;
    float Seconds = 0;
};
float EndSeconds(const std::vector<PlayedCue>& cues);  // not a number when a length isn't known

}  // namespace TC::World::Game::AdventCalendar::AdventSuccessLinePlan
