/*
 * Plans the success line and follows it while it runs. The cues are first put in order, then the
 * elapsed time tells how many are due, and a due cue waits until the previous clip is silent. The
 * end is worked out from the clips that were really sent.
 */
#include "advent/activity/show/success_line_plan.h"

#include <algorithm>
#include <cmath>

#include "advent/tolerance.h"

namespace TC::World::Game::AdventCalendar::AdventSuccessLinePlan {

std::vector<Cue> Cues(std::vector<Cue> speech, const AdventActivity::VoiceLine& closing, float closingAt) {
    std::erase_if(speech, [](const Cue& cue) { return !cue.line.IsValid(); });
    for (Cue& cue : speech) cue.atSeconds = std::max(0.f, cue.atSeconds);
    // Stable, so that clips with the same start keep their given order. Negative starts have
    // become 0 before this.
    std::ranges::stable_sort(speech, {}, &Cue::atSeconds);
    if (closing.IsValid()) {
        speech.push_back({closing, std::max(speech.empty() ? 0.f : speech.back().atSeconds, closingAt)});
    }
    return speech;
}

// Needs ascending starts, since it stops at the first that isn't due: 0, 1 and 2 at second 1 give
// 2.
int DueCount(const std::vector<float>& starts, float elapsedSeconds) {
    const auto isDue = [=](float start) { return start <= elapsedSeconds + TOLERANCE; };
    return int(std::ranges::find_if_not(starts, isDue) - starts.begin());
}

bool NextCueGoes(int sent, int due, bool isPreviousPlaying) { return sent < due && !isPreviousPlaying; }
bool IsPending(bool isWaiting, int sent, int count) { return isWaiting || sent < count; }

float EndSeconds(const std::vector<PlayedCue>& cues) {
    float end = 0;
    for (const PlayedCue& cue : cues) {
        // std::max would drop the unknown length and return an end that is too early.
        if (std::isnan(cue.Seconds)) return cue.Seconds;
        end = std::max(end, std::max(0.f, cue.At) + cue.Seconds);
    }
    return end;
}

}  // namespace TC::World::Game::AdventCalendar::AdventSuccessLinePlan
