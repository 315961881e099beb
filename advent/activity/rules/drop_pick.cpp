/*
 * Picks one target for a released piece in a single pass over the list, and answers None with
 * index -1 when no target within the radius either accepts or refuses.
 */
#include "advent/activity/rules/drop_pick.h"

#include <iterator>
#include <tuple>

namespace TC::World::Game::AdventCalendar::AdventDropPick {

Choice Choose(const std::vector<AdventDropCandidate>& candidates, float radius) {
    const auto nearness = [](const AdventDropCandidate& candidate) {
        return std::tuple(candidate.Distance, candidate.CentreDistance);
    };
    int best = -1;
    for (int i = 0; i < std::ssize(candidates); ++i) {
        const AdventDropCandidate& candidate = candidates[i];
        const bool answers = candidate.Distance <= radius && (candidate.Accepts || candidate.IsRefuser);
        // Overlapping targets can all have distance 0, so the middle decides: centres at 3 and 2
        // pick the second.
        if (answers && (best < 0 || nearness(candidate) < nearness(candidates[best]))) best = i;
    }
    if (best < 0) return {};
    return {candidates[best].Accepts ? AdventDropPickKind::Drop : AdventDropPickKind::Refuse, best};
}

}  // namespace TC::World::Game::AdventCalendar::AdventDropPick
