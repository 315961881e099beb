#pragma once
#include <vector>

// For authors of a success line: places its clips so that their words fall as in a recording of the whole speech. Times
// are seconds.
namespace TC::World::Game::AdventCalendar::AdventSuccessLinePlan {

struct SpeechPart {
    float Start = 0;   // of the word in the recording
    float Lead = 0;    // of the word in its clip
    float Length = 0;  // of the clip
};
std::vector<float> SpeechStarts(const std::vector<SpeechPart>& parts);
float ClosingAt(const std::vector<SpeechPart>& parts, float wordStart);
float HeardAt(float atSeconds, float leadSeconds);

}  // namespace TC::World::Game::AdventCalendar::AdventSuccessLinePlan
