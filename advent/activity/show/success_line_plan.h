#pragma once
#include <algorithm>
#include <vector>

// The success line: the voice that runs from a day's solve to its reward. It may say several clips, one after the
// other, and closes with praise. Times are seconds from the line's start.
namespace TC::World::Game::AdventCalendar::AdventSuccessLinePlan {

inline constexpr float TOLERANCE = 0.0001f;

// A clip and when it starts. A `Clip` is anything that can be empty, like a pointer.
template <class Clip>
struct Cue {
    Clip Line{};
    float At = 0;
    bool operator==(const Cue&) const = default;
};

// What is said, in order: the day's speech, then the closing line, never before the last of the speech.
template <class Clip>
std::vector<Cue<Clip>> Cues(std::vector<Cue<Clip>> speech, Clip closing, float closingAt) {
    std::erase_if(speech, [](const Cue<Clip>& cue) { return !cue.Line; });
    for (Cue<Clip>& cue : speech) cue.At = std::max(0.f, cue.At);
    std::ranges::stable_sort(speech, {}, &Cue<Clip>::At);
    if (closing) speech.push_back({closing, std::max(speech.empty() ? 0.f : speech.back().At, closingAt)});
    return speech;
}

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

// For authors: places clips so that their words fall as in a recording of the whole speech.
struct SpeechPart {
    float Start = 0;   // of the word in the recording
    float Lead = 0;    // of the word in its clip
    float Length = 0;  // of the clip
};
std::vector<float> SpeechStarts(const std::vector<SpeechPart>& parts);
float ClosingAt(const std::vector<SpeechPart>& parts, float wordStart);
float HeardAt(float atSeconds, float leadSeconds);

}  // namespace TC::World::Game::AdventCalendar::AdventSuccessLinePlan
