#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace TC::World::Game::AdventCalendar {

// One piece of the pie, as it lies there when the pie is cut into `Of` pieces.
struct AdventSharePiece {
    std::string Id;
    int Of = 0;

    std::string Text() const;
};

// A pie to be shared fairly: taps cut it, and each plate gets one piece. There is a set of pieces for every number that
// the pie can be cut into.
struct AdventShareModel {
    std::string CutGoalId;              // the pie: a tap goal
    std::vector<std::string> PlateIds;  // slot goals
    std::vector<AdventSharePiece> Pieces;

    int Plates() const { return int(PlateIds.size()); }
    bool IsPlate(std::string_view id) const;
    const AdventSharePiece* TryPiece(std::string_view id) const;  // null when it is no piece of the pie

    std::string Text() const;
};

}  // namespace TC::World::Game::AdventCalendar
