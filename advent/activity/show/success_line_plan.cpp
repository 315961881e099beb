#include "advent/activity/show/success_line_plan.h"

#include <algorithm>
#include <cmath>

#include "advent/tolerance.h"

namespace TC::World::Game::AdventCalendar::AdventSuccessLinePlan {
namespace {

// How much later than in the recording all clips go, so that the first one doesn't start before the line does.
float Shift(const std::vector<SpeechPart>& parts) {
    return parts.empty() ? 0 : std::max(0.f, parts.front().Lead - parts.front().Start);
}

}  // namespace

std::vector<Cue> Cues(std::vector<Cue> speech, const AdventActivity::VoiceLine& closing, float closingAt) {
    std::erase_if(speech, [](const Cue& cue) { return !cue.line.IsValid(); });
    for (Cue& cue : speech) cue.atSeconds = std::max(0.f, cue.atSeconds);
    std::ranges::stable_sort(speech, {}, &Cue::atSeconds);
    if (closing.IsValid()) {
        speech.push_back({closing, std::max(speech.empty() ? 0.f : speech.back().atSeconds, closingAt)});
    }
    return speech;
}

int DueCount(const std::vector<float>& starts, float elapsedSeconds) {
    const auto isDue = [=](float start) { return start <= elapsedSeconds + TOLERANCE; };
    return int(std::ranges::find_if_not(starts, isDue) - starts.begin());
}

bool NextCueGoes(int sent, int due, bool isPreviousPlaying) { return sent < due && !isPreviousPlaying; }
bool IsPending(bool isWaiting, int sent, int count) { return isWaiting || sent < count; }

float EndSeconds(const std::vector<PlayedCue>& cues) {
    float end = 0;
    for (const PlayedCue& cue : cues) {
        if (std::isnan(cue.Seconds)) return cue.Seconds;
        end = std::max(end, std::max(0.f, cue.At) + cue.Seconds);
    }
    return end;
}

std::vector<float> SpeechStarts(const std::vector<SpeechPart>& parts) {
    const float shift = Shift(parts);
    std::vector<float> starts;
    float previousEnd = 0;
    for (const SpeechPart& part : parts) {
        starts.push_back(std::max(previousEnd, shift + (part.Start - part.Lead)));
        previousEnd = starts.back() + std::max(0.f, part.Length);
    }
    return starts;
}

float ClosingAt(const std::vector<SpeechPart>& parts, float wordStart) {
    const float speechEnd = parts.empty() ? 0 : SpeechStarts(parts).back() + std::max(0.f, parts.back().Length);
    return std::max(speechEnd, Shift(parts) + wordStart);
}

float HeardAt(float atSeconds, float leadSeconds) { return std::max(0.f, atSeconds) + std::max(0.f, leadSeconds); }

}  // namespace TC::World::Game::AdventCalendar::AdventSuccessLinePlan
