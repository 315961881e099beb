#pragma once
#include <optional>
#include <vector>

#include "advent/activity/model/activity_model.h"
#include "advent/activity/model/activity_step.h"
#include "advent/activity/model/hint_target.h"

namespace TC::World::Game::AdventCalendar {

enum class AdventShareCut { Cut, TooMany, Locked };      // what a tap on the pie does
enum class AdventShareHandOut { More, TooFew, Shared };  // where the share stands after a piece was handed out

// Sharing a pie fairly: first cut it into as many pieces as there are plates, then hand out one to each. One cut too
// many, or too few pieces for the plates, and the share begins anew.
namespace AdventShareRules {

// How far a share has come. Both numbers are read from the ordinary state of the puzzle.
struct Progress {
    int Cuts = 0;
    int HandedOut = 0;
    bool operator==(const Progress&) const = default;
};
Progress Counts(const AdventActivityModel& model, const AdventActivityState& state);

int PiecesAt(int cuts);
int CutsFor(int plates);

AdventShareCut Cut(Progress progress, int plates);
bool NextAction(Progress progress, int plates);  // cutting is what the child should do next
AdventShareHandOut AfterHandOut(Progress progress, int plates);

// Whether a piece exists: the pie is cut into just as many.
bool IsAvailable(int of, int cuts);
bool IsAvailable(const AdventActivityModel& model, const AdventActivityState& state, std::string_view pieceId);

// The start of the puzzle, but the misses stay. `pieCooldown` keeps a child who goes on tapping from cutting at once.
AdventActivityState Restart(const AdventActivityModel& model, const AdventActivityState& state,
                            std::optional<AdventPressCooldown> pieCooldown = {});

AdventHintTarget Hint(const AdventActivityModel& model, const AdventActivityState& state);

}  // namespace AdventShareRules
}  // namespace TC::World::Game::AdventCalendar
