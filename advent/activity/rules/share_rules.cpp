/*
 * Judges every step of a share by two numbers, the taps on the cut goal and the pieces already
 * placed, which Counts reads from the state each time. Cut decides about the next tap on the pie
 * and AfterHandOut about the piece just given away. Hint follows the same order, so it asks for
 * cuts first and for a drag afterwards. Nothing is kept here; Restart returns a new state for the
 * caller to store.
 */
#include "advent/activity/rules/share_rules.h"

#include <algorithm>
#include <iterator>

#include "advent/activity/rules/activity_rules.h"

namespace TC::World::Game::AdventCalendar::AdventShareRules {
namespace {

int CutGoal(const AdventActivityModel& model) {
    return model.Share() ? model.GoalIndex(model.Share()->CutGoalId, AdventGoalKind::Tap) : -1;
}

}  // namespace

Progress Counts(const AdventActivityModel& model, const AdventActivityState& state) {
    const int cutGoal = CutGoal(model);
    // A model without a share gets -1 from CutGoal and leaves here, so the lambda below can use
    // Share() without a test.
    if (cutGoal < 0 || cutGoal >= std::ssize(state.Goals)) return {};

    const auto isPiece = [&](const std::string& id) { return model.Share()->TryPiece(id) != nullptr; };
    return {state.Goals[cutGoal].Tap.Count, int(std::ranges::count_if(state.Placed, isPiece))};
}

// Each cut adds one piece to the whole pie: 0 cuts are 1 piece, 3 cuts are 4.
int PiecesAt(int cuts) { return std::max(cuts, 0) + 1; }
int CutsFor(int plates) { return std::max(plates - 1, 1); }

// Takes the progress before the tap is counted. With 4 plates, 2 cuts make 3 pieces and leave room
// for another cut; at 3 cuts the next one is TooMany. Once a piece is handed out, the pie is
// Locked whatever the numbers say.
AdventShareCut Cut(Progress progress, int plates) {
    if (progress.HandedOut > 0) return AdventShareCut::Locked;
    return PiecesAt(progress.Cuts) >= std::max(plates, 1) ? AdventShareCut::TooMany : AdventShareCut::Cut;
}

bool NextAction(Progress progress, int plates) { return Cut(progress, plates) == AdventShareCut::Cut; }

// Here the progress already includes the new piece. Shared must be tested first: with 4 plates and
// 3 cuts, the fourth piece also uses up the pie and would otherwise be TooFew. With 2 cuts, the
// third piece is TooFew.
AdventShareHandOut AfterHandOut(Progress progress, int plates) {
    if (progress.HandedOut >= std::max(plates, 1)) return AdventShareHandOut::Shared;
    return progress.HandedOut >= PiecesAt(progress.Cuts) ? AdventShareHandOut::TooFew : AdventShareHandOut::More;
}

// A piece belongs to one exact division: a piece of 4 exists at 3 cuts, but not at 2 or 4. The
// uncut pie offers none.
bool IsAvailable(int of, int cuts) { return cuts > 0 && of == PiecesAt(cuts); }

bool IsAvailable(const AdventActivityModel& model, const AdventActivityState& state, std::string_view pieceId) {
    const AdventSharePiece* piece = model.Share() ? model.Share()->TryPiece(pieceId) : nullptr;
    return piece && IsAvailable(piece->Of, Counts(model, state).Cuts);
}

AdventActivityState Restart(const AdventActivityModel& model, const AdventActivityState& state,
                            std::optional<AdventPressCooldown> pieCooldown) {
    const AdventActivityState start = AdventActivityRules::Start(model).WithMisses(state.Misses);
    if (!pieCooldown) return start;
    return start.WithGoal(CutGoal(model), {.Tap = {.Count = 0, .Cooldown = *pieCooldown}});
}

AdventHintTarget Hint(const AdventActivityModel& model, const AdventActivityState& state) {
    if (!model.Share() || !AdventActivityRules::IsPlaying(model, state)) return AdventHintTarget::None;
    const AdventShareModel& share = *model.Share();
    const Progress progress = Counts(model, state);
    if (NextAction(progress, share.Plates())) return AdventHintTarget::Tap(share.CutGoalId);

    const auto piece = std::ranges::find_if(share.Pieces, [&](const AdventSharePiece& candidate) {
        return IsAvailable(candidate.Of, progress.Cuts) && !state.IsPlaced(candidate.Id);
    });
    const auto plate = std::ranges::find_if(share.PlateIds, [&](const std::string& id) {
        return AdventActivityRules::IsActive(model, state, model.GoalIndex(id, AdventGoalKind::Slot));
    });
    // No drag is left to show when all pieces of this division are placed or no plate is active.
    if (piece == share.Pieces.end() || plate == share.PlateIds.end()) return AdventHintTarget::None;
    return AdventHintTarget::Drag(piece->Id, *plate);
}

}  // namespace TC::World::Game::AdventCalendar::AdventShareRules
