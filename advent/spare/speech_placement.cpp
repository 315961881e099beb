#include "advent/spare/speech_placement.h"

#include <algorithm>

namespace TC::World::Game::AdventCalendar::AdventSuccessLinePlan {
namespace {

// How much later than in the recording all clips go, so that the first one doesn't start before the line does.
float Shift(const std::vector<SpeechPart>& parts) {
    return parts.empty() ? 0 : std::max(0.f, parts.front().Lead - parts.front().Start);
}

}  // namespace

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
