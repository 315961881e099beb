#pragma once
#include <vector>

namespace TC::World::Game::AdventCalendar {

// A drop target near a piece that was let go. Distances are world units from the middle of the piece.
struct AdventDropCandidate {
    float Distance = 0;        // to the target's nearest point; 0 inside it
    float CentreDistance = 0;  // to the target's middle
    bool Accepts = false;      // it takes the piece
    bool IsRefuser = false;    // it doesn't, and says why
};

enum class AdventDropPickKind { None, Drop, Refuse };

// Which of several targets answers a piece that was let go.
namespace AdventDropPick {

struct Choice {
    AdventDropPickKind Kind = AdventDropPickKind::None;
    int Index = -1;
    bool operator==(const Choice&) const = default;
};

// The nearest one that has an answer, also when that is a refusal; of equally near ones the one with the nearest
// middle, then the first.
Choice Choose(const std::vector<AdventDropCandidate>& candidates, float radius);

}  // namespace AdventDropPick
}  // namespace TC::World::Game::AdventCalendar
