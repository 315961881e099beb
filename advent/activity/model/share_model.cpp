/*
 * Looks up the plates and pieces of a shared pie by id, and describes the share in a line for
 * people to read.
 */
#include "advent/activity/model/share_model.h"

#include <algorithm>

#include "engine/text/format.h"

using Engine::Format;

namespace TC::World::Game::AdventCalendar {

std::string AdventSharePiece::Text() const { return Format("{0} (1/{1})", Id, Of); }

bool AdventShareModel::IsPlate(std::string_view id) const { return std::ranges::find(PlateIds, id) != PlateIds.end(); }

// The pointer leads into Pieces, so it holds only while that list is unchanged. With a repeated id
// the first piece wins.
const AdventSharePiece* AdventShareModel::TryPiece(std::string_view id) const {
    const auto piece = std::ranges::find(Pieces, id, &AdventSharePiece::Id);
    return piece == Pieces.end() ? nullptr : &*piece;
}

std::string AdventShareModel::Text() const {
    return Format("Share {0} onto {1} plates, {2} pieces", CutGoalId, Plates(), Pieces.size());
}

}  // namespace TC::World::Game::AdventCalendar
