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

// While pieces fly home after a reset, the share's view asks these. An input that changes the share then first settles
// the pieces where they belong.
float ResetSeconds(AdventShareReset reason, float tooManyDelay, float tooFewDelay, float returnSeconds);
bool ResetPlaying(float secondsSinceReset, float resetSeconds);
bool ChangesShare(const AdventActivityModel& model, const AdventActivityState& before, const AdventActivityStep& step);
bool SettlesFirst(bool changesShare, bool isAnimating, float secondsSinceReset, float resetSeconds);

// A pie that draws its own pieces shows by a picture how many of them are gone; -1 when it has none.
struct Whereabouts {
    bool HandedOut = false;
    bool AwayFromHome = false;
};
bool IsOutOfPie(bool isPlaced, float distanceFromHome, float awayDistance);
bool DrawsWhileResetting(AdventShareReset reason, Whereabouts piece);
int TakenFrameIndex(int taken, int frames);
int TakenFrameWhileResetting(AdventShareReset reason, const std::vector<Whereabouts>& pieces, int frames);

}  // namespace AdventShareRules
}  // namespace TC::World::Game::AdventCalendar
